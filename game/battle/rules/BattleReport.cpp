/*
 * Turns a battle that has its result into the two request bodies for the server, one to end it and
 * one to go on after it. Both take the HP and the time from the `BattleResult` that `BattleRun`
 * holds until its next start, so they must be called before that. The end request also reads the
 * gear, the guardian gauge, the cooldowns and the scores straight from the container, as they
 * stand at the call. Neither changes the battle, so a request can be built again with the same
 * outcome.
 */
#include "game/battle/rules/BattleReport.h"

#include "engine/base/Numbers.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/data/character/CharacterData.h"

#include <cmath>

namespace orvane {
namespace {

using EndParam = api::BattleEndRequest::RequestParam;

int Milliseconds(float seconds) {
    // Rounds down, so 2.7189 seconds become 2718. The 64-bit step comes before the clamp because
    // casting a float too large for an `int` straight to `int` would be undefined.
    return ClampToInt(static_cast<std::int64_t>(std::floor(seconds * 1000)));
}

std::vector<api::EnemyStatus> EnemyHps(const BattleResult& result) {
    std::vector<api::EnemyStatus> list;
    // The map is walked in key order, so the list rises by slot number.
    for (const auto& [slotNo, hp] : result.enemyHps) list.push_back({slotNo, hp});
    return list;
}

api::PartyStatus CoolDowns(const BattleContainer& battle) {
    api::PartyStatus status;
    for (const SupportActionMember& member : battle.actions.GetSupportActionMembers()) {
        // The party's own supporters and the borrowed helper go into separate lists, though the
        // battle keeps them together.
        if (member.Unit().IsOwn())
            status.support_character_list.push_back({member.slotNo, member.CoolDownCount()});
        else
            status.helper_character_list.push_back({member.slotNo, member.CoolDownCount()});
    }
    return status;
}

// An entry for each unit, and one for the party with their sums.
void AddScores(EndParam& report, std::int64_t userId, int partyNo, const BattleParty& party, const auto& units) {
    // Starts from a copy of what was counted for the party itself rather than for a unit. Adding
    // to the party's own observation would count the units twice at the next call.
    BattleObservation sum = party.observation;
    for (const UnitBase* unit : units) {
        const BattleObservation& seen = unit->observation;
        const auto& record = unit->Character().UserData();
        // A player's unit is credited to the owner in its user data, if it has any; an enemy's
        // goes to `userId`. Received damage and the action count are left to the party's entry.
        report.battle_score_character_list.push_back({
            .user_id = record && !unit->IsEnemy() ? record->user_id : userId,
            .user_character_id = unit->Character().UserCharacterId(),
            .damage = ClampToInt(seen.totalDamage),
            .heal = ClampToInt(seen.totalCureValue),
            .heal_count = seen.inflictHealNum,
            .buff_count = seen.inflictBuffNum,
            .debuff_count = seen.inflictDebuffNum,
        });
        // Adds the totals as they were before clamping; the sum is clamped once, below.
        sum.totalDamage += seen.totalDamage;
        sum.receivedDamage += seen.receivedDamage;
        sum.totalCureValue += seen.totalCureValue;
        sum.inflictHealNum += seen.inflictHealNum;
        sum.inflictBuffNum += seen.inflictBuffNum;
        sum.inflictDebuffNum += seen.inflictDebuffNum;
        sum.actionCount += seen.actionCount;
    }
    report.battle_score_party_list.push_back({
        .user_id = userId,
        .party_no = partyNo,
        .damage = ClampToInt(sum.totalDamage),
        .receive_damage = ClampToInt(sum.receivedDamage),
        .heal = ClampToInt(sum.totalCureValue),
        .heal_count = sum.inflictHealNum,
        .buff_count = sum.inflictBuffNum,
        .debuff_count = sum.inflictDebuffNum,
        .action_count = sum.actionCount,
    });
}

} // namespace

EndParam BattleReport::End(const BattleContainer& battle) {
    // `value()` throws when there is no result, so this needs a run that has ended.
    const BattleResult& result = battle.run.Result().value();
    const api::BattleStage& stage = *battle.stage;
    EndParam report{
        .stage_id = stage.stage_id,
        .party_no = stage.player_party.party_no,
        .invincible_time = Milliseconds(result.invincibleTime),
        .clock_break = battle.party.observation.clockBreakCount,
        .bullet_time = battle.gear.GetUseBulletTimeNum(),
        .remnant_hp = result.partyHp,
        .remnant_guardian_gauge = battle.guardianGauge.CurrentExp(),
        .remnant_gear_gauge = battle.gear.GearGauge(),
        .party_status = CoolDowns(battle),
        .enemy_list = EnemyHps(result),
    };
    AddScores(report, battle.playerUserId, report.party_no, battle.party, battle.units.GetPlayerParty());
    if (battle.IsPvPParty()) {
        // Defenders share one pool of HP, so the list by slot gives way to a single entry under
        // slot 0. `pvp_enemy_party` is there in such a battle: without it `BattleSetup::Build`
        // would have found no defenders and refused.
        report.enemy_list = {{.slot_no = 0, .hp = battle.pvpEnemyParty.TotalHp()}};
        AddScores(report, stage.pvp_enemy_party->user_id, stage.pvp_enemy_party->party_no, battle.pvpEnemyParty,
                  battle.units.GetEnemyParty());
    }
    return report;
}

// Needs a result, as `End` does, and must come before `BattleRun::Start` clears it. Scores and
// gauges are not sent.
api::BattleContinueRequest::RequestParam BattleReport::Continue(const BattleContainer& battle) {
    const BattleResult& result = battle.run.Result().value();
    return {
        .stage_id = battle.stage->stage_id,
        .party_no = battle.stage->player_party.party_no,
        .enemy_list = EnemyHps(result),
        .invincible_time = Milliseconds(result.invincibleTime),
    };
}

} // namespace orvane
