/*
 * Looks a path up in the packaged archive, and returns an empty asset when the path, the archive
 * or the entry is missing.
 */
#include "game/framework/resource/BuiltinAssets.h"

#include "engine/data/AssetLibrary.h"

namespace orvane {

NamedAsset BuiltinAssets::Find(std::string_view path) {
    if (path.empty()) return {};
    auto archive = AssetLibrary::MountPackaged(archivePath);
    return archive && archive->Has(path) ? NamedAsset{std::move(archive), std::string(path)} : NamedAsset{};
}

} // namespace orvane
