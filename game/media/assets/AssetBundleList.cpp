/*
 * Parses a built-in JSON text into the record registered below and hands out its paths alone; it
 * loads no archive.
 */
#include "game/media/assets/AssetBundleList.h"

#include "engine/data/Record.h"
#include "engine/data/TextAsset.h"
#include "game/media/assets/AppAssetManager.h"

ORVANE_RECORD(orvane::AssetBundleList);

namespace orvane {

std::expected<std::vector<std::string>, std::string> AssetBundleList::Paths() {
    const auto file = AppAssetManager::GetAsset<TextAsset>("AssetBundleList");
    if (!file) return std::unexpected("is missing");
    const auto list = FromJson<AssetBundleList>(file->text);
    if (!list) return std::unexpected(list.error());

    std::vector<std::string> paths;
    // Keeps repeated paths and drops the versions; an empty list is a success.
    for (const AssetBundleInfo& archive : list->ablist) paths.push_back(archive.path);
    return paths;
}

} // namespace orvane
