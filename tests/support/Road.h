#pragma once

// The stretches of the way into the game that many journeys share.
//
//     Journey journey;
//     PlayThroughFirstLoad();

#include "tests/support/Journey.h"

namespace orvane::test {

// The start button is shown and listens.
Condition TitleIsOpen();
// The scene after the first load is there, still under the cover.
Condition FirstLoadIsOver();

// From a launch, or from the way back to the title, until the title is open. It agrees to the terms if they are shown.
void PlayToTitle();
// On the open title: taps, and runs until the first load is over.
void StartFromTitle();
// Both.
void PlayThroughFirstLoad();
// And on, past the login bonuses, until the home screen has settled.
void WalkHome();
// From home to the open title by the menu, which does not log the player out.
void LeaveHomeForTitle();

// Waits until the player may act in that scene.
void ArriveAt(std::string scene);
// Leaves the present scene for one that no button leads to, and waits until the player may act there.
void JumpTo(std::string scene);

// Taps the field, empties it and types.
void FillIn(std::string_view field, std::string_view text);
// Until the front dialog is gone and the player may act.
void AwaitNoDialog();

// How often the server was asked for a path that contains `part`.
int CountCalls(const TestServer& server, std::string_view part);

} // namespace orvane::test
