#pragma once

#include <algorithm>
#include <cmath>

namespace orvane {

// A point or a size in units; x points right and y up.
struct Vec2 {
    float x = 0;
    float y = 0;

    float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }

    bool operator==(const Vec2&) const = default;
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    Vec2 operator*(Vec2 other) const { return {x * other.x, y * other.y}; }
    Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    Vec2& operator-=(Vec2 other) { return *this = *this - other; }
};

// A point with depth; a greater z lies further away.
struct Vec3 {
    float x = 0;
    float y = 0;
    float z = 0;

    Vec2 XY() const { return {x, y}; }

    bool operator==(const Vec3&) const = default;
    Vec3 operator+(Vec3 other) const { return {x + other.x, y + other.y, z + other.z}; }
    Vec3 operator-(Vec3 other) const { return {x - other.x, y - other.y, z - other.z}; }
    Vec3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
};

struct Vec4 {
    float x = 0;
    float y = 0;
    float z = 0;
    float w = 0;

    bool operator==(const Vec4&) const = default;
};

// An upright rectangle between its lower left and its upper right corner.
struct Rect {
    Vec2 min;
    Vec2 max;

    Vec2 Size() const { return max - min; }
    float Width() const { return max.x - min.x; }
    float Height() const { return max.y - min.y; }
    Vec2 Center() const { return (min + max) * 0.5f; }
    // The point at a share of the width and the height: (0, 0) is `min`, (1, 1) is `max`.
    Vec2 At(Vec2 share) const { return min + Size() * share; }

    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool Contains(Vec2 point) const {
        return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
    }
    Rect Intersection(const Rect& other) const {
        return {{std::max(min.x, other.min.x), std::max(min.y, other.min.y)},
                {std::min(max.x, other.max.x), std::min(max.y, other.max.y)}};
    }

    bool operator==(const Rect&) const = default;
};

// Takes points from one plane to another: where the two unit vectors and the origin land.
struct Transform {
    Vec2 xAxis{1, 0};
    Vec2 yAxis{0, 1};
    Vec2 origin;

    // Scales, then turns counter-clockwise, then moves.
    static Transform From(Vec2 position, float degrees = 0, Vec2 scale = {1, 1});

    Vec2 Apply(Vec2 point) const { return origin + ApplyToDirection(point); }
    Vec2 ApplyToDirection(Vec2 direction) const { return xAxis * direction.x + yAxis * direction.y; }
    // The smallest upright rectangle around the transformed one.
    Rect Bounds(const Rect& rect) const;

    float Determinant() const { return xAxis.x * yAxis.y - yAxis.x * xAxis.y; }
    // A transform that flattens the plane has no inverse; the result then takes every point to the origin.
    Transform Inverse() const;

    // `inner` first, then this.
    Transform operator*(const Transform& inner) const {
        return {ApplyToDirection(inner.xAxis), ApplyToDirection(inner.yAxis), Apply(inner.origin)};
    }
};

template <class T> T Lerp(const T& from, const T& to, float share) {
    return from + (to - from) * share;
}

} // namespace orvane
