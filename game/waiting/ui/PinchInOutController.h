#pragma once

#include "engine/draw/Sprite.h"
#include "engine/input/Input.h"
#include "engine/input/MultiTouchClaim.h"
#include "engine/scene/Component.h"
#include "engine/scene/Part.h"
#include "engine/ui/Slider.h"

namespace orvane {

// The picture of a pinch view: its node's image, with a scale and an offset from the frame's middle.
class PinchInOutImageController : public Component {
public:
    // Shows it at its own size, in the middle.
    void SetTargetImage(SpritePtr sprite);

    float GetImageScale() const;
    void SetImageScale(float scale);
    void SetMove(Vec2 offset);
    void SetCenterX();
    void SetCenterY();
};

// Lets the player zoom a picture with two fingers and drag it with one, and keeps it covering its frame. The slider's
// range bounds the zoom. While the view shows, the game takes more than one finger, and so the wheel or a drag with
// Control zooms too. It rests while a dialog or the like lies over it.
class PinchInOutController : public Component {
public:
    void SetTargetImage(SpritePtr sprite) { picture->SetTargetImage(std::move(sprite)); }
    // As a pinch does it: a picture that has become smaller than the frame is centred, any other closes the gap.
    void ChangeScale(float scale);
    // As a drag does it: it stops where an edge of the picture meets the frame's.
    void Move(Vec2 offset);

    void OnCreate() override;
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { OnDisable(); }

    struct Parts {
        Part<Node> frame{"Frame"};
        Part<Node> picture{"Frame/Picture"};
        Part<Slider> zoom{"ScaleSlider"};
    };

private:
    struct Pinch {
        float scale;    // Of the picture.
        float distance; // Between the fingers, when they began.
    };

    bool IsOnTopAt(Vec2 point) const;
    void FollowDrag(const Touch& touch);
    void FollowPinch(const Touch& first, const Touch& second);
    // How far each edge of the picture lies from the frame's, in the frame's units.
    Rect Gaps() const;

    Parts parts;
    Handle<PinchInOutImageController> picture;
    std::optional<Pinch> pinch;
    std::optional<MultiTouchClaim> multiTouch;
    bool dragging = false;
};

} // namespace orvane
