#pragma once

// A newcomer who does what the tutorial asks.
//
//     Journey journey(InTutorial(Section::Growth));
//     FollowTutorial(Scene("NovelSelectScene"));

#include "tests/support/Journey.h"

namespace orvane::test {

// Each is named by the id that is cleared before it.
enum class Section { Draw = 0, Quest = 1, Growth = 6, Story = 7, Over = 14 };

// A start in the tutorial's scene, or in another, with all before that section cleared. No scene has started yet.
Start InTutorial(Section section, std::string scene = "TutorialScene");

// Does the one thing that the tutorial, or the screen under it, asks for now. False when there is nothing to do.
bool DoAsTold();
void FollowTutorial(const Condition& until);

// For a `PatientPlayer`: follows the tutorial, with its fights cut short, to where only a button leads on. False when
// the tutorial has nothing to say.
bool LearnOn();

// From now on, because a `PatientPlayer` cannot type.
void FillInNames();

// No script runs, and the player may act at home.
Condition TutorialIsOver();

} // namespace orvane::test
