#pragma once

// Missions advance by deeds. The call in which the player does something says so in one line:
//
//     NoteDeed(call, {CHALLENGE_TYPE::PVP_WIN});
//     NoteDeed(call, {CHALLENGE_TYPE::KILL_TARGET_ENEMY, enemy.enemy_id});
//
// Which missions count it is written in tables/challenge.tsv. What can be read off the player, such as the rank, needs
// no deed: see `MissionBook`.

#include "game/server/CommonConstant.h"
#include "sample/server/Player.h"

namespace orvane::sample {

using CommonConstant::CHALLENGE_TYPE;
using CommonConstant::CHARACTER_CHALLENGE_TYPE;

struct Call;

struct Deed {
    int type = 0;   // CHALLENGE_TYPE or CHARACTER_CHALLENGE_TYPE
    int target = 0; // The master id of the quest, enemy or character that it is about, if any.
    int times = 1;
};

void NoteDeed(Call& call, const Deed& deed);
// For a player who is not the caller, such as a defender. Whoever found them saves them.
void NoteDeed(Player& player, std::int64_t now, const Deed& deed);

// How often the player has done that, ever or since a day began. The target 0 stands for any.
int CountDeeds(const Player& player, int type, int target);
bool HasDoneNothing(const Player& player);
int CountDeedsOfTheDay(const Player& player, std::int64_t now, int type, int target);

} // namespace orvane::sample
