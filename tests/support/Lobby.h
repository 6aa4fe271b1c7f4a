#pragma once

// The stretches of the co-op lobby, by real touches, for the client in use.

#include "sample/server/coop/CoopHall.h"
#include "tests/support/Journey.h"

namespace orvane::test {

// Of the normal quest.
constexpr int price = 5; // Stamina.
constexpr int coinsOfAWin = 1500, coinsOfALoss = 300;

// At the co-op top, under that name, with the rank and a ticket for both quests.
Start AtCoopTop(std::string name = "ホスト");

// From the top panel to the party dialog of the normal quest, with these switches of the conditions turned on.
void ChooseToHost(const std::vector<std::string>& switches = {});
// On to the waiting room. Gives the room's id.
int Recruit(const std::vector<std::string>& switches = {});

// The service lists such a room: it is asked until it does.
Condition IsListed(std::string what, std::function<bool()> isThere);

// From the top panel, or the room list, to the party dialog.
void ChooseToJoin(int roomId);
// On to the waiting room.
void JoinFromList(int roomId);
void SearchFor(std::string_view typed);

// The names on the waiting room's panels, joined by commas.
Condition Gathered(std::string names);

} // namespace orvane::test
