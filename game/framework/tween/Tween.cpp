/*
 * Makes tweens for templates and for code. A template's `kind` picks a function from a table,
 * which attaches a tween with default values; the tween's own `Read` takes the rest from the
 * attributes. Calls from code, but for a path, boil down to a form with both ends given: an end
 * left out is read from the target, then `Create` adds the tween and hands it the ends. Nothing
 * plays yet when a starter returns, so the caller can still adjust the tween through the
 * reference.
 */
#include "game/framework/tween/Tween.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/TweenKinds.h"
#include "game/framework/tween/TweenTransformPath.h"

namespace orvane {

namespace {

// Gives all tween types one function signature, so that a single table can hold them.
template <class Kind> Component* Make(Node& node) {
    return &node.Attach<Kind>();
}

Component* MakeOfKind(Node& node, const Attributes& attributes) {
    if (!attributes.Has("kind")) attributes.Report("kind", "is missing");
    // The type is spelled out because neither the braced list nor `nullptr` shows which function
    // type is meant.
    const auto make =
        attributes.Choice<Component* (*)(Node&)>("kind",
                                                 {{"rect", &Make<TweenTransformRect>},
                                                  {"position", &Make<TweenTransformPosition>},
                                                  {"scale", &Make<TweenTransformScale>},
                                                  {"rotate", &Make<TweenTransformRotate>},
                                                  {"alpha", &Make<TweenTransformAlphaChildren>},
                                                  {"spriteAlpha", &Make<TweenTransformSpriteAlphaChildren>},
                                                  {"image", &Make<TweenImage>},
                                                  {"text", &Make<TweenText>},
                                                  {"vector", &Make<TweenVector4>},
                                                  {"path", &Make<TweenTransformPath>}},
                                                 nullptr);
    // Null is the fallback of the choice, and then the element gets no tween.
    return make ? make(node) : nullptr;
}

const auto tweenElement = ElementType::Behaviour("Tween", &MakeOfKind);

// The tween is added first, because the kinds with two ends compare the target with their own node
// in `Initialize`. It ends no tween that already runs on the node.
template <class Kind, class... Args> Kind& Create(Node& node, Args&&... arguments) {
    Kind& tween = node.Add<Kind>();
    tween.Initialize(std::forward<Args>(arguments)...);
    return tween;
}

Vec3 PositionOf(const Node& node) {
    return {node.LocalPosition().x, node.LocalPosition().y, node.Z()};
}

// A node's scale has two coordinates. The 1 only fills the third, which
// `TweenTransformScale::Push` leaves out.
Vec3 ScaleOf(const Node& node) {
    return {node.Scale().x, node.Scale().y, 1};
}

} // namespace

// Both ends take red, green and blue from the image as it is now, and each frame writes them back
// with the alpha. An image of (1, 0, 0, 0.8) faded from 0 to 1 runs from (1, 0, 0, 0) to (1, 0, 0,
// 1).
TweenImage& Tween::CreateImageAlphaFromTo(Image& image, float from, float to, const Param& param) {
    return CreateImageColorFromTo(image, image.GetColor().WithAlpha(from), image.GetColor().WithAlpha(to), param);
}

// On an image of alpha 0.8, a `from` of 0 runs from 0 to 0.8. Called again while that fade stands
// at 0.4, it ends at 0.4.
TweenImage& Tween::CreateImageAlphaFrom(Image& image, float from, const Param& param) {
    return CreateImageAlphaFromTo(image, from, image.Alpha(), param);
}

TweenImage& Tween::CreateImageAlphaTo(Image& image, float to, const Param& param) {
    return CreateImageAlphaFromTo(image, image.Alpha(), to, param);
}

TweenImage& Tween::CreateImageColorFromTo(Image& image, Color from, Color to, const Param& param) {
    return Create<TweenImage>(image.GetNode(), image, from, to, param);
}

TweenImage& Tween::CreateImageColorFrom(Image& image, Color from, const Param& param) {
    return CreateImageColorFromTo(image, from, image.GetColor(), param);
}

// The start is read now and not when the delay ends, so a colour given to the image in between is
// lost.
TweenImage& Tween::CreateImageColorTo(Image& image, Color to, const Param& param) {
    return CreateImageColorFromTo(image, image.GetColor(), to, param);
}

TweenText& Tween::CreateTextAlphaFromTo(Text& text, float from, float to, const Param& param) {
    return CreateTextColorFromTo(text, text.GetColor().WithAlpha(from), text.GetColor().WithAlpha(to), param);
}

TweenText& Tween::CreateTextAlphaFrom(Text& text, float from, const Param& param) {
    return CreateTextAlphaFromTo(text, from, text.Alpha(), param);
}

TweenText& Tween::CreateTextAlphaTo(Text& text, float to, const Param& param) {
    return CreateTextAlphaFromTo(text, text.Alpha(), to, param);
}

TweenText& Tween::CreateTextColorFromTo(Text& text, Color from, Color to, const Param& param) {
    return Create<TweenText>(text.GetNode(), text, from, to, param);
}

TweenText& Tween::CreateTextColorFrom(Text& text, Color from, const Param& param) {
    return CreateTextColorFromTo(text, from, text.GetColor(), param);
}

TweenText& Tween::CreateTextColorTo(Text& text, Color to, const Param& param) {
    return CreateTextColorFromTo(text, text.GetColor(), to, param);
}

// The node is passed twice: first as the one that gets the tween, then as the target for
// `Initialize`.
TweenTransformPosition& Tween::CreateTransformPositionFromTo(Node& node, Vec3 from, Vec3 to, const Param& param) {
    return Create<TweenTransformPosition>(node, node, from, to, param);
}

TweenTransformPosition& Tween::CreateTransformPositionFrom(Node& node, Vec3 from, const Param& param) {
    return CreateTransformPositionFromTo(node, from, PositionOf(node), param);
}

TweenTransformPosition& Tween::CreateTransformPositionTo(Node& node, Vec3 to, const Param& param) {
    return CreateTransformPositionFromTo(node, PositionOf(node), to, param);
}

TweenTransformRect& Tween::CreateTransformRectPositionFromTo(Node& node, Vec3 from, Vec3 to, const Param& param) {
    return Create<TweenTransformRect>(node, node, from, to, param);
}

TweenTransformRect& Tween::CreateTransformRectPositionFrom(Node& node, Vec3 from, const Param& param) {
    return CreateTransformRectPositionFromTo(node, from, PositionOf(node), param);
}

TweenTransformRect& Tween::CreateTransformRectPositionTo(Node& node, Vec3 to, const Param& param) {
    return CreateTransformRectPositionFromTo(node, PositionOf(node), to, param);
}

TweenTransformScale& Tween::CreateTransformScaleFromTo(Node& node, Vec3 from, Vec3 to, const Param& param) {
    return Create<TweenTransformScale>(node, node, from, to, param);
}

TweenTransformScale& Tween::CreateTransformScaleFrom(Node& node, Vec3 from, const Param& param) {
    return CreateTransformScaleFromTo(node, from, ScaleOf(node), param);
}

TweenTransformScale& Tween::CreateTransformScaleTo(Node& node, Vec3 to, const Param& param) {
    return CreateTransformScaleFromTo(node, ScaleOf(node), to, param);
}

TweenTransformRotate& Tween::CreateTransformRotateFromTo(Node& node, Vec3 from, Vec3 to, const Param& param) {
    return Create<TweenTransformRotate>(node, node, from, to, param);
}

TweenTransformRotate& Tween::CreateTransformRotateFrom(Node& node, Vec3 from, const Param& param) {
    return CreateTransformRotateFromTo(node, from, node.Rotation(), param);
}

TweenTransformRotate& Tween::CreateTransformRotateTo(Node& node, Vec3 to, const Param& param) {
    return CreateTransformRotateFromTo(node, node.Rotation(), to, param);
}

// `pathName` is taken by value and moved on, so a temporary string is not copied on the way.
TweenTransformPath& Tween::CreateTransformPath(Node& node, bool startFromBegin, std::string pathName,
                                               const Param& param, DirType dir, Handle<Node> lookAt) {
    return Create<TweenTransformPath>(node, node, startFromBegin, std::move(pathName), param, dir, lookAt);
}

} // namespace orvane
