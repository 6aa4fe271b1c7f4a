#pragma once

// The stretches between the quest list and the map that several journeys and errands share.

#include "tests/support/Lists.h"

namespace orvane::test {

// Marks these quests as cleared once, which opens those that follow.
void MarkCleared(sample::Player& player, sample::Possessions owned, std::initializer_list<int> questIds);
// The first ones, or all three.
void ClearMissions(sample::OpenQuest& quest, int count = 3);

// On the quest list.
void OpenQuestTab(std::string_view tab);
// The names of the quests on show, from the top.
std::vector<std::string> QuestNames();
// Taps the quest, and waits until the player may choose a helper.
void ChooseQuest(std::string_view name);

// On the choice of the helper: takes that owner's, and confirms.
void SetOutWith(std::string_view owner);

} // namespace orvane::test
