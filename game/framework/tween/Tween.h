#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "engine/base/Easing.h"
#include "engine/scene/Node.h"

#include <string>

namespace orvane {

class Image;
class Text;
class TweenImage;
class TweenText;
class TweenTransformPath;
class TweenTransformPosition;
class TweenTransformRect;
class TweenTransformRotate;
class TweenTransformScale;

// Starts tweens from code. No caller yet but for `CreateImageColorFromTo` and `CreateTransformPositionFromTo`: most
// tweens stand in templates. Each starter adds a tween to the target's node, which starts by itself and removes itself
// when it has finished. An end that is not given is the target's value at the time of the call.
//
//     Tween::CreateTransformScaleTo(icon, {2, 2, 1}, {.delayTime = 0, .tweenTime = 0.3f});
class Tween {
public:
    using Ease = orvane::Ease;
    // `None` never advances. Playing once is `Loop` with a repeat count of 1.
    enum class LoopType { None, Loop, PingPong };
    // How a node on a path is turned: not at all, along its way, or towards another node.
    enum class DirType { None, Orient, LookAtTarget };

    struct Param {
        float delayTime = 0.25f; // Seconds.
        Ease easeType = Ease::Linear;
        LoopType loopType = LoopType::Loop;
        int repeatCount = 1;    // Passes, or trips there and back; 0 or less never finishes.
        float tweenTime = 2.5f; // Seconds of one pass.
        Callback<> finishedCallback;
    };

    static TweenImage& CreateImageAlphaFromTo(Image& image, float from, float to, const Param& param);
    static TweenImage& CreateImageAlphaFrom(Image& image, float from, const Param& param);
    static TweenImage& CreateImageAlphaTo(Image& image, float to, const Param& param);
    static TweenImage& CreateImageColorFromTo(Image& image, Color from, Color to, const Param& param);
    static TweenImage& CreateImageColorFrom(Image& image, Color from, const Param& param);
    static TweenImage& CreateImageColorTo(Image& image, Color to, const Param& param);

    static TweenText& CreateTextAlphaFromTo(Text& text, float from, float to, const Param& param);
    static TweenText& CreateTextAlphaFrom(Text& text, float from, const Param& param);
    static TweenText& CreateTextAlphaTo(Text& text, float to, const Param& param);
    static TweenText& CreateTextColorFromTo(Text& text, Color from, Color to, const Param& param);
    static TweenText& CreateTextColorFrom(Text& text, Color from, const Param& param);
    static TweenText& CreateTextColorTo(Text& text, Color to, const Param& param);

    // The local position.
    static TweenTransformPosition& CreateTransformPositionFromTo(Node& node, Vec3 from, Vec3 to, const Param& param);
    static TweenTransformPosition& CreateTransformPositionFrom(Node& node, Vec3 from, const Param& param);
    static TweenTransformPosition& CreateTransformPositionTo(Node& node, Vec3 to, const Param& param);

    // The position from the anchors; an end that is not given is the local position all the same.
    static TweenTransformRect& CreateTransformRectPositionFromTo(Node& node, Vec3 from, Vec3 to, const Param& param);
    static TweenTransformRect& CreateTransformRectPositionFrom(Node& node, Vec3 from, const Param& param);
    static TweenTransformRect& CreateTransformRectPositionTo(Node& node, Vec3 to, const Param& param);

    static TweenTransformScale& CreateTransformScaleFromTo(Node& node, Vec3 from, Vec3 to, const Param& param);
    static TweenTransformScale& CreateTransformScaleFrom(Node& node, Vec3 from, const Param& param);
    static TweenTransformScale& CreateTransformScaleTo(Node& node, Vec3 to, const Param& param);

    static TweenTransformRotate& CreateTransformRotateFromTo(Node& node, Vec3 from, Vec3 to, const Param& param);
    static TweenTransformRotate& CreateTransformRotateFrom(Node& node, Vec3 from, const Param& param);
    static TweenTransformRotate& CreateTransformRotateTo(Node& node, Vec3 to, const Param& param);

    static TweenTransformPath& CreateTransformPath(Node& node, bool startFromBegin, std::string pathName,
                                                   const Param& param, DirType dir = DirType::None,
                                                   Handle<Node> lookAt = nullptr);
};

} // namespace orvane
