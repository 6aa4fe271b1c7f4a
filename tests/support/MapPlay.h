#pragma once

// Plays a quest's map by touches.
//
//     Journey journey(OnMap(101));
//     SendOutParty();
//     Attack(2);
//     SettleBattle(Outcome::Win);

#include "tests/support/Journey.h"

namespace orvane {
class CommonMapController;
class QuestMapSceneController;
namespace api {
struct Map;
}
} // namespace orvane

namespace orvane::test {

// A start on the map of a main quest that has just been begun, with a helper; the scene has not started yet. `amend`
// changes the client's copy of the map.
Start OnMap(int questId, std::function<void(sample::Player&, sample::Possessions)> prepare = {},
            std::function<void(api::Map&)> amend = {});
// For `prepare`: splits the new player's four characters into two parties.
void FormTwoParties(sample::Player& player, sample::Possessions owned);

QuestMapSceneController& MapScene();
CommonMapController& StageMap();
// The map waits for the player.
Condition MapIsAtRest();
// The stage on which that party's figure stands; 0 when it is on none.
int StageOfParty(int partyNo);

// Waits for the sortie dialog, turns to that page, and sends its party out.
void SendOutParty(int page = 0);
// On any screen with a stage map: drags it until the stage is in view, and taps that.
void ReachAndTapStage(int stageId);
// The same, once a run's map is at rest.
void TapStage(int stageId);
// And agrees to the battle, until its scene is there.
void Attack(int stageId);

// Waits for the battle's scene, reports that end to the server without fighting, and goes back to the map.
enum class Outcome { Win, Defeat, Escape };
void SettleBattle(Outcome outcome);

} // namespace orvane::test
