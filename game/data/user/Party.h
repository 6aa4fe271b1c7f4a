#pragma once

#include "engine/base/Shared.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

class CharacterData;
class GuardianData;

enum class PartyType { Quest = 1, Pvp = 2 }; // As the server counts them.

// One party: who fights, who supports, and their guardian. The members are the very objects of `UserContainer`; an
// absent entry is an empty slot. A party from `UserContainer` has only the entries that its record lists, while one of
// `PartyData` always has three in each list.
struct Party {
    using Members = std::vector<Shared<CharacterData>>;

    // No caller yet. The six members of a stored party, main before support; those that it lacks are blank.
    static std::vector<api::UserPartyMember> GetPartyQuestMemberList(const api::UserPartyQuest& record);
    static std::vector<api::UserPartyMember> GetPartyPvpMemberList(const api::UserPartyPvp& record);

    int partyNumber = 0; // From 1.
    Members mainParty;   // The first is the leader.
    Members subParty;
    Shared<GuardianData> guardian;
};

} // namespace orvane
