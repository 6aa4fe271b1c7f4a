/*
 * Reads zip archives that lie in memory. Open finds the directory near the end and copies each
 * entry's name, sizes, checksum and header place out of it, within limits on what may be unpacked.
 * Contents stay untouched until Unpack goes to an entry's own header, shares or inflates the bytes
 * behind it, and compares size and checksum with the directory. Verify does this for all entries
 * in turn. Names and entries grow together, so one index serves both.
 */
#include "engine/data/Zip.h"

#include "engine/base/Numbers.h"

#include <fmt/format.h>
#include <zlib.h>

#include <optional>

namespace orvane {
namespace {

// Of all entries that are packed, which are texts: some kilobytes can unpack to gigabytes. The sample's largest archive
// has 0.3 MB of them.
constexpr std::size_t mostPackedMegabytes = 16;
constexpr std::size_t mostEntries = 10'000; // The sample's largest archive has 478.

// The directory at the end of the file, which ends with a mark of its own and perhaps a comment.
std::optional<std::string_view> FindDirectory(std::string_view file) {
    constexpr std::string_view endMark = "PK\5\6";
    constexpr std::size_t endSize = 22, sizeAt = 12, startAt = 16, commentLengthAt = 20, longestComment = 0xFFFF;
    // Searches backwards, as the record stands last. At 0 the loop must stop by itself, since one
    // step further would wrap round and begin again at the end.
    for (std::size_t at = file.size(); (at = file.rfind(endMark, at)) != file.npos; --at) {
        if (at + endSize + longestComment < file.size()) break;
        const std::string_view end = file.substr(at);
        // The mark may also occur inside the comment or in packed data. It counts only if the
        // record and its comment end exactly with the file: without a comment, a file of 1000
        // bytes has it at 978.
        const bool isLast =
            end.size() >= endSize && endSize + LittleEndian(end.substr(commentLengthAt, 2)) == end.size();
        const std::size_t size = isLast ? LittleEndian(end.substr(sizeAt, 4)) : 0;
        const std::size_t start = isLast ? LittleEndian(end.substr(startAt, 4)) : 0;
        // The directory has to end before the record, which also keeps the view within the file.
        if (isLast && start + size <= at) return file.substr(start, size);
        if (at == 0) break;
    }
    return std::nullopt;
}

// What lies behind the header that an entry has of its own. Empty when it has none.
std::string_view ContentAt(std::string_view file, std::size_t header, std::size_t size) {
    constexpr std::size_t headerSize = 30, nameLengthAt = 26, extraLengthAt = 28;
    if (header + headerSize > file.size() || !file.substr(header).starts_with("PK\3\4")) return {};
    // The lengths are read from this header, because its extra field may differ from the
    // directory's. With a header at 0, a name of 5 bytes and no extra field, the content starts at
    // 35.
    const std::size_t start = header + headerSize + LittleEndian(file.substr(header + nameLengthAt, 2)) +
                              LittleEndian(file.substr(header + extraLengthAt, 2));
    return start + size <= file.size() ? file.substr(start, size) : std::string_view();
}

// The caller gives `content` its final size beforehand. One call must then reach the end of the
// stream and fill the buffer exactly; a stream that gives more or less counts as damaged. Negative
// window bits tell zlib that a zip entry has neither a zlib header nor its trailing checksum.
bool Inflate(std::string_view packed, std::string& content) {
    constexpr int withoutHeader = -MAX_WBITS;
    z_stream stream{};
    if (inflateInit2(&stream, withoutHeader) != Z_OK) return false;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = uInt(packed.size());
    stream.next_out = reinterpret_cast<Bytef*>(content.data());
    stream.avail_out = uInt(content.size());
    const int status = inflate(&stream, Z_FINISH);
    inflateEnd(&stream);
    return status == Z_STREAM_END && stream.avail_out == 0;
}

std::uint32_t ChecksumOf(std::string_view bytes) {
    return std::uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

} // namespace

std::expected<Zip, std::string> Zip::Open(SharedBytes bytes) {
    constexpr std::size_t headerSize = 46, flagsAt = 8, methodAt = 10, checksumAt = 16, packedSizeAt = 20, sizeAt = 24,
                          nameLengthAt = 28, extraLengthAt = 30, commentLengthAt = 32, placeAt = 42;
    constexpr int encrypted = 1, stored = 0, deflated = 8;

    // Only the directory is read: the rest may still lie on a slow disk.
    const std::string_view file = bytes.view;
    const auto directory = FindDirectory(file);
    if (!directory) return std::unexpected("the archive is cut short or no zip file");

    Zip opened;
    std::size_t roomForPacked = mostPackedMegabytes << 20;
    std::size_t roomForPlain = file.size(); // Otherwise it names some again and again.
    for (std::string_view rest = *directory; !rest.empty();) {
        const auto number = [&](std::size_t at, std::size_t width) { return LittleEndian(rest.substr(at, width)); };
        if (rest.size() < headerSize || !rest.starts_with("PK\1\2"))
            return std::unexpected("the archive's directory is damaged");
        // Tested before the entry is added, so exactly `mostEntries` are still accepted.
        if (opened.entries.size() == mostEntries)
            return std::unexpected(fmt::format("the archive has more than {} files", mostEntries));

        std::string& name = opened.names.emplace_back(rest.substr(headerSize, number(nameLengthAt, 2)));
        const auto method = number(methodAt, 2);
        if ((method != stored && method != deflated) || number(flagsAt, 2) & encrypted)
            return std::unexpected(fmt::format("{} is packed in another way than \"deflate\"", name));
        const std::size_t size = number(sizeAt, 4), packedSize = number(packedSizeAt, 4);
        std::size_t& room = method == stored ? roomForPlain : roomForPacked;
        // What is packed in many bytes takes long however little it gives, and entries can share these bytes.
        constexpr std::size_t packedWeight = 4;
        // With 16 MB of room, 1 MB that unpacks to 3 MB costs 4 MB, while 5 MB that unpack to 1 MB
        // cost 20 MB and are refused.
        const std::size_t cost = method == stored ? size : std::max(size, packedWeight * packedSize);
        if (cost > room)
            return std::unexpected(method == stored
                                       ? "the archive names more bytes than it has"
                                       : fmt::format("the archive unpacks to more than {} MB, or from more than {}",
                                                     mostPackedMegabytes, mostPackedMegabytes / packedWeight));
        room -= cost;
        opened.entries.push_back({method == stored, std::uint32_t(number(checksumAt, 4)), size,
                                  std::size_t(number(placeAt, 4)), packedSize});
        // Name, extra field and comment follow the fixed part, so a name of 8 bytes alone puts the
        // next entry 54 bytes on.
        const std::size_t length =
            headerSize + number(nameLengthAt, 2) + number(extraLengthAt, 2) + number(commentLengthAt, 2);
        rest.remove_prefix(std::min(length, rest.size()));
    }
    // The names are copies and the entries hold only numbers, so nothing in them points into the
    // bytes.
    opened.bytes = std::move(bytes);
    return opened;
}

std::expected<SharedBytes, std::string> Zip::Unpack(std::size_t index) const {
    const Entry& entry = entries[index];
    // For a stored entry this is already the result. It shares the archive's keeper and so may
    // outlive the Zip. For a packed one it is the input for Inflate. The index is not checked.
    SharedBytes content{ContentAt(bytes.view, entry.headerAt, entry.packedSize), bytes.keeper};
    if (!entry.isPlain) {
        // Open has charged this size against the room for packed entries, so it is at most 16 MB.
        std::string unpacked(entry.size, '\0');
        if (!Inflate(content.view, unpacked)) return std::unexpected("the entry is damaged");
        content = SharedBytes::Of(std::move(unpacked));
    }
    if (content.view.size() != entry.size || ChecksumOf(content.view) != entry.checksum)
        return std::unexpected("the entry is damaged");
    return content;
}

// Stops at the first entry that fails and puts its name before the message. Each content is
// dropped before the next is unpacked.
std::expected<void, std::string> Zip::Verify() const {
    for (std::size_t entry = 0; entry < entries.size(); ++entry)
        if (const auto content = Unpack(entry); !content)
            return std::unexpected(fmt::format("{}: {}", names[entry], content.error()));
    return {};
}

std::expected<void, std::string> Zip::Verify(std::string_view file) {
    // Without a keeper the bytes are only borrowed, which suffices because the Zip does not leave
    // this function.
    const auto zip = Open({file, nullptr});
    return zip ? zip->Verify() : std::unexpected(zip.error());
}

} // namespace orvane
