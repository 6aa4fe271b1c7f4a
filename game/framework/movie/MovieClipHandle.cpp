/*
 * Plays one instantiated copy of a movie resource and, at each start, scales it to the film's
 * shape and its camera's viewport.
 */
#include "game/framework/movie/MovieClipHandle.h"

#include "engine/base/Log.h"
#include "engine/draw/Camera.h"

namespace orvane {

MovieClipHandle::MovieClipHandle(const ResourceMovieClip& resource)
    : copy(resource.Instantiate()), movie(copy->Get<MovieTexture>()) {}

void MovieClipHandle::Play() {
    Log::Debug("{}", movie->Path());
    movie->Play();
    const Handle<Camera> camera = CameraOf(*copy);
    // A viewport height of 0.5 and an aspect ratio of 2 give a scale of 1 by 0.5.
    const float height = camera && camera->Viewport() ? camera->Viewport()->Height() : 1;
    copy->SetScale({height * movie->AspectRatio(), height});
}

} // namespace orvane
