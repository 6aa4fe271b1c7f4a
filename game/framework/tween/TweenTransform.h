#pragma once

// The tweens of a node's place.

#include "game/framework/tween/TweenValue.h"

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

} // namespace orvane
