#pragma once

#include "game/data/user/Party.h"

#include <string>

namespace orvane {

// What a party comes to as a whole.
struct PartyTotals {
    explicit PartyTotals(const Party& party);

    int attack;
    int hp;
    int supportAttack; // What the supports lend each main member.
    int supportSpeed;
    // Both are empty without a leader, and for one who has no leader skill.
    std::string leaderSkillName;
    std::string leaderSkillText;
};

} // namespace orvane
