#pragma once

#include "engine/base/Geometry.h"

namespace orvane {

struct Motion;

// The way of a close fighter to its target and back, timed to a motion: it lands just before the first strike and
// leaves after the last. It depends on the motion's time alone, so it keeps to every speed and every pause.
class FigureLeap {
public:
    // The motion must have a strike.
    explicit FigureLeap(const Motion& motion);

    // The share of the way that lies behind it, and how high it is, in units.
    float ShareAt(float time) const;
    float HeightAt(float time) const;

private:
    Vec2 out; // From, until, in seconds of the motion.
    Vec2 back;
};

} // namespace orvane
