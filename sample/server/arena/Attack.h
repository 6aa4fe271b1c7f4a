#pragma once

// An attack is a run over another player's defence map. It is won when the boss falls, and lost when no party is left
// or the attacker gives up.

#include "game/server/requests/BattleRequests.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/maps/MapRun.h"

namespace orvane::sample {

// The attack of the caller's open run.
struct OpenAttack {
    static constexpr std::string_view area = "arenaAttack";

    std::optional<AttackRecord> record; // Without its map, which is the run's.
};

struct AttackEnd {
    api::UpdateUser update_user;
    Shared<api::PvpResult> pvp_result;
    Shared<api::ChangeResult> change_result;
};

inline bool IsAttack(const api::Map& map) {
    return map.map_type == CommonConstant::MAP_TYPE::PVP;
}

// Spends a challenge point, and opens the run.
const OpenMap& BeginAttack(Call& call, const std::string& matchingKey, int mapId);
// Whether no party is left that could fight on.
bool IsRepelled(const api::Map& map);
// Settles points and spoils for both sides, files the record, and closes the run.
AttackEnd FinishAttack(Call& call, bool isWon);
// For whatever replaces the open run: an attack that was left lying counts as lost.
void GiveUpOpenAttack(Call& call);

// ---- The steps, for attacks that the server plays itself.

// The caller's parties before that player's map. Empty for a player who has none.
std::optional<AttackRecord> SetUpAttack(Call& call, const Player& defender);
// After a battle, when the stage and the party hold what it has left of them.
void RecordBattle(AttackRecord& record, const api::Map& map, const api::Stage& stage, const api::SortieParty& party,
                  const api::BattleEndRequest::RequestParam& report);
// Files the record, and gives the defender the points for a map that held.
void SettleDefence(Call& call, AttackRecord& record, Player& attacker, Player& defender);

} // namespace orvane::sample
