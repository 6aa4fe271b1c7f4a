#include "engine/audio/AudioClip.h"

#include "engine/base/Numbers.h"

#include <fmt/format.h>

namespace orvane {
namespace {

// Where things lie in a page's header, and in the first page, which holds the identification packet alone.
constexpr std::string_view pageStart{"OggS\0", 5};
constexpr std::size_t pageFlagsAt = 5;
constexpr std::size_t pageFramesAt = 6;
constexpr std::size_t pageHeaderSize = 27;
constexpr int lastPageFlag = 4;
constexpr std::size_t packetAt = 28;
constexpr std::size_t channelsAt = 39;
constexpr std::size_t rateAt = 40;
constexpr std::size_t firstPageSize = 58;

constexpr std::uint64_t mostCodebookValues = 1 << 18; // The sample's clips have up to 64,000.

// The three packets at the start, without the frames of their pages. Empty unless the pages follow each other.
std::string HeaderPackets(std::string_view file) {
    std::string packets;
    for (int ended = 0; ended < 3;) {
        if (file.size() < pageHeaderSize || !file.starts_with(pageStart)) return {};
        const std::string_view pieces = file.substr(pageHeaderSize, std::uint8_t(file[pageHeaderSize - 1]));
        std::size_t length = 0;
        for (const char piece : pieces) {
            length += std::uint8_t(piece);
            ended += std::uint8_t(piece) < 255;
        }
        file.remove_prefix(pageHeaderSize + pieces.size());
        packets += file.substr(0, length);
        file.remove_prefix(std::min(length, file.size()));
    }
    return packets;
}

// The decoder makes tables of as many values as the codebooks name. A few bytes can name millions, which crash it.
std::uint64_t CountCodebookValues(std::string_view packets) {
    constexpr std::uint64_t mark = 0x564342; // "BCV", at any bit; then 16 bits of dimensions and 24 of entries.
    std::uint64_t window = 0;
    std::uint64_t values = 0;
    for (const unsigned char byte : packets) {
        for (int bit = 0; bit < 8; ++bit) {
            window = window >> 1 | std::uint64_t(byte >> bit & 1) << 63;
            const std::uint64_t named = (window >> 24 & 0xFFFF) * (window >> 40);
            // The decoder itself refuses more; it is no codebook then, but other bits that look like the mark.
            if ((window & 0xFFFFFF) == mark && named < 1 << 24) values += named;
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

    const std::string packets = HeaderPackets(bytes);
    if (packets.empty()) return std::unexpected("has damaged headers");
    if (CountCodebookValues(packets) > mostCodebookValues)
        return std::unexpected(fmt::format("has codebooks of more than {} values", mostCodebookValues));

    const std::string_view lastPage = bytes.substr(bytes.rfind(pageStart, bytes.size() - pageHeaderSize));
    const std::int64_t frames = LittleEndian(lastPage.substr(pageFramesAt, 8));
    if (!(lastPage[pageFlagsAt] & lastPageFlag) || frames <= 0) return std::unexpected("is cut short");

    return std::make_shared<const AudioClip>(file.name, file.path, channels, int(rate), frames, bytes, file.storage);
}

} // namespace orvane
