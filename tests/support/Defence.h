#pragma once

// Builds a defence map by touches.
//
//     Journey journey(InDefenceEditor(FormDefenceParties));
//     Tap("StageEditButton");
//     ZoomOnStage(6);
//     ...
//     ReturnToEditorTop();
//     SaveDefenceMap();

#include "tests/support/Journey.h"

namespace orvane::test {

// A player without a map gets the first base map, filled and saved.
Start InDefenceEditor(std::function<void(sample::Player&, sample::Possessions)> prepare = {});
// For `prepare`: splits the new player's four characters into two parties for the arena.
void FormDefenceParties(sample::Player& player, sample::Possessions owned);

// From the mode for stages to that stage's menu.
void ZoomOnStage(int stageId);
// One mode back; and as many as it takes.
void LeaveEditorMode();
void ReturnToEditorTop();
void SaveDefenceMap();

} // namespace orvane::test
