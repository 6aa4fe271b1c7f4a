#pragma once

#include "game/framework/movie/Movie.h"
#include "game/framework/movie/MovieTexture.h"
#include "game/framework/movie/ResourceMovieClip.h"

namespace orvane {

// One copy of a movie.
class MovieClipHandle final : public kernel::MovieHandle {
public:
    explicit MovieClipHandle(const ResourceMovieClip& resource);

    Handle<Node> Transform() const override { return copy; }
    // Also stretches the copy to the movie's shape, as high as its camera's share of the screen.
    void Play() override;
    bool IsPlaying() const override { return movie->IsPlaying(); }
    // A movie shows for as long as it is in the scene.
    void Show() override {}
    void Hide() override {}

    int Width() const { return static_cast<int>(movie->Size().x); }
    int Height() const { return static_cast<int>(movie->Size().y); }

private:
    Handle<Node> copy;
    Handle<MovieTexture> movie;
};

using MovieClipDriver =
    kernel::PlainDriver<kernel::MovieHandle, MovieClipHandle, ResourceMovieClip, Resource::TypeName::MovieClip>;

} // namespace orvane
