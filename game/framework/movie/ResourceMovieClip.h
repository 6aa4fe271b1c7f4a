#pragma once

#include "game/framework/resource/TemplateResource.h"

namespace orvane {

// The resource type "MovieClip": a template with a <MovieTexture> on its root and a square <Movie> "Plane".
// Any other asset is logged and leaves it unavailable.
class ResourceMovieClip final : public TemplateResource {
public:
    using TemplateResource::Setup;
    using TemplateResource::TemplateResource;

    Task<> Setup(NamedAsset asset) override;
    void Dispose() override {} // A movie stays loaded.

    const std::string& MoviePath() const { return moviePath; }

private:
    std::string moviePath;
};

} // namespace orvane
