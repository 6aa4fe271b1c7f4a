/*
 * Gathers the figures of a party that are shown as its totals, along with its leader's skill.
 */
#include "game/screens/party/PartyTotals.h"

#include "game/data/character/CharacterData.h"
#include "game/data/party/PartyData.h"

namespace orvane {

PartyTotals::PartyTotals(const Party& party)
    : attack(PartyData::GetTotalAttack(party)),
      hp(PartyData::GetTotalHP(party)),
      supportAttack(PartyData::GetSupportATK(party)),
      supportSpeed(PartyData::GetSupportSPD(party)) {
    const Shared<CharacterData>& leader = party.mainParty.at(0);
    // Without a leader, a leader skill or its master record, the totals still stand and the
    // skill's name and text are not filled in.
    if (!leader || !leader->LeaderSkill() || !leader->LeaderSkill()->MasterData()) return;
    leaderSkillName = leader->LeaderSkill()->Name();
    leaderSkillText = leader->LeaderSkill()->FlavorText();
}

} // namespace orvane
