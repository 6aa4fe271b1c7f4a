#pragma once

#include <map>

namespace orvane {

class CharacterData;
class GuardianData;

// What one limit break of a character costs, by material id; any one of them pays for it. A character with rows of its
// own never goes by those of its rarity.
std::map<int, int> LimitBreakCosts(const CharacterData& character);
// It has a limit break left, and the player can pay for it.
bool CanBreakLimit(const CharacterData& character);

// A guardian breaks as many limits at once as the held material pays for.
struct GuardianLimitBreakPlan {
    GuardianLimitBreakPlan(const GuardianData& guardian, int held);

    int possibleBreaks = 0;
    int cost = 0;
    int upperCount = 0; // These two afterwards.
    int levelMax = 0;
};

} // namespace orvane
