#pragma once

#include "engine/data/AssetArchive.h"

namespace orvane {

class ArchiveUse;

// Archives that somebody uses. Keep it as a member: while one of these holds an archive, its assets are also found by
// their bare names, as templates need it. When the last one lets go, the archive is freed; assets that were taken from
// it stay valid.
class LoadedAssets {
public:
    LoadedAssets() = default;

    // From the first of its archives that has such an asset; null when none has.
    template <class T> std::shared_ptr<const T> Get(std::string_view assetName) const {
        return std::static_pointer_cast<const T>(Get(assetName, assetType<T>));
    }
    // Null when it does not hold that archive, or when the archive could not be loaded.
    std::shared_ptr<const AssetArchive> Archive(std::string_view path) const;
    // The asset names of all its archives, in their order.
    std::vector<std::string> Names() const;

    // Holds the other's archives too.
    void Add(const LoadedAssets& other);
    void Release() { archives.clear(); }
    bool IsEmpty() const { return archives.empty(); }

private:
    friend class AppAssetManager;

    void Add(const std::shared_ptr<ArchiveUse>& use);
    std::shared_ptr<const void> Get(std::string_view assetName, const AssetType& type) const;

    std::vector<std::shared_ptr<ArchiveUse>> archives;
};

} // namespace orvane
