#pragma once

// Fights in co-op rooms; `Coop.h` has the way there.

#include "tests/support/Battles.h"
#include "tests/support/Coop.h"

namespace orvane::test {

// The first is the journey's own, and hosts.
inline const std::vector<std::string> coopDevices{"phone", "tablet", "third",   "fourth",
                                                  "fifth", "sixth",  "seventh", "eighth"};

// So many clients set out for one battle together, and none has opened its scene. Gives its result id.
std::int64_t GatherForCoop(Journey& journey, int clients);
void OpenCoopScene();
// Both, and on until all have their slots. The host is then in use.
std::int64_t BeginCoopBattle(Journey& journey, int clients = 1);

// Of the client in use.
Condition IsSeated();
int BossHp();
// As a hit of its party does.
void HitTheBoss(int damage);
void WipeOutTheParty();
// Nobody's turn comes, so that only those two change the HP.
void CalmTheField();

// For a `PatientPlayer`: such a battle has no way out but its end. False when it saw nothing to do.
bool FinishCoopBattle();

// Runs it with each of the first so many clients in use, then goes back to the first.
void OnEachClient(Journey& journey, int clients, const std::function<void()>& act);

} // namespace orvane::test
