#pragma once

#include "game/framework/resource/Resource.h"

#include <cstdint>

namespace orvane {

// Where a resource comes from, and of which type it is.
//
//     ResourceCatalog{.name = file, .archiveFilePath = file, .loadedExpansion = false, .version = 3}
struct ResourceCatalog {
    enum class StorageCacheType { None, Use };

    // Packed with the program: it is never downloaded and never cached.
    bool IsPackaged() const { return archiveFilePath.contains("ab/builtin"); }
    bool UseStorageCache() const { return storageCache == StorageCacheType::Use && !IsPackaged(); }
    std::string_view ResourceTypeName() const { return Resource::ToString(typeName); }

    // False when the size or the digest is known and that of `bytes` differs.
    bool Matches(std::string_view bytes) const;

    std::string name;
    std::string assetName;       // A built-in asset that stands in for the archive, if there is one.
    std::string archiveFilePath; // Below the download root, or below the packaged folder.
    Resource::TypeName typeName = Resource::TypeName::AssetBundle;
    StorageCacheType storageCache = StorageCacheType::Use;
    bool loadedExpansion = true; // False only fetches an archive, without opening it.
    int version = 0;             // 0 takes whichever version is cached.
    std::int64_t size = 0;       // Of the file, where the version list gives it,
    std::string md5;             // and its digest.
};

} // namespace orvane
