#pragma once

#include "engine/base/Geometry.h"

namespace orvane {

class TutorialCommand;

// The point of the canvas that the key `anchor` names, in shares of its size.
Vec2 AnchorOf(const TutorialCommand& call);
// The keys `x` and `y`, and `w` and `h`.
Vec2 OffsetOf(const TutorialCommand& call);
Vec2 SizeOf(const TutorialCommand& call);

} // namespace orvane
