/*
 * Instantiates a movie clip and, on playing it, sizes the copy from the viewport and the movie's
 * shape.
 */
#include "game/drivers/movie/MovieClipHandle.h"

#include "engine/base/Log.h"
#include "engine/draw/Screen.h"

namespace orvane {

MovieClipHandle::MovieClipHandle(const ResourceMovieClip& resource)
    : copy(resource.Instantiate()), movie(copy->Get<MovieTexture>()) {}

void MovieClipHandle::Play() {
    Log::Debug("{}", movie->Path());
    movie->Play();
    const float height = Screen::Viewport().Height() / Screen::Size().y;
    // A viewport 720 high on a size of 1440 gives 0.5; an aspect ratio of 2 makes the width 1.
    copy->SetScale({height * movie->AspectRatio(), height});
}

} // namespace orvane
