#pragma once

#include "engine/scene/Node.h"
#include "game/framework/resource/ResourceFacade.h"

namespace orvane::kernel {

// A live copy of a movie resource. It belongs to the scene, not to this handle.
class MovieHandle {
public:
    virtual ~MovieHandle() = default;

    virtual Handle<Node> Transform() const = 0;
    virtual void Play() = 0;
    virtual bool IsPlaying() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

using MovieDriver = ResourceDriver<MovieHandle>;
using Movie = ResourceFacade<MovieHandle>;

} // namespace orvane::kernel
