/*
 * Finds, mounts and builds asset archives for tests. A path is resolved against one of two content
 * folders, for built-in or for served archives. Mounting by path reuses what AssetLibrary already
 * holds, while archives made from files in memory are written out as uncompressed zips and opened
 * through the same AssetArchive::Open as the real ones. A failed read or open throws.
 */
#include "tests/support/Content.h"

#include "engine/data/AssetLibrary.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"

#include <boost/crc.hpp>

namespace orvane::test {
namespace {

std::array<std::filesystem::path, 2> ArchiveFolders() {
    return {Folders::Content() / "packaged", Folders::Content() / "served/android"};
}

// Turns the error text into an exception, so callers can nest reading and opening without checks
// of their own.
template <class T> T OrThrow(std::expected<T, std::string> result) {
    if (!result) throw std::runtime_error(result.error());
    return std::move(*result);
}

// Zip's numbers are little-endian.
template <int width> std::string Number(std::size_t value) {
    std::string bytes;
    // Lowest byte first: with a width of 2, 300 (0x012C) becomes 2C 01. Bytes beyond the width are
    // dropped.
    for (int index = 0; index < width; ++index) bytes += char(value >> 8 * index);
    return bytes;
}

// What the local and the central header of an uncompressed entry have in common.
std::string EntryFacts(const std::string& name, const std::string& content) {
    boost::crc_32_type checksum;
    checksum.process_bytes(content.data(), content.size());
    // The eight zero bytes include the compression method, where 0 means stored; that is why both
    // sizes are the same.
    return Number<2>(10) + std::string(8, '\0') + Number<4>(checksum.checksum()) + Number<4>(content.size()) +
           Number<4>(content.size()) + Number<2>(name.size()) + Number<2>(0);
}

} // namespace

std::shared_ptr<const AssetArchive> OpenArchive(std::string_view path) {
    const auto [packaged, served] = ArchiveFolders();
    const auto file = (path.starts_with("ab/builtin/") ? packaged : served) / path;
    return OrThrow(AssetArchive::Open(OrThrow(Files::Read(file)), std::string(path)));
}

std::shared_ptr<const AssetArchive> MountArchive(std::string_view path) {
    if (auto mounted = AssetLibrary::FindArchive(path)) return mounted;
    auto archive = OpenArchive(path);
    AssetLibrary::Mount(archive);
    return archive;
}

void MountBuiltinArchives() {
    for (const std::string& path : Files::List(Folders::Content() / "packaged"))
        if (path.ends_with(".ab")) MountArchive(path);
}

std::vector<std::string> AllArchives() {
    std::vector<std::string> paths;
    for (const auto& folder : ArchiveFolders())
        for (std::string& path : Files::List(folder))
            if (path.ends_with(".ab")) paths.push_back(std::move(path));
    return paths;
}

std::string MakeZip(const NamedFiles& files) {
    std::string entries;
    std::string directory;
    for (const auto& [name, content] : files) {
        const std::string facts = EntryFacts(name, content);
        // The offset is the length of `entries` before this file is appended, so this line must
        // stay ahead of the next. After a first file "a" with content "xy" the second offset is
        // 33: 4 + 26 + 1 + 2.
        directory += "PK\1\2" + Number<2>(10) + facts + std::string(10, '\0') + Number<4>(entries.size()) + name;
        entries += "PK\3\4" + facts + name + content;
    }
    return entries + directory + "PK\5\6" + Number<4>(0) + Number<2>(files.size()) + Number<2>(files.size()) +
           Number<4>(directory.size()) + Number<4>(entries.size()) + Number<2>(0);
}

std::shared_ptr<const AssetArchive> MountFiles(const NamedFiles& files) {
    auto archive = OrThrow(AssetArchive::Open(MakeZip(files), "test.ab"));
    AssetLibrary::Mount(archive);
    return archive;
}

} // namespace orvane::test
