#pragma once

// Fights battles as a player does, by touches on the screen.
//
//     Journey journey(Start{});
//     EnterBattle(journey);       // or come to one over the map
//     WinBattle();

#include "game/server/records/BattleRecords.h"
#include "tests/support/Journey.h"

namespace orvane {
class BattleContainer;
class BattleSceneController;
} // namespace orvane

namespace orvane::test {

struct QuestBattlePlan {
    int questId = 101;
    bool isBoss = false; // Else the stage after the start.
    // Changes the stage, alike on the server and in the client.
    std::function<void(api::BattleStage&)> amend;
};

// Asks the server for a quest, sends the first party out and begins a battle, as the screens before it would. It
// stores the answers; `EnterBattle` also opens the scene and runs until its cover is open.
void PrepareBattle(Journey& journey, const QuestBattlePlan& plan = {});
void EnterBattle(Journey& journey, const QuestBattlePlan& plan = {});

// For `amend`: a party that the first hit fells, and enemies who fall at the first.
void MakePartyFrail(api::BattleStage& stage);
void MakeEnemiesFrail(api::BattleStage& stage);

// While it lives, the enemies are healed in every frame.
StepHook KeepEnemiesStanding();

// Both throw outside of a battle's scene.
BattleSceneController& BattleScene();
BattleContainer& PresentBattle();
Condition BattleIsRunning();
Condition MusicIs(std::string cue);

// Waits for the battle's scene and taps through its opening, or through the wait after a continue.
void BeginBattle();
// On a unit's figure, by its member id.
void TapUnit(int memberId);
// Left is Accel, down Charge, right Shield.
void FlickGear(Vec2 direction);

// Does what a keen player would do in this frame. False when there was nothing to do.
bool PlayOn();
// Begins the battle if need be, and plays until it has a result.
void FightToTheEnd();
// The same until the scene is left. It throws unless the battle was won.
void WinBattle();

} // namespace orvane::test
