#pragma once

#include "engine/jobs/Job.h"
#include "game/framework/resource/Resource.h"

#include <cstdint>
#include <filesystem>
#include <map>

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
    std::int64_t size = 0;       // Of the file, where the version list gives it.
    std::string md5;             // Of the file, where the version list gives it.
    // Gives the catalog as the version list has it now. The file may be replaced while it is downloaded.
    Task<ResourceCatalog> (*renew)(ResourceCatalog catalog) = nullptr;
};

// Knows which archive is cached in which version. The file names are the whole record: an archive lies at
// "<cache folder>/cache/<path>_<version>", or at "<cache folder>/<path>" while no version is known.
class CacheControl {
public:
    static constexpr std::string_view CacheRoot = "/cache/";

    static CacheControl& Instance();
    CacheControl(); // Reads the versions from the file names.

    // False for a path that would lead out of the cache folder. Paths come from the server.
    static bool IsSafePath(std::string_view archivePath);

    bool IsNeedDownload(const ResourceCatalog& catalog) const;
    bool IsAvailable(const ResourceCatalog& catalog) const { return !IsNeedDownload(catalog); }
    // The file to read, also of a packaged archive.
    std::filesystem::path GetFullPath(const ResourceCatalog& catalog) const;

    // Deletes the cached copy that a download is about to replace.
    void DeleteFileIfUpdatable(const ResourceCatalog& catalog);
    void UpdateVersion(const ResourceCatalog& catalog);
    // Writes what `GetFullPath` has named, and seals it if its digest is given. A crash never leaves a part of the
    // file. False, and logged, when it fails. It waits for the disk, so it is called beside the main thread.
    static bool WriteFile(const std::filesystem::path& file, std::string_view bytes, std::string_view md5 = {});
    // A file that has matched its catalog's digest is sealed: its date is set to one made from that digest. Any change
    // breaks the seal, so a start need not read a hundred megabytes to learn that they are whole.
    static void Seal(const std::filesystem::path& file, std::string_view md5);
    bool IsSealed(const ResourceCatalog& catalog) const;
    // The result is the files that could not be deleted.
    Job<std::vector<std::string>> DeleteAll();

    int VersionOf(const std::string& archivePath) const; // 0 when none is recorded.
    std::string FilePathWithVersion(const std::string& archivePath) const;
    std::filesystem::path CatalogToFilePath(const std::string& archivePath) const;

    // No caller yet.
    static std::string FilePathToCrypt(std::string_view path);
    std::string FilePathToCryptWithVersion(std::string_view path) const;

private:
    std::filesystem::path CachedFile(const std::string& archivePath) const;

    std::string folder;
    std::map<std::string, int> versions;
};

} // namespace orvane
