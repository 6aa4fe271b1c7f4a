#pragma once

// What a won stage adds to a run. A run holds its boxes in one entry: a heap of wooden ones, or on a treasure quest a
// single box that grows finer with each win in time.

#include "sample/server/battle/StageBattle.h"

namespace orvane::sample {

// The entry with which a run of that quest begins.
api::TreasureBox NoBoxesYet(const api::CacheMasterQuest& quest);

// What a win would drop, within the invincible time and after it.
api::DropTreasureBox DropsOf(const StageBattle& battle, const api::TreasureBox& held);
void PickUp(api::TreasureBox& held, const api::TreasureBox& dropped);

// Of one kind of item. A negative number takes some away; the count stays within the item bar's lamps.
void AddItems(std::vector<api::StageBuff>& held, int itemType, int number);

} // namespace orvane::sample
