/*
 * Turns the keyed arguments of a tutorial command into a point, an offset and a size on the
 * canvas; absent numbers read as 0 and an unknown anchor as the centre.
 */
#include "game/screens/tutorial/commands/Placing.h"

#include "game/screens/tutorial/commands/TutorialCommand.h"

namespace orvane {

Vec2 AnchorOf(const TutorialCommand& call) {
    const std::string anchor = call.Word("anchor");
    if (anchor == "top") return {0.5f, 1};
    if (anchor == "bottom") return {0.5f, 0};
    if (anchor == "left") return {0, 0.5f};
    if (anchor == "right") return {1, 0.5f};
    return {0.5f, 0.5f};
}

Vec2 OffsetOf(const TutorialCommand& call) {
    return {call.Number("x"), call.Number("y")};
}

Vec2 SizeOf(const TutorialCommand& call) {
    return {call.Number("w"), call.Number("h")};
}

} // namespace orvane
