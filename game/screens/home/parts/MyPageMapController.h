#pragma once

#include "game/screens/home/parts/MyPagePart.h"

namespace orvane {

// The frame of the area's map. All it does is its entry, which sets its outer ring turning.
class MyPageMapController : public MyPagePart {};

} // namespace orvane
