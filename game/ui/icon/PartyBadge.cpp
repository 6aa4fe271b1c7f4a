/*
 * Shows on an image which parties a unit stands in: Show works out up to two sprite names, puts up
 * the first there is, and lets OnUpdate run only when there are two.
 */
#include "game/ui/icon/PartyBadge.h"

#include "engine/base/Clock.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "game/server/CommonConstant.h"

#include <fmt/format.h>

namespace orvane {

namespace {

constexpr float flipSeconds = 2;

} // namespace

// For "PT", party 2 and edited 2 the name is "cmnicn_PT2_sel"; with edited 1 it ends in "nml".
// Party 0 fails the range check, so an edited of 0 lights nothing.
std::string PartyBadge::SpriteName(std::string_view kind, int partyNo, int edited) {
    if (partyNo < 1 || partyNo > CommonConstant::MAP_PARTY_MAX) return {};
    return fmt::format("cmnicn_{}{}_{}", kind, partyNo, partyNo == edited ? "sel" : "nml");
}

void PartyBadge::Show(int questPartyNo, int pvpPartyNo, int edited) {
    questSprite = SpriteName("PT", questPartyNo, edited);
    pvpSprite = SpriteName("PvP", pvpPartyNo, edited);
    const std::string& first = questSprite.empty() ? pvpSprite : questSprite;
    if (!first.empty()) GetNode().Get<Image>()->SetSprite(first);
    GetNode().SetActive(!first.empty());
    questComesNext = true;
    SetUpdating(!questSprite.empty() && !pvpSprite.empty());
}

void PartyBadge::OnUpdate() {
    sinceFlip += Clock::DeltaTime();
    if (sinceFlip < flipSeconds) return;
    sinceFlip = 0;
    GetNode().Get<Image>()->SetSprite(questComesNext ? questSprite : pvpSprite);
    questComesNext = !questComesNext;
}

} // namespace orvane
