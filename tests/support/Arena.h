#pragma once

// What the journeys and errands through the arena share.
//
//     Journey journey(InArena({.grade = GRADE_PVP::GOLD_B, .points = 3600}));
//     OpenOpponents();
//     Challenge("ミナト");
//     RetireAtOnce();

#include "game/server/CommonConstant.h"
#include "tests/support/Journey.h"

namespace orvane::test {

using CommonConstant::GRADE_PVP;

struct Contender {
    int grade = GRADE_PVP::ROOKIE;
    int points = 0; // A legend's are those of the period in which the tests begin.
    int challengePoints = CommonConstant::PVP_POINT_MAX;
    int quartz = 50;
    int level = 1; // Of all characters.

    void operator()(sample::Player& player, sample::Possessions owned) const;
};

// Begins on the arena's top screen.
Start InArena(const Contender& contender = {});

// From the top screen to the opponents' list.
void OpenOpponents();
// Taps the row with those words, agrees, and waits for the map.
void Challenge(std::string_view words);
// On the map: from the sortie dialog to the result's scene.
void RetireAtOnce();
// The stages between the start of the stored map and its boss, and the boss's.
std::vector<int> WayToTheBoss();
// Reports a win on each of them, until the result's scene is there.
void SettleTheWayToTheBoss();
// Taps through the result until its OK button is there.
void HurryToResultsOk();

} // namespace orvane::test
