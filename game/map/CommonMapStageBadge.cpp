/*
 * Shows an item and a bonus with their counts on one plate, which is active while either of them
 * is. OnCreate binds the parts first, since hiding already uses them. Once Alternate has set a
 * rhythm and both are shown, OnUpdate fades them by turns from one shared clock, elapsed.
 */
#include "game/map/CommonMapStageBadge.h"

#include "engine/base/Clock.h"
#include "game/media/assets/Archives.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

static const auto commonMapStageBadgeCheck =
    PartsCheck::Of<CommonMapStageBadge::Parts>(Archives::questMap, "QuestMapStage", "Buff");

void CommonMapStageBadge::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    HideItem();
    HideBonus();
}

void CommonMapStageBadge::ShowItem(SpritePtr typeIcon, int count) {
    ShowSprite(parts.itemIcon, std::move(typeIcon));
    parts.itemCount->SetNumber(count);
    Show(parts.item, true);
}

void CommonMapStageBadge::ShowBonus(int count) {
    parts.bonusCount.SetActive(count > 0);
    parts.bonusCount->SetNumber(std::clamp(count, 0, 999));
    Show(parts.bonus, true);
}

void CommonMapStageBadge::Show(const Part<Node>& content, bool isShown) {
    // Hiding leaves the badge's own node as it is; only the plate goes when nothing is left on it.
    if (isShown) GetNode().SetActive(true);
    content.SetActive(isShown);
    parts.plate.SetActive(parts.item->IsActive() || parts.bonus->IsActive());
}

void CommonMapStageBadge::OnUpdate() {
    if (!rhythm) return;
    const float turn = 2 * rhythm->fade + rhythm->show + rhythm->pause;
    const bool takeTurns = parts.item->IsActive() && parts.bonus->IsActive() && turn > 0;
    parts.item->SetOpacity(takeTurns ? OpacityAt(elapsed) : 1);
    // With fade 0.5, show 2 and pause 0.5 a turn is 3.5 seconds. At 3.75 the item is at 0 and the
    // bonus, 0.25 into its turn, at 0.5.
    parts.bonus->SetOpacity(takeTurns ? OpacityAt(elapsed - turn) : 1);
    elapsed = takeTurns ? std::fmod(elapsed + Clock::DeltaTime(), 2 * turn) : 0;
}

// That long into its own turn.
float CommonMapStageBadge::OpacityAt(float seconds) const {
    const float fromNearerEnd = std::min(seconds, 2 * rhythm->fade + rhythm->show - seconds);
    if (fromNearerEnd < 0) return 0;
    // A fade of 0 never reaches the division.
    return fromNearerEnd >= rhythm->fade ? 1 : fromNearerEnd / rhythm->fade;
}

} // namespace orvane
