/*
 * Shows the room's member count and yell total and plays bursts of stamps. It keeps the values
 * last shown, so that repeated calls rewrite a text only when there is something new.
 */
#include "game/screens/coop/battle/social/MultiBattleInfo.h"

#include "engine/scene/Template.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/battle/social/MultiLog.h"
#include "game/screens/coop/battle/social/YellStampEffect.h"

namespace orvane {

static const auto multiBattleInfoCheck = PartsCheck::Of<MultiBattleInfo::Parts>(Archives::multiLog, "MultiBattleUI");

void MultiBattleInfo::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.yell.SetActive(false);
    SetMemberNum(1, 8);
}

void MultiBattleInfo::SetMemberNum(int members, int maximum) {
    const std::pair counts{std::max(members, 1), maximum};
    // Stores and compares in one step. The first call differs from the initial 0 and 0, so
    // OnCreate's 1 of 8 is written.
    if (std::exchange(shownMembers, counts) == counts) return;
    parts.members->SetText(fmt::format("現在、{}/{}人で戦闘中！", counts.first, counts.second));
}

void MultiBattleInfo::SetYellNum(int total) {
    // A total of 0 leaves the yell part hidden.
    if (total <= shownYells) return;
    shownYells = total;
    parts.yell.SetActive(true);
    parts.yellNum->SetText(fmt::format("×{}", total));
    PlayNamed(*parts.yell, "");
}

void MultiBattleInfo::YellStampView(int total) {
    Instantiate("StampYellReceive", GetNode()).Add<YellStampEffect>(total);
}

} // namespace orvane
