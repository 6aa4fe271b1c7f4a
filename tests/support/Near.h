/*
 * Lets tests compare points with a small tolerance.
 */
#pragma once

#include "engine/base/Geometry.h"

#include <gmock/gmock.h>

namespace orvane {

// GoogleTest calls this to show a point in a failure message.
inline void PrintTo(Vec2 point, std::ostream* out) {
    *out << "(" << point.x << ", " << point.y << ")";
}

namespace test {

// EXPECT_THAT(node.Position(), Near(50, 0));
MATCHER_P2(Near, x, y, "") {
    return std::abs(arg.x - x) < 0.01f && std::abs(arg.y - y) < 0.01f;
}

} // namespace test

} // namespace orvane
