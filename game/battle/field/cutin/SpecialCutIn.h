#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Part.h"

namespace orvane {

class Animator;
class Image;

// One cut-in: a hero's picture that sweeps over the battle in the colour of their element. It is hidden between plays.
class SpecialCutIn : public Component {
public:
    // A play under way begins again, and its `onEnd` is dropped.
    void Show(SpritePtr character, int attribute, Callback<> onEnd, float timeScale);
    void Hide();
    bool IsPlaying() const;
    // From 0 to 1.
    float GetAnimationPlayTime() const;

    void OnCreate() override;

private:
    Part<Image> characterImage;
    Handle<Animator> animator;
    Callback<> finished;
};

} // namespace orvane
