#pragma once

// The tweens that fade a whole subtree. They write nothing before they play: during the delay all stays as it is.

#include "engine/draw/Drawable.h"
#include "game/framework/tween/TweenValue.h"

namespace orvane {

class TweenAlpha : public TweenValue {
public:
    void Initialize(Node& target, float start, float end, const Tween::Param& parameters);
    float FromAlpha() const { return from.x; }
    float ToAlpha() const { return to.x; }

private:
    virtual void Fade(Node& target, float alpha) = 0;

    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Push(Node& target, Vec4 value) override;
};

// The opacity of the node's group.
class TweenTransformAlphaChildren : public TweenAlpha {
    void Fade(Node& target, float alpha) override { target.SetOpacity(alpha); }
};

// The alpha of each image at and below the node, as a share of what it had when the tween was started.
class TweenTransformSpriteAlphaChildren : public TweenAlpha {
    struct Member {
        Handle<Drawable> sprite;
        float alpha;
    };

    void Prepare(Node& target) override;
    void Fade(Node& target, float alpha) override;

    std::vector<Member> spriteGroup;
};

} // namespace orvane
