#pragma once

#include "engine/audio/Cue.h"

#include <span>

struct OggVorbis_File;

namespace orvane {

// Turns a clip into samples, piece by piece, going round its loop without a seam.
class ClipDecoder {
public:
    // `start` is a frame before the end of the loop, or of the clip. Damage is logged once and ends the samples.
    ClipDecoder(std::shared_ptr<const AudioClip> clip, std::int64_t start, std::optional<Cue::Loop> loop);
    ~ClipDecoder();
    ClipDecoder(const ClipDecoder&) = delete;
    ClipDecoder& operator=(const ClipDecoder&) = delete;

    // Fills `samples` with whole frames and gives the part that it filled: less than all only at the end.
    std::span<std::int16_t> Read(std::span<std::int16_t> samples);

private:
    bool Open();
    void Seek(std::int64_t frame);
    void Fail();

    std::shared_ptr<const AudioClip> clip;
    std::optional<Cue::Loop> loop;
    std::unique_ptr<OggVorbis_File> file;
    std::int64_t nextByte = 0;
    std::int64_t nextFrame = 0;
    bool failed = false;
};

} // namespace orvane
