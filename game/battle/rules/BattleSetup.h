#pragma once

#include "engine/base/Shared.h"
#include "game/battle/rules/units/UnitMotion.h"

#include <cstdint>
#include <functional>

namespace orvane {

class BattleContainer;
class CharacterData;
class EnemyUnit;
class GuardianData;
namespace api {
struct BattleStage;
}

// Builds the two sides of a battle from its stage record. The player's own characters and guardian come
// from the `UserContainer`, and enemies from the master data.
class BattleSetup {
public:
    static constexpr int maxSideSize = 3; // The field has no more places.

    // What a stage record only names. Any of them may be left out.
    struct Sources {
        // A helper or a defender, and the defender's guardian: by the user's id and its own.
        std::function<Shared<CharacterData>(std::int64_t, std::int64_t)> otherCharacter;
        std::function<Shared<GuardianData>(std::int64_t, std::int64_t)> defenderGuardian;
        // Of the character's figure. Where there are none, `MotionSet::Standard` stands in.
        std::function<MotionSet(const CharacterData&)> motions;
        // Adds an enemy of another kind than `EnemyUnit` to the battle's units.
        std::function<EnemyUnit&(Shared<CharacterData>, MotionSet)> addEnemy;
    };

    // Whoever cannot be found is logged and left out. False when a side then has nobody: there is no battle to fight.
    [[nodiscard]] static bool Build(BattleContainer& battle, const Sources& sources);

    // Stands in when a scene is opened without a stage from the server.
    static Shared<api::BattleStage> CreateBattleStage();
};

} // namespace orvane
