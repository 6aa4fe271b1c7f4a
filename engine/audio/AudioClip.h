#pragma once

#include "engine/data/AssetArchive.h"

#include <cstdint>

namespace orvane {

// One sound file: Ogg Vorbis, mono or stereo. It stays compressed, and is decoded piece by piece while it is heard.
struct AudioClip {
    static constexpr std::string_view extension = ".ogg";

    // Decodes nothing, so that loading a hundred clips costs no frame.
    static std::expected<std::shared_ptr<const AudioClip>, std::string> Decode(const AssetFile& file);

    std::string name;
    std::string path; // For messages.
    int channels = 0;
    int framesPerSecond = 0;
    std::int64_t frames = 0; // A frame is one sample for each channel.
    std::string_view bytes;
    std::shared_ptr<const void> storage; // Owns `bytes`.
};

} // namespace orvane
