#include "engine/audio/AudioClip.h"

#include "engine/base/Numbers.h"

#include <fmt/format.h>
#include <ogg/ogg.h>

#include <cstring>

namespace orvane {
namespace {

// Where things lie in a page's header, and in the first page, which holds the identification packet alone.
constexpr std::string_view pageMark = "OggS";
constexpr std::string_view pageStart{"OggS\0", 5};
constexpr std::size_t pageFlagsAt = 5;
constexpr std::size_t pageFramesAt = 6;
constexpr std::size_t streamNumberAt = 14;
constexpr std::size_t pageHeaderSize = 27;
constexpr int firstPageFlag = 2;
constexpr int lastPageFlag = 4;
constexpr std::size_t packetAt = 28;
constexpr std::size_t channelsAt = 39;
constexpr std::size_t rateAt = 40;
constexpr std::size_t firstPageSize = 58;

constexpr std::uint64_t mostCodebookValues = 1 << 17; // The sample's clips have up to 64,000.
constexpr std::size_t longestHeaders = 1 << 16;       // Bytes. The sample's have up to 5,000.

// Where the last page begins. Nothing if a second stream begins before: it has headers of its own, for which the
// decoder would make tables as well.
std::optional<std::size_t> FindLastPage(std::string_view file) {
    constexpr std::size_t pieceSize = 1 << 16; // Sanitizers check all that `memmem` is given, at each call.
    std::size_t last = 0;
    for (std::size_t at = pageMark.size(); at + pageMark.size() <= file.size();) {
        const std::string_view piece = file.substr(at, pieceSize);
        const void* found = memmem(piece.data(), piece.size(), pageMark.data(), pageMark.size());
        if (!found) {
            at += piece.size() - pageMark.size() + 1; // A mark may lie across its end.
            continue;
        }
        at = static_cast<const char*>(found) - file.data();
        if (at + pageFlagsAt < file.size() && file[at + pageFlagsAt] & firstPageFlag) return std::nullopt;
        if (at + pageHeaderSize <= file.size() && file.substr(at).starts_with(pageStart)) last = at;
        at += pageMark.size();
    }
    return last;
}

// The three packets at the start, joined. The decoder takes them from the same library, which leaves out damaged pages
// and those of other streams. Empty when they are not whole.
std::string HeaderPackets(std::string_view file) {
    constexpr std::size_t pieceSize = 1 << 12;
    file = file.substr(0, longestHeaders);
    ogg_sync_state pages;
    ogg_stream_state stream;
    ogg_sync_init(&pages);
    ogg_stream_init(&stream, LittleEndian(file.substr(streamNumberAt, 4)));

    std::string packets;
    int count = 0;
    ogg_page page;
    ogg_packet packet;
    while (count < 3) {
        const int found = ogg_sync_pageout(&pages, &page);
        if (found == 0) {
            const std::string_view piece = file.substr(0, pieceSize);
            if (piece.empty()) break;
            piece.copy(ogg_sync_buffer(&pages, piece.size()), piece.size());
            ogg_sync_wrote(&pages, piece.size());
            file.remove_prefix(piece.size());
        }
        if (found == 1) ogg_stream_pagein(&stream, &page);
        while (count < 3 && found == 1 && ogg_stream_packetout(&stream, &packet) == 1) {
            packets.append(reinterpret_cast<const char*>(packet.packet), packet.bytes);
            ++count;
        }
    }
    ogg_stream_clear(&stream);
    ogg_sync_clear(&pages);
    return count == 3 ? packets : "";
}

// The decoder makes tables of as many values as the codebooks name. A few bytes can name millions, which crash it.
std::uint64_t CountCodebookValues(std::string_view packets) {
    constexpr std::uint64_t mark = 0x564342; // "BCV", at any bit; then 16 bits of dimensions and 24 of entries.
    std::uint64_t window = 0;
    std::uint64_t values = 0;
    for (const unsigned char byte : packets) {
        for (int bit = 0; bit < 8; ++bit) {
            window = window >> 1 | std::uint64_t(byte >> bit & 1) << 63;
            if ((window & 0xFFFFFF) != mark) continue;
            const std::uint64_t named = std::max<std::uint64_t>(window >> 24 & 0xFFFF, 1) * (window >> 40);
            // The decoder itself refuses more; it is no codebook then, but other bits that look like the mark.
            if (named < 1 << 24) values += named;
        }
    }
    return values;
}

} // namespace

std::expected<std::shared_ptr<const AudioClip>, std::string> AudioClip::Decode(const AssetFile& file) {
    const std::string_view bytes = file.bytes;
    if (bytes.size() < firstPageSize || !bytes.starts_with(pageStart) ||
        !bytes.substr(packetAt).starts_with("\1vorbis"))
        return std::unexpected("is no Ogg Vorbis file");

    const int channels = bytes[channelsAt];
    const std::int64_t rate = LittleEndian(bytes.substr(rateAt, 4));
    if (channels < 1 || channels > 2 || rate < 8'000 || rate > 192'000)
        return std::unexpected("must be mono or stereo, at 8 to 192 kHz");

    const auto lastPageAt = FindLastPage(bytes);
    if (!lastPageAt) return std::unexpected("has more than one stream");
    const std::string packets = HeaderPackets(bytes);
    if (packets.empty()) return std::unexpected("has damaged headers");
    if (CountCodebookValues(packets) > mostCodebookValues)
        return std::unexpected(fmt::format("has codebooks of more than {} values", mostCodebookValues));

    const std::string_view lastPage = bytes.substr(*lastPageAt);
    const std::int64_t frames = LittleEndian(lastPage.substr(pageFramesAt, 8));
    if (!(lastPage[pageFlagsAt] & lastPageFlag) || frames <= 0) return std::unexpected("is cut short");

    return std::make_shared<const AudioClip>(file.name, file.path, channels, int(rate), frames, bytes, file.storage);
}

} // namespace orvane
