#pragma once

#include "engine/scene/Node.h"
#include "game/framework/resource/ResourceFacade.h"

namespace orvane::kernel {

class ModelAnimation {
public:
    virtual ~ModelAnimation() = default;

    virtual void Play(std::string_view name) = 0;
};

// A live copy of a model resource. It belongs to the scene, not to this handle.
class ModelHandle {
public:
    virtual ~ModelHandle() = default;

    virtual Handle<Node> Transform() const = 0;
    virtual Shared<ModelAnimation> Animation() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

using ModelDriver = ResourceDriver<ModelHandle>;
using Model = ResourceFacade<ModelHandle>;

} // namespace orvane::kernel
