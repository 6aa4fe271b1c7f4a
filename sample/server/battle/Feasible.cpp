/*
 * Turns the time since a battle began into a ceiling for the damage that may be reported for it.
 */
#include "sample/server/battle/Feasible.h"

#include "sample/server/CharacterStats.h"

#include <algorithm>

namespace orvane::sample {
namespace {

// With each character's attack as the unit. Good parties stay below 0.7.
constexpr std::int64_t attacksASecond = 2;

} // namespace

std::int64_t SecondsFought(std::int64_t since, std::int64_t now) {
    constexpr std::int64_t longest = 24 * 60 * 60;
    return since > now ? longest : now - since;
}

std::int64_t MostDamage(const api::MasterPack& master, const std::vector<api::UserCharacter>& characters,
                        std::int64_t seconds) {
    std::int64_t attack = 0;
    for (const api::UserCharacter& character : characters) attack += StatsOf(master, character).attack;
    // Three characters with 1000 attack each may deal 3000 * 2 * 60 = 360000 in a minute. Negative
    // seconds count as 0.
    return attack * attacksASecond * std::max<std::int64_t>(seconds, 0);
}

} // namespace orvane::sample
