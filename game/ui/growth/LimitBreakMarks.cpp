/*
 * Rebuilds the row on each call: the old marks go, and up to ten squares as high as the row take
 * their place, the lit ones first.
 */
#include "game/ui/growth/LimitBreakMarks.h"

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"

namespace orvane {

void ShowLimitBreakMarks(Node& row, std::int64_t lit, int total) {
    const float side = row.Size().y;
    row.DestroyChildren();
    for (int index = 0; index < std::min(total, mostLimitBreakMarks); ++index) {
        Node& mark = row.AddChild("limitBreakIcon");
        mark.SetSize({side, side});
        mark.Add<WorldSprite>().SetSprite(index < lit ? "cmnicn_limitbreak" : "cmnicn_limitbreakbase");
    }
}

} // namespace orvane
