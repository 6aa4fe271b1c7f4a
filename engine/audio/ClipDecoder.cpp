/*
 * Decodes an Ogg Vorbis clip held in memory into interleaved 16-bit samples. Vorbisfile pulls the
 * bytes through callbacks that read the clip at `nextByte`, while `Read` counts the decoded frames
 * in `nextFrame` to know when to go back to the loop's start or stop. Once `failed` is set,
 * nothing more is decoded.
 */
#include "engine/audio/ClipDecoder.h"

#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <bit>

namespace orvane {

ClipDecoder::ClipDecoder(std::shared_ptr<const AudioClip> clip, std::int64_t start, std::optional<Cue::Loop> loop)
    : clip(std::move(clip)), loop(loop), file(std::make_unique<OggVorbis_File>()) {
    if (!Open())
        Fail();
    else if (start > 0)
        Seek(start);
}

ClipDecoder::~ClipDecoder() {
    // There is no close callback, so this frees only what vorbisfile itself holds. After a failed
    // open the struct is cleared and this does nothing.
    ov_clear(file.get());
}

bool ClipDecoder::Open() {
    const ov_callbacks fromMemory{
        .read_func =
            [](void* target, std::size_t size, std::size_t count, void* self) {
                auto& decoder = *static_cast<ClipDecoder*>(self);
                const auto copied =
                    decoder.clip->bytes.copy(static_cast<char*>(target), size * count, decoder.nextByte);
                decoder.nextByte += copied;
                return copied / size;
            },
        .seek_func =
            [](void* self, ogg_int64_t offset, int from) {
                auto& decoder = *static_cast<ClipDecoder*>(self);
                const std::int64_t size = std::ssize(decoder.clip->bytes);
                offset += from == SEEK_CUR ? decoder.nextByte : from == SEEK_END ? size : 0;
                // Keeps `nextByte` within the clip. At the size itself the next read copies
                // nothing, which vorbisfile takes as the end.
                if (offset < 0 || offset > size) return -1;
                decoder.nextByte = offset;
                return 0;
            },
        .tell_func = [](void* self) -> long { return static_cast<ClipDecoder*>(self)->nextByte; },
    };
    // A chained file could change its number of channels on the way.
    return ov_open_callbacks(this, file.get(), nullptr, 0, fromMemory) == 0 && ov_streams(file.get()) == 1 &&
           ov_info(file.get(), 0)->channels == clip->channels;
}

std::span<std::int16_t> ClipDecoder::Read(std::span<std::int16_t> samples) {
    constexpr int sampleSize = sizeof(std::int16_t);
    const int channels = clip->channels;
    const std::int64_t end = loop ? loop->end : clip->frames;

    std::int64_t filled = 0;
    while (!failed && filled + channels <= std::ssize(samples)) {
        if (nextFrame >= end) {
            if (!loop) break;
            // A failed seek sets `failed`, which ends the loop at its next check.
            Seek(loop->start);
            continue;
        }
        // Whole frames, and none past the end: with room for 1000 stereo samples and 300 frames
        // left, 300 are wanted, which is 1200 bytes.
        const std::int64_t wanted = std::min((std::ssize(samples) - filled) / channels, end - nextFrame);
        const long bytes =
            ov_read(file.get(), reinterpret_cast<char*>(&samples[filled]), wanted * channels * sampleSize,
                    std::endian::native == std::endian::big, sampleSize, true, nullptr);
        // Fewer bytes than wanted are normal and the loop asks again. Zero means that the file
        // ended before its stated length, less than zero an error.
        if (bytes <= 0) {
            Fail();
            break;
        }
        filled += bytes / sampleSize;
        nextFrame += bytes / sampleSize / channels;
    }
    return samples.first(filled);
}

void ClipDecoder::Seek(std::int64_t frame) {
    if (ov_pcm_seek(file.get(), frame) != 0) Fail();
    nextFrame = frame;
}

void ClipDecoder::Fail() {
    failed = true;
    Log::ErrorOnce(fmt::format("{}: the sound is damaged near frame {}", clip->path, nextFrame));
}

} // namespace orvane
