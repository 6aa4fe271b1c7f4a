/*
 * Keeps downloaded archives on disk and decides whether a catalog's archive has to be fetched. A
 * cached file carries its version in its name, so the constructor rebuilds the version table from
 * the folder, and the table in turn decides which file a path stands for. Changing a version
 * therefore changes the path at once, without touching the disk. A file's modification time serves
 * as a seal derived from its MD5, so a later check can compare time and size instead of hashing
 * the content.
 */
#include "game/framework/resource/CacheControl.h"

#include "engine/base/Ascii.h"
#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/jobs/RemoveFile.h"
#include "game/framework/storage/Crypt.h"

#include <charconv>
#include <utility>

namespace orvane {
namespace {

// From "<path>_<version>".
std::optional<std::pair<std::string, int>> SplitVersion(const std::string& fileName) {
    // The last underscore counts, because the path may contain others: "a_b_12" becomes "a_b" and
    // 12.
    const auto mark = fileName.rfind('_');
    if (mark == fileName.npos) return std::nullopt;
    const auto version = ParseNumber<int>(fileName.substr(mark + 1));
    if (!version) return std::nullopt;
    return std::pair(fileName.substr(0, mark), *version);
}

std::filesystem::file_time_type SealOf(std::string_view md5) {
    using namespace std::chrono;
    std::uint32_t mark = 0;
    // Takes at most the first six hex digits, in either case. A hash that begins with "00000a"
    // gives 10 and so a time 20 seconds after the start of 2020; the largest value, ffffff, lies
    // about 388 days after it.
    std::from_chars(md5.data(), md5.data() + std::min<std::size_t>(md5.size(), 6), mark, 16);
    return file_clock::from_sys(sys_days(2020y / 1 / 1) + seconds(2 * mark)); // Some disks know only even seconds.
}

} // namespace

bool ResourceCatalog::Matches(std::string_view bytes) const {
    // A size of 0 or less means that no length is demanded, just as an empty hash skips the
    // comparison below. The length is tested first because it costs far less than hashing.
    if (size > 0 && std::ssize(bytes) != size) return false;
    return md5.empty() || ascii::EqualsIgnoringCase(md5, kernel::Crypt::GetHash(bytes));
}

CacheControl& CacheControl::Instance() {
    return Service<CacheControl>();
}

CacheControl::CacheControl() : folder(Service<Folders>().cache) {
    const std::string root = folder + std::string(CacheRoot);
    std::error_code ignored; // Whoever writes there will hear of it.
    std::filesystem::create_directories(root, ignored);
    // The listed names are relative to the folder, so the first character of CacheRoot is dropped
    // before they are compared.
    constexpr std::string_view below = CacheRoot.substr(1);
    for (std::string file : Files::RemoveUnfinished(folder)) {
        if (!file.starts_with(below)) continue;
        file.erase(0, below.size());
        // A file without a version, or a second version of an archive, would never be read.
        const auto named = SplitVersion(file);
        if (!named || !versions.insert(*named).second) Files::Remove(root + file);
    }
}

bool CacheControl::IsSafePath(std::string_view archivePath) {
    return Files::Below({}, archivePath).has_value();
}

bool CacheControl::IsNeedDownload(const ResourceCatalog& catalog) const {
    if (catalog.IsPackaged()) return false;
    if (!catalog.UseStorageCache()) return true;
    // A copy of unknown version will not do for a catalog that names one.
    const auto recorded = versions.find(catalog.archiveFilePath);
    // With version 3 on record, a catalog of version 4 needs a download. A catalog below version 1
    // names none, so for it the file merely has to exist.
    if (catalog.version >= 1 && (recorded == versions.end() || recorded->second != catalog.version)) return true;
    // The table can outlive the file, so a matching version alone is not enough.
    return !Files::Exists(CachedFile(catalog.archiveFilePath));
}

std::filesystem::path CacheControl::GetFullPath(const ResourceCatalog& catalog) const {
    return catalog.IsPackaged() ? Service<Folders>().packaged / catalog.archiveFilePath
                                : CachedFile(catalog.archiveFilePath);
}

void CacheControl::DeleteFileIfUpdatable(const ResourceCatalog& catalog) {
    // The recorded version is part of the file's name, so this has to run before UpdateVersion.
    // Afterwards the path would be that of the new version and the old file would stay.
    if (IsSafePath(catalog.archiveFilePath)) RemoveFile(CachedFile(catalog.archiveFilePath));
}

void CacheControl::UpdateVersion(const ResourceCatalog& catalog) {
    // Only the table changes. From here on CachedFile names the new version's file, whether or not
    // it has been written.
    versions[catalog.archiveFilePath] = catalog.version;
    Log::Debug("バージョン設定 : {} Path : {}{} Version : {}", catalog.name, CacheRoot, catalog.archiveFilePath,
               catalog.version);
}

bool CacheControl::WriteFile(const std::filesystem::path& file, std::string_view bytes, std::string_view md5) {
    const bool isWritten = Files::Save(file, bytes);
    // Sealing comes after saving, since writing sets the modification time anew. A failed save
    // gets no seal.
    if (isWritten) Seal(file, md5);
    return isWritten;
}

void CacheControl::Seal(const std::filesystem::path& file, std::string_view md5) {
    std::error_code ignored; // Without its seal the file is merely checked again.
    if (!md5.empty()) std::filesystem::last_write_time(file, SealOf(md5), ignored);
}

bool CacheControl::IsSealed(const ResourceCatalog& catalog) const {
    const std::filesystem::path file = GetFullPath(catalog);
    std::error_code error;
    // For a missing file last_write_time returns the earliest possible time, which equals no seal,
    // so such a file counts as unsealed. The size is compared too, because a seal holds just six
    // digits of the hash.
    return !catalog.md5.empty() && std::filesystem::last_write_time(file, error) == SealOf(catalog.md5) &&
           std::cmp_equal(std::filesystem::file_size(file, error), catalog.size);
}

Job<std::vector<std::string>> CacheControl::DeleteAll() {
    // The versions are forgotten at once, before the job has removed the files.
    versions.clear();
    // The folder is copied into the job, so its work does not depend on this object. The result
    // lists the files that could not be removed and is empty when all went.
    return {Workplace::Files, [folder = folder] {
                std::vector<std::string> left;
                for (const std::string& file : Files::List(folder))
                    if (!Files::Remove(folder + "/" + file)) left.push_back(folder + "/" + file);
                return left;
            }};
}

int CacheControl::VersionOf(const std::string& archivePath) const {
    const auto recorded = versions.find(archivePath);
    // An archive without a record gives 0, which a catalog that names a version, 1 or higher,
    // never matches.
    return recorded == versions.end() ? 0 : recorded->second;
}

std::string CacheControl::FilePathWithVersion(const std::string& archivePath) const {
    const auto recorded = versions.find(archivePath);
    // The counterpart of SplitVersion: with version 7 on record, "a/b" becomes "a/b_7". Both have
    // to change together, or the constructor would not recognize the files at the next start.
    return recorded == versions.end() ? archivePath : fmt::format("{}_{}", archivePath, recorded->second);
}

std::filesystem::path CacheControl::CatalogToFilePath(const std::string& archivePath) const {
    return folder + std::string(CacheRoot) + FilePathWithVersion(archivePath);
}

std::string CacheControl::FilePathToCrypt(std::string_view path) {
    return kernel::Crypt::GetHash(path);
}

std::string CacheControl::FilePathToCryptWithVersion(std::string_view path) const {
    // The version is looked up under the hash and not under the plain path, so it is found only if
    // it was recorded under the hash.
    return FilePathWithVersion(FilePathToCrypt(path));
}

std::filesystem::path CacheControl::CachedFile(const std::string& archivePath) const {
    // Archives with a recorded version lie below CacheRoot with the version in their name, all
    // others directly in the cache folder under their plain path.
    if (versions.contains(archivePath)) return CatalogToFilePath(archivePath);
    return folder + "/" + archivePath;
}

} // namespace orvane
