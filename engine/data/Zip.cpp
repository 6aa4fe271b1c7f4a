#include "engine/data/Zip.h"

#include "engine/base/Numbers.h"

#include <fmt/format.h>
#include <zip.h>
#include <zlib.h>

namespace orvane {
namespace {

// Of all entries that are packed, which are texts: some kilobytes can unpack to gigabytes. The sample's largest archive
// has 0.3 MB of them.
constexpr zip_uint64_t mostPackedMegabytes = 16;
constexpr std::size_t mostEntries = 10'000; // The sample's largest archive has 478.

// As the library will find them. It tries each end of a directory in the last 64 KB, and takes memory for all that
// these list before it chooses one.
std::size_t CountListedEntries(std::string_view file) {
    constexpr std::string_view endMark = "PK\5\6", largeMark = "PK\6\7", entryMark = "PK\1\2";
    constexpr std::size_t endSize = 22, largeMarkBefore = 20, countAt = 10, startAt = 16, longestComment = 0xFFFF;
    std::size_t count = 0;
    std::size_t at = file.size() - std::min(file.size(), endSize + longestComment);
    for (; (at = file.find(endMark, at)) != file.npos && at + endSize <= file.size(); at += endMark.size()) {
        const std::size_t start = LittleEndian(file.substr(at + startAt, 4));
        const bool isLarge = at >= largeMarkBefore && file.substr(at - largeMarkBefore).starts_with(largeMark);
        if (isLarge) return file.size(); // It could list any number.
        if (start < at && file.substr(start).starts_with(entryMark))
            count += LittleEndian(file.substr(at + countAt, 2));
    }
    return count;
}

// The library does not say where an entry lies, but in a plain file they follow each other, each behind its header.
std::vector<std::string_view> PackedEntries(std::string_view file) {
    constexpr std::size_t headerSize = 30, sizeAt = 18, nameLengthAt = 26, extraLengthAt = 28;
    std::vector<std::string_view> entries;
    while (file.size() >= headerSize && file.starts_with("PK\3\4")) {
        const std::size_t size = LittleEndian(file.substr(sizeAt, 4));
        const std::size_t start =
            headerSize + LittleEndian(file.substr(nameLengthAt, 2)) + LittleEndian(file.substr(extraLengthAt, 2));
        if (start + size > file.size()) break;
        entries.push_back(file.substr(start, size));
        file.remove_prefix(start + size);
    }
    return entries;
}

} // namespace

void Zip::Discard::operator()(zip* archive) const {
    zip_discard(archive);
}

std::expected<Zip, std::string> Zip::Open(SharedBytes bytes) {
    if (bytes.view.empty()) return std::unexpected("the file is empty");
    if (CountListedEntries(bytes.view) > mostEntries)
        return std::unexpected(fmt::format("the archive has more than {} files", mostEntries));
    Zip opened;
    opened.bytes = std::move(bytes);

    zip_error_t error;
    zip_error_init(&error);
    zip_source_t* source = zip_source_buffer_create(opened.bytes.view.data(), opened.bytes.view.size(), 0, &error);
    if (source) opened.archive.reset(zip_open_from_source(source, ZIP_RDONLY, &error));
    std::string message = zip_error_strerror(&error);
    zip_error_fini(&error);
    if (!opened.archive) {
        zip_source_free(source);
        return std::unexpected(std::move(message));
    }

    zip_uint64_t roomForPacked = mostPackedMegabytes << 20;
    zip_uint64_t roomForPlain = opened.bytes.view.size(); // Otherwise it names some again and again.
    for (zip_int64_t entry = 0, count = zip_get_num_entries(opened.archive.get(), 0); entry < count; ++entry) {
        zip_stat_t facts;
        if (zip_stat_index(opened.archive.get(), entry, 0, &facts) != 0) facts = {};
        const bool isPlain = facts.comp_method == ZIP_CM_STORE;
        zip_uint64_t& room = isPlain ? roomForPlain : roomForPacked;
        if (facts.size > room)
            return std::unexpected(isPlain
                                       ? "the archive names more bytes than it has"
                                       : fmt::format("the archive unpacks to more than {} MB", mostPackedMegabytes));
        room -= facts.size;
        const char* name = zip_get_name(opened.archive.get(), entry, ZIP_FL_ENC_RAW);
        opened.entries.emplace_back(name ? name : "");
    }
    opened.packed = PackedEntries(opened.bytes.view);
    return opened;
}

std::expected<SharedBytes, std::string> Zip::Unpack(std::size_t entry) const {
    zip_stat_t facts;
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(zip_fopen_index(archive.get(), entry, 0), zip_fclose);
    if (!file || zip_stat_index(archive.get(), entry, 0, &facts) != 0)
        return std::unexpected(zip_strerror(archive.get()));

    if (facts.comp_method == ZIP_CM_STORE && entry < packed.size() && packed[entry].size() == facts.size &&
        crc32_z(0, reinterpret_cast<const Bytef*>(packed[entry].data()), facts.size) == facts.crc)
        return SharedBytes{packed[entry], bytes.keeper};

    std::string content(facts.size, '\0');
    char beyond; // Only a read past the end compares the checksum.
    if (zip_fread(file.get(), content.data(), facts.size) != zip_int64_t(facts.size) ||
        zip_fread(file.get(), &beyond, 1) != 0)
        return std::unexpected(std::string("the entry is damaged: ") + zip_file_strerror(file.get()));
    return SharedBytes::Of(std::move(content));
}

} // namespace orvane
