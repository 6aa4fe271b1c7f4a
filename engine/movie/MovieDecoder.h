#pragma once

#include "engine/draw/Bitmap.h"
#include "engine/movie/MovieFile.h"

#include <optional>

namespace orvane {

// Turns the frames of films into pictures. It is cheapest asked for one frame after the other, and it is kept from film
// to film, because the first picture of a new decoder takes several times as long.
class MovieDecoder {
public:
    MovieDecoder();
    ~MovieDecoder();

    // Whether that is the frame that was decoded last.
    bool IsAt(const MovieFile& wanted, int frame) const { return movie.get() == &wanted && nextFrame == frame + 1; }
    // Also decodes the frames that lead to it. If that is too much for now, it gives the one that it came to, or
    // nothing, and goes on at the next call.
    std::expected<std::optional<Bitmap>, std::string> Picture(const std::shared_ptr<const MovieFile>& wanted,
                                                              int frame);

private:
    class Stream;

    std::unique_ptr<Stream> color;
    std::unique_ptr<Stream> alpha;
    std::shared_ptr<const MovieFile> movie;
    int nextFrame = 0;
};

} // namespace orvane
