#pragma once

#include "engine/scene/Component.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/records/UserRecords.h"

namespace orvane {

class CharacterIconFrame;

// The card of a party: its totals, its leader skill, and seven boxes for the main members, the supports and the
// guardian.
class MultiPartyContent : public Component {
public:
    static constexpr char templateName[] = "MultiPartyContent";

    void ShowOwn(const api::UserPartyQuest& party);
    // As "player/get" has described it.
    void ShowOther(int partyNo, const api::PlayerParty& party, std::int64_t userId,
                   const std::vector<api::UserCharacter>& characters);

private:
    struct Sums {
        int members = 0, attack = 0, hp = 0;
    };

    Sums ShowOwnMembers(const std::vector<api::UserPartyMember>& members, int firstBox);
    void ShowHead(int partyNo, int attack, int hp, int leaderSkillId);
    // Boxes count from 1. A guardian's `attack` is its shield, and it has no speed.
    CharacterIconFrame& FillBox(int box, int level, int attack, int speed);
};

} // namespace orvane
