/*
 * Answers from a list of shared archive uses, in the order they were added. Each look polls the
 * use, so a load that has just ended may enter the library during a mere query.
 */
#include "game/media/assets/LoadedAssets.h"

#include "game/media/assets/ArchiveUse.h"

namespace orvane {

std::shared_ptr<const AssetArchive> LoadedAssets::Archive(std::string_view path) const {
    for (const auto& use : archives)
        if (use->Path() == path && use->Archive()) return use->Archive();
    return nullptr;
}

std::vector<std::string> LoadedAssets::Names() const {
    std::vector<std::string> names;
    for (const auto& use : archives)
        if (const auto archive = use->Archive()) std::ranges::copy(archive->Names(), std::back_inserter(names));
    return names;
}

// Adding an object to itself is harmless: every use is found, so the vector does not grow under
// the loop.
void LoadedAssets::Add(const LoadedAssets& other) {
    for (const auto& use : other.archives) Add(use);
}

void LoadedAssets::Add(const std::shared_ptr<ArchiveUse>& use) {
    if (std::ranges::find(archives, use) == archives.end()) archives.push_back(use);
}

std::shared_ptr<const void> LoadedAssets::Get(std::string_view assetName, const AssetType& type) const {
    for (const auto& use : archives)
        if (const auto archive = use->Archive())
            if (auto asset = archive->Get(assetName, type)) return asset;
    return nullptr;
}

} // namespace orvane
