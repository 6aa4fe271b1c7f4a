/*
 * Works out a party's totals through `PartyData` and copies the leader skill's texts from the
 * first main slot. A missing leader, skill or master record ends the constructor early, with both
 * texts empty.
 */
#include "game/data/party/PartyTotals.h"

#include "game/data/character/CharacterData.h"
#include "game/data/party/PartyData.h"

namespace orvane {

PartyTotals::PartyTotals(const Party& party)
    : attack(PartyData::GetTotalAttack(party)),
      hp(PartyData::GetTotalHP(party)),
      supportAttack(PartyData::GetSupportATK(party)),
      supportSpeed(PartyData::GetSupportSPD(party)) {
    const Shared<CharacterData> leader = party.mainParty.empty() ? nullptr : party.mainParty.front();
    if (!leader || !leader->LeaderSkill() || !leader->LeaderSkill()->MasterData()) return;
    leaderSkillName = leader->LeaderSkill()->Name();
    leaderSkillText = leader->LeaderSkill()->FlavorText();
}

} // namespace orvane
