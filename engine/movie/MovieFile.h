#pragma once

#include "engine/data/AssetArchive.h"

namespace orvane {

// A film as it is stored: VP9 in WebM, without sound. Its frames stay compressed; a `MoviePlayer` shows them.
struct MovieFile {
    static constexpr std::string_view extension = ".webm";

    // Each gives exactly one picture, but only after all the frames before it.
    struct Frame {
        std::string_view color;
        std::string alpha; // A second stream, whose brightness is the opacity; empty in an opaque film.
    };

    // Finds a file that is cut short. Damage inside a frame shows only when that is decoded.
    static std::expected<std::shared_ptr<const MovieFile>, std::string> Decode(const AssetFile& file);

    int FrameCount() const { return static_cast<int>(frames.size()); }
    double Duration() const { return FrameCount() / rate; }

    std::string path; // For messages.
    int width = 0;
    int height = 0;
    double rate = 0; // Frames a second.
    std::vector<Frame> frames;
    std::shared_ptr<const void> storage; // Of the frames.
};

} // namespace orvane
