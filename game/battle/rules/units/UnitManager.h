#pragma once

#include "game/battle/rules/units/EnemyUnit.h"
#include "game/battle/rules/units/PlayerUnit.h"

#include <memory>

namespace orvane {

// All units of a battle. Member ids count from 0 in the order of adding, and the party's fighters must come first. No
// unit is freed before the battle is, so a reference to one stays good.
class UnitManager {
public:
    explicit UnitManager(BattleContainer& battle) : battle(battle) {}

    // Each also joins the action loop.
    UnitBase& AddUnit(Shared<CharacterData> character, BattleSide side, MotionSet motions);
    template <std::derived_from<EnemyUnit> Unit> Unit& AddEnemy(Shared<CharacterData> character, MotionSet motions) {
        return Add<Unit>(std::move(character), BattleSide::Enemy, std::move(motions), &UnitManager::EnlistEnemy);
    }
    // Works out everybody's battle values, once the skills have been given.
    void UnitStatusSetup();
    // The HP with which a stage's enemy begins. `InitEnemyCheck` then drops those who have none.
    void SetEnemyHp(int slotNo, int hp);
    void InitEnemyCheck();

    // A fighter who is on the field; null for the fallen and for support members.
    UnitBase* GetUnit(int memberId) const;
    const std::vector<std::unique_ptr<UnitBase>>& All() const { return units; }      // By member id.
    const std::vector<PlayerUnit*>& GetPlayerUnits() const { return mainUnits; }     // The fighters.
    const std::vector<PlayerUnit*>& GetSupportUnits() const { return supportUnits; } // With the helper.
    const std::vector<PlayerUnit*>& GetPlayerParty() const { return playerUnits; }   // Both.
    const std::vector<EnemyUnit*>& GetEnemyUnit() const { return livingEnemies; }
    const std::vector<EnemyUnit*>& GetEnemyParty() const { return enemies; } // The fallen too.
    // The living enemies for `Enemy`, else the party's fighters.
    std::vector<UnitBase*> GetFighters(BattleSide side) const;

    // Null when there is nobody. The first passes over those whom this frame's hits will beat.
    UnitBase* GetRandomUnit(BattleSide side) const;
    UnitBase* GetHateRandomUnit() const;

    // A tap on an enemy aims the party at it; a second one lets go.
    void TargetSet(int memberId);
    // Takes the marker away, but not the aim.
    void TargetReset() { hasTargetMarker = false; }
    UnitBase* SelectTarget() const { return selectTarget; }
    const UnitBase* MarkedTarget() const { return hasTargetMarker ? selectTarget : nullptr; }

    bool IsPlayerStay() const;
    bool IsEnemyStay() const;
    // That side's fighters drop what they are doing, play it, and hold its last pose; "wait" goes round.
    void SetPlayerActionAll(std::string_view motionName);
    void SetEnemyActionAll(std::string_view motionName);
    // The fighters go back to waiting, but for beaten defenders.
    void AllReleaseLoop();
    // Everybody, or the `Player`'s or the `Enemy`'s side, with its support members.
    void UnitPause(BattleSide side = BattleSide::ALL) { SetPaused(side, true); }
    void UnitPauseRelease(BattleSide side = BattleSide::ALL) { SetPaused(side, false); }

    // Every frame: moves the motions on, at the gear's speed while the battle runs. Hits land here.
    void AdvanceMotions(float delta);
    // Every frame of the fight: signs, buffs that run out, and the removal of the fallen.
    void UnitUpdate(float delta);

    // No caller yet. A party's HP is its `BattleParty::TotalHp()`; these are sums over the units.
    int GetTotalHp() const;
    int GetEnemyTotalHp() const;
    bool IsAllStay() const { return IsPlayerStay() && IsEnemyStay(); }
    // Those who stand by for a tap only change their pose: they still get their turn.
    void SetPlayerActionAllStandbyToWait();
    // A co-op partner's support member. It replaces the last one, takes the next id without using it up, and is in no
    // list.
    template <std::derived_from<UnitBase> Unit = UnitBase>
    Unit& AddOtherPlayerSupport(Shared<CharacterData> character, MotionSet motions) {
        auto unit =
            std::make_unique<Unit>(battle, NextStatus(std::move(character), BattleSide::Support), std::move(motions));
        return static_cast<Unit&>(EnlistOtherSupport(std::move(unit)));
    }

    bool isOverkillOnce = false; // An overkill has been announced.

private:
    template <class Unit, class Base>
    Unit& Add(Shared<CharacterData> character, BattleSide side, MotionSet motions, void (UnitManager::*enlist)(Base&)) {
        units.push_back(std::make_unique<Unit>(battle, NextStatus(std::move(character), side), std::move(motions)));
        auto& unit = static_cast<Unit&>(*units.back());
        (this->*enlist)(unit);
        return unit;
    }
    CharacterStatus NextStatus(Shared<CharacterData> character, BattleSide side) const;
    void EnlistPlayer(PlayerUnit& unit);
    void EnlistEnemy(EnemyUnit& unit);
    UnitBase& EnlistOtherSupport(std::unique_ptr<UnitBase> unit);
    void Introduce(UnitBase& unit);
    std::vector<UnitBase*> TakeOutFallen();
    void SetPaused(BattleSide side, bool isPaused);

    BattleContainer& battle;
    std::vector<std::unique_ptr<UnitBase>> units;
    std::vector<std::unique_ptr<UnitBase>> otherSupports;
    std::vector<UnitBase*> fighters; // Of both sides, as long as they stand.
    std::vector<PlayerUnit*> mainUnits;
    std::vector<PlayerUnit*> supportUnits;
    std::vector<PlayerUnit*> playerUnits;
    std::vector<EnemyUnit*> livingEnemies;
    std::vector<EnemyUnit*> enemies;
    UnitBase* selectTarget = nullptr;
    bool hasTargetMarker = false;
};

} // namespace orvane
