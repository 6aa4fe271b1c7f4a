#pragma once

// What a tween can change: a node's place, its opacity, a colour, or four free numbers.

#include "engine/draw/Drawable.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/framework/tween/TweenBase.h"

namespace orvane {

// A tween between two points of three numbers.
class TweenTransform : public TweenValue {
public:
    void Initialize(Node& target, Vec3 start, Vec3 end, const Tween::Param& parameters);

protected:
    static Vec3 Point(Vec4 value) { return {value.x, value.y, value.z}; }
    static Vec4 Value(Vec3 point) { return {point.x, point.y, point.z, 0}; }
};

// The local position, with depth.
class TweenTransformPosition : public TweenTransform {
public:
    bool IsRelative = false; // Its ends are measured from where the node is when it starts.

    Vec3 FromPosition() const { return Point(from); }
    Vec3 ToPosition() const { return Point(to); }
    void EditPosition(Vec3 start, Vec3 end);

    void Read(const Attributes& attributes) override;

private:
    void Play(bool reverse) override;
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Prepare(Node& target) override;
    void Push(Node& target, Vec4 value) override;
    void WriteFirst(Node&, Vec4) override {}

    std::optional<Vec3> startPos;
};

// The position from the anchors.
class TweenTransformRect : public TweenTransform {
public:
    Vec3 FromPosition() const { return Point(from); }
    Vec3 ToPosition() const { return Point(to); }
    void EditFromPosition(Vec3 position) { from = Value(position); }
    void EditToPosition(Vec3 position) { to = Value(position); }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Push(Node& target, Vec4 value) override;
};

// Each angle goes its own way, not the shorter one: from 0 to 350 is nearly a full turn.
class TweenTransformRotate : public TweenTransform {
public:
    Vec3 FromRotate() const { return Point(from); }
    Vec3 ToRotate() const { return Point(to); }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Push(Node& target, Vec4 value) override;
};

class TweenTransformScale : public TweenTransform {
public:
    Vec3 FromScale() const { return Point(from); }
    Vec3 ToScale() const { return Point(to); }
    void EditFromScale(Vec3 scale) { from = Value(scale); }
    void EditToScale(Vec3 scale) { to = Value(scale); }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Push(Node& target, Vec4 value) override;
    void WriteFirst(Node& target, Vec4 value) override;
};

// A tween that fades a whole subtree. It writes nothing before it plays: during the delay all stays as it is.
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

class TweenColor : public TweenValue {
public:
    Color FromColor() const { return ToColor(from); }
    Color ToColor() const { return ToColor(to); }
    void SetFromColor(Color color) { from = Value(color); }
    void SetToColor(Color color) { to = Value(color); }

protected:
    static Color ToColor(Vec4 value) { return {value.x, value.y, value.z, value.w}; }
    static Vec4 Value(Color color) { return {color.r, color.g, color.b, color.a}; }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
};

// The colour of an image, and if wanted of what is drawn under another node.
class TweenImage : public TweenColor {
public:
    Handle<Node> targetObject; // The first thing drawn at or below it when the tween's life starts is coloured too.
    bool InChildren = false;   // All things drawn below it are coloured.

    void Initialize(Image& image, Color start, Color end, const Tween::Param& parameters);
    Handle<Image> Target() const { return image; }

    void Read(const Attributes& attributes) override;

private:
    void Prepare(Node& target) override;
    void Push(Node& target, Vec4 value) override;

    Handle<Image> image;
    std::optional<std::vector<Handle<Drawable>>> others;
};

class TweenText : public TweenColor {
public:
    void Initialize(Text& text, Color start, Color end, const Tween::Param& parameters);

    void Read(const Attributes& attributes) override;

private:
    void Prepare(Node& target) override;
    void Push(Node& target, Vec4 value) override;

    Handle<Text> text;
};

// Four free numbers, handed to a callback in each frame or read with `GetResult`.
class TweenVector4 : public TweenValue {
public:
    Callback<Vec4> rateUpdateCallback;

    void Initialize(Callback<Vec4> callback, Vec4 start, Vec4 end, const Tween::Param& parameters);
    Vec4 FromRate() const { return from; }
    Vec4 ToRate() const { return to; }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Push(Node&, Vec4 value) override { rateUpdateCallback(value); }
    void WriteFirst(Node&, Vec4) override {}
};

} // namespace orvane
