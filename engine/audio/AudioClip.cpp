#include "engine/audio/AudioClip.h"

#include "engine/base/Numbers.h"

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

    const std::string_view lastPage = bytes.substr(bytes.rfind(pageStart, bytes.size() - pageHeaderSize));
    const std::int64_t frames = LittleEndian(lastPage.substr(pageFramesAt, 8));
    if (!(lastPage[pageFlagsAt] & lastPageFlag) || frames <= 0) return std::unexpected("is cut short");

    return std::make_shared<const AudioClip>(file.name, file.path, channels, int(rate), frames, bytes, file.storage);
}

} // namespace orvane
