#pragma once

#include "engine/base/FindOrNull.h"
#include "engine/base/Shared.h"

#include <algorithm>
#include <optional>
#include <string>
#include <vector>

namespace orvane {

namespace api {
struct CacheMasterEnemyActionNumber;
struct CacheMasterEnemyAi;
} // namespace api

// What an enemy has chosen to do.
struct EnemyAction {
    int specialAttackId = 0; // 0 is a normal attack.
    std::string motion;
};

// Draws one enemy's actions from its rows of the master data. A row counts while the enemy's HP is within its band; it
// may be limited to so many uses, or follow only on a certain other row.
class EnemyActionAI {
public:
    enum class CharacterActionType { Normal, Special, ClockBreak, Buff, Debuff, Heal };
    using ActionRows = std::vector<Shared<const api::CacheMasterEnemyAi>>;
    using NumberRows = std::vector<Shared<const api::CacheMasterEnemyActionNumber>>;

    EnemyActionAI(const ActionRows& actions, NumberRows numbers);

    // How many actions a turn has; 0 when no row fits.
    int GetActionNumber(int hpPercent) const;
    // None, and an error in the log, when no row fits.
    std::optional<EnemyAction> GetNextAction(int hpPercent);

    // For one that takes over in mid-battle: its rows follow on the other's last.
    void FollowOn(const EnemyActionAI& other) { prevActionNo = other.prevActionNo; }

    // No caller yet. What the party has done since the last choice: a row may ask for it, and is never chosen as long
    // as no battle tells.
    void AddCharacterActionType(CharacterActionType type) { characterActionTypes.push_back(type); }
    void RemoveAllCharacterActionTypes() { characterActionTypes.clear(); }

private:
    struct Action {
        Shared<const api::CacheMasterEnemyAi> row;
        int uses = 0;
    };

    bool IsCandidate(const Action& action, int hpPercent) const;

    std::vector<Action> actions;
    NumberRows numbers;
    int prevActionNo = -1;
    std::vector<CharacterActionType> characterActionTypes;
};

// The first candidate at which the weights, added up in order, exceed `drawn`; null when they never do.
template <class Candidates> auto* PickByWeight(Candidates& candidates, int drawn, auto weightOf) {
    return FindIfOrNull(candidates,
                        [&](const auto& candidate) { return (drawn -= std::max<int>(weightOf(candidate), 0)) < 0; });
}

} // namespace orvane
