/*
 * Fills a ring by the number of items held, and lights numbered lamps on it on request; the two do
 * not affect each other.
 */
#include "game/battle/hud/CommonBattleBuffItem.h"

#include "engine/scene/ElementType.h"
#include "game/framework/tween/NamedTweens.h"

#include <fmt/format.h>

namespace orvane {

namespace {

const auto commonBattleBuffItemElement = ElementType::Behaviour<CommonBattleBuffItem>("CommonBattleBuffItem");

} // namespace

void CommonBattleBuffItem::OnCreate() {
    gauge = Part<Image>(GetNode(), "BuffGauge");
    SetItem(0);
}

void CommonBattleBuffItem::SetItem(int count) {
    itemCount = count;
    // The cast keeps the fraction: 3 items fill 0.6 of the ring, where whole numbers would give 0.
    gauge->SetFillAmount(static_cast<float>(count) / lampCount);
}

void CommonBattleBuffItem::LightLamp(int index, bool blinks) {
    // The nodes count from 1: index 0 is buffAct1, and index 7 is held at buffAct5.
    const int number = std::clamp(index + 1, 1, lampCount);
    const Part<Node> lamp(GetNode(), fmt::format("buffAct{}", number));
    lamp.SetActive(true);
    PlayNamed(*lamp, "");
    if (!blinks) return;

    Part<Node>(GetNode(), fmt::format("buffBlink{}", number)).SetActive(true);
    PlayNamed(GetNode(), "Blink"); // All that are lit begin anew together.
}

} // namespace orvane
