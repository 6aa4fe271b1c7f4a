#pragma once

#include "game/battle/rules/BattleParty.h"
#include "game/battle/rules/BattleRun.h"
#include "game/battle/rules/BattleView.h"
#include "game/battle/rules/SharedEnemyParty.h"
#include "game/battle/rules/actions/ActionManager.h"
#include "game/battle/rules/gear/ClockBreakDaemon.h"
#include "game/battle/rules/gear/Gear.h"
#include "game/battle/rules/gear/GuardianPoints.h"
#include "game/battle/rules/gear/LimitTime.h"
#include "game/battle/rules/units/UnitManager.h"

namespace orvane {

namespace api {
struct BattleStage;
}

enum class BattleKind { Quest, PvP, Coop };

// One battle, whole, without anything to see or hear. Its scene owns it, and all its pieces reach each other here.
//
//     BattleContainer battle(stage);
//     BattleSetup::Build(battle, sources);
//     battle.run.Start();
//     while (!battle.run.Result()) battle.Update(1 / 30.f);
class BattleContainer {
public:
    explicit BattleContainer(Shared<api::BattleStage> stage, BattleKind kind = BattleKind::Quest);
    BattleContainer(const BattleContainer&) = delete;
    BattleContainer& operator=(const BattleContainer&) = delete;

    // One frame. Call it from the set-up until the scene ends, also in pauses, openings and endings: figures move only
    // by it, and what must stand still then does so by itself.
    void Update(float delta);

    bool IsPvPParty() const { return kind == BattleKind::PvP; } // The enemies are another player's, and share their HP.
    bool IsCoop() const { return kind == BattleKind::Coop; }
    bool IsBossStage() const;
    // A defending party or a room's enemies are out of the fight.
    bool IsEnemyAbrogated() const;
    // Counts damage towards the total of Bullet Time, if that runs.
    void AddBulletDamage(int damage);

    const Shared<api::BattleStage> stage;
    std::int64_t playerUserId = 0; // Tells the player's own characters from a helper.

    BattleView view;
    UnitManager units{*this};
    ActionManager actions{*this};
    BattleParty party{*this};
    BattleParty pvpEnemyParty{*this};                  // Lists the enemies of any battle, but has HP only in PvP.
    std::unique_ptr<SharedEnemyParty> multiEnemyParty; // In co-op.
    Gear gear{*this};
    GuardianPoints guardianGauge{*this};
    LimitTime limitTime{*this};
    ClockBreakDaemon clockBreak{*this};
    BattleRun run{*this};

private:
    const BattleKind kind;
};

} // namespace orvane
