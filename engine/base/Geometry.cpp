/*
 * Builds transforms from position, angle and scale, inverts them, and finds the upright box around
 * a transformed rectangle.
 */
#include "engine/base/Geometry.h"

#include <numbers>

namespace orvane {

Transform Transform::From(Vec2 position, float degrees, Vec2 scale) {
    if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
    const float radians = degrees * (std::numbers::pi_v<float> / 180);
    const float sine = std::sin(radians);
    const float cosine = std::cos(radians);
    return {Vec2{cosine, sine} * scale.x, Vec2{-sine, cosine} * scale.y, position};
}

Rect Transform::Bounds(const Rect& rect) const {
    const Vec2 center = Apply(rect.Center());
    const Vec2 half = rect.Size() * 0.5f;
    // Absolute values add up the furthest reach of any corner: a 2 by 2 square turned by 45
    // degrees reaches 0.71 + 0.71 = 1.41 each way.
    const Vec2 reach{std::abs(xAxis.x * half.x) + std::abs(yAxis.x * half.y),
                     std::abs(xAxis.y * half.x) + std::abs(yAxis.y * half.y)};
    return {center - reach, center + reach};
}

Transform Transform::Inverse() const {
    const float determinant = Determinant();
    if (determinant == 0) return {{}, {}, {}};
    Transform inverse{Vec2{yAxis.y, -xAxis.y} / determinant, Vec2{-yAxis.x, xAxis.x} / determinant, {}};
    // Undoing the move comes last, because the old origin must itself pass through the inverted
    // axes.
    inverse.origin = -inverse.ApplyToDirection(origin);
    return inverse;
}

} // namespace orvane
