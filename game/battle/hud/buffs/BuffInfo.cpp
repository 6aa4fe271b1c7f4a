/*
 * Compares each new pair of counts with whether the plate is shown, fades it in or out when that
 * changes, and then arranges the arrows and numbers.
 */
#include "game/battle/hud/buffs/BuffInfo.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/NamedTweens.h"

namespace orvane {

namespace {

const auto buffInfoElement = ElementType::Behaviour<BuffInfo>("BuffInfo");

constexpr Vec2 belowFeet{0, -66};

void ShowCount(Node& arrow, Text& number, int count, float arrowX, float numberX) {
    arrow.SetActive(count > 0);
    arrow.SetLocalPosition({arrowX, -1});
    number.GetNode().SetActive(count > 0);
    number.GetNode().SetLocalPosition({numberX, -1});
    number.SetText(std::to_string(count));
}

} // namespace

void BuffInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void BuffInfo::SetCounts(int buffs, int debuffs, Vec2 feet) {
    const bool any = buffs + debuffs > 0;
    if (any && !isShown) {
        GetNode().SetActive(true);
        // The place is taken only on appearing; while the plate is shown, `feet` has no effect.
        GetNode().SetLocalPosition(feet + belowFeet);
        PlayNamed(GetNode(), "In");
    } else if (!any && isShown) {
        PlayNamedReverse(GetNode(), "In");
    }
    isShown = any;

    // Side by side, buffs stand at -36 and -16 and debuffs at 11 and 32. A single kind takes the
    // middle, at -11 and 10.
    const bool both = buffs > 0 && debuffs > 0;
    ShowCount(*parts.buffArrow, *parts.buffCount, buffs, both ? -36 : -11, both ? -16 : 10);
    ShowCount(*parts.debuffArrow, *parts.debuffCount, debuffs, both ? 11 : -11, both ? 32 : 10);
}

} // namespace orvane
