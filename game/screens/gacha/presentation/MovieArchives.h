#pragma once

#include "engine/base/Routine.h"
#include "engine/movie/MovieFile.h"

namespace orvane {

// The six archives of the presentation's films. They come with the first load; what is missing is fetched when a show
// needs it.
//
// That does not go through the resource loader, whose failures halt the game until the player answers: a draw that is
// paid must reach its result with or without its films.
class MovieArchives {
public:
    // A cached archive that is damaged is deleted and fetched again. One that cannot be had is left out.
    static Task<MovieArchives> Bind();

    // Null when it is missing or damaged.
    std::shared_ptr<const MovieFile> Find(std::string_view name) const;

private:
    std::vector<std::shared_ptr<const AssetArchive>> archives;
};

} // namespace orvane
