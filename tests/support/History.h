#pragma once

// Walks the arena's history by touches.
//
//     OpenRecord(HistoryTab::Defences);
//     OpenBattleLog(6);
//     EXPECT_TRUE(Shown("SelfPartyTitle/Win"));
//     Tap("CloseButton");
//     OpenMvpLists();

#include "game/server/records/PvpRecords.h"
#include "tests/support/Journey.h"

namespace orvane::test {

enum class HistoryTab { Attacks, Defences };

// From the history to the map of that list's newest record.
void OpenRecord(HistoryTab tab);
// From a record's map. Each ends when the player may act.
void OpenBattleLog(int stageId);
void OpenPartyLog();
void OpenMvpLists();

// Gives the player a map, and lets the neighbours attack it for half a day.
void SufferAttacks(Journey& journey);

// For a client that is logged in: an attack of the player's that never was, on the first base map. Their party 1 beat
// monsters on stage 2, and the boss stage's party in the last of that many battles. Both sides have the same heroes.
api::PvpRecordMap MadeUpRecord(int bossBattles);

} // namespace orvane::test
