#pragma once

// A player's way over one map, from "map/start" until the boss falls or the player gives up. The open map is the truth
// of the run: battles write into it, and a client that was interrupted gets it back as it stands.

#include "sample/server/Call.h"

namespace orvane::sample {

struct OpenMap {
    std::string token;
    api::Map map;
    int questId = 0;           // 0 on an opponent's map.
    int invincibleTimeMax = 0; // Milliseconds, at the start and after a refill.
    bool mayContinue = false;  // For Quartz, in a lost battle.
    bool mayRecover = false;   // For Quartz, on the map.
    int stamina = 0;           // What the quest cost.
};

struct OpenBattle {
    std::string token;
    api::BattleStage stage;
    std::int64_t startTime = 0;
};

struct MapRun {
    static constexpr std::string_view area = "mapRun";

    std::optional<OpenMap> openMap;
    std::optional<OpenBattle> openBattle;
};

// Gives the run its token. One that was still open is given up.
OpenMap& OpenRun(Player& player, OpenMap run);
void CloseRun(Player& player);

// These reject the call when there is no such thing.
OpenMap& RequireRun(Call& call);
api::Stage& StageOf(api::Map& map, int stageId);
// A party can fight only next to the start or a cleared stage.
bool IsWithinReach(const api::Map& map, int stageId);
api::SortieParty& PartyOf(api::Map& map, int partyNo);
// The side of the player whose run it is.
api::MapPlayer& OwnSide(api::Map& map);
const api::MapPlayer& OwnSide(const api::Map& map);

// For one Quartz: every party's HP, the gear gauge and the invincible time are full again.
api::BattleContinue Refill(Call& call);

} // namespace orvane::sample
