#include "game/framework/movie/ResourceMovieClip.h"

#include "engine/base/Log.h"
#include "game/framework/movie/MovieTexture.h"

namespace orvane {

static const Resource::Class<ResourceMovieClip> movieResource(Resource::TypeName::MovieClip);

Task<> ResourceMovieClip::Setup(NamedAsset asset) {
    if (!TakeTemplate(asset)) co_return;
    // A template has no components; only a copy of it can tell.
    Node& copy = Instantiate();
    if (const Handle<MovieTexture> movie = copy.Get<MovieTexture>()) {
        moviePath = movie->Path();
        FinishToLoad();
    } else {
        Log::Error("{}: {} has no <MovieTexture> on its root", Name(), asset.name);
    }
    copy.Destroy();
}

} // namespace orvane
