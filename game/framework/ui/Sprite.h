#pragma once

#include "engine/scene/Node.h"
#include "game/framework/resource/ResourceFacade.h"

namespace orvane::kernel {

class SpriteAnimation {
public:
    virtual ~SpriteAnimation() = default;

    // Shows the state's first picture at once.
    virtual void Play(std::string_view name) = 0;
    virtual void Play(std::string_view name, bool loop) = 0;
    // Until the end of the first pass, also of a loop.
    virtual bool IsPlaying() const = 0;
    virtual void Pause() = 0;
    virtual void Resume() = 0;
};

// A live copy of a sprite resource. It belongs to the scene, not to this handle.
class SpriteHandle {
public:
    virtual ~SpriteHandle() = default;

    virtual Handle<Node> Transform() const = 0;
    virtual Shared<SpriteAnimation> Animation() const = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
};

using SpriteDriver = ResourceDriver<SpriteHandle>;
using Sprite = ResourceFacade<SpriteHandle>;

} // namespace orvane::kernel
