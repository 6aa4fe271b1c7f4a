#include "tests/support/History.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/requests/PvpRequests.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/maps/MapLayout.h"
#include "tests/support/Call.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Veteran.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::BATTLE_RESULT;

void ArriveAt(const Condition& place) {
    RunUntil(place);
    RunUntil(PlayerMayAct());
}

// A full party, whose members score more the earlier they stand.
void AddSide(PvpRecordMap& record, std::int64_t userId) {
    SortieParty party{.party_no = 1,
                      .guardian_list = {{.slot_no = 1, .user_id = userId, .user_guardian_id = 1, .guardian_id = 1}},
                      .hp_total = 2000,
                      .hp_max_total = 8000};
    record.map.guardian_list.push_back({.user_guardian_id = 1, .user_id = userId, .guardian_id = 1, .level = 5});
    for (int index = 0; index < 6; ++index) {
        UserCharacter& hero = record.map.character_list.emplace_back();
        hero.user_id = userId;
        hero.user_character_id = index + 1;
        hero.character_id = 1011 + 10 * index;
        hero.level = 12;
        (index < 3 ? party.main_character_list : party.support_character_list)
            .push_back({.slot_no = index % 3 + 1,
                        .user_id = userId,
                        .user_character_id = hero.user_character_id,
                        .character_id = hero.character_id});
        if (index < 4)
            record.mvp_attack_character_list.push_back(
                {.mvp_score = 12000 - 2500 * index, .user_id = userId, .user_character_id = index + 1});
    }
    record.map.player_list.push_back({.user_id = userId, .party_list = {party}});
    record.mvp_party_list.push_back({.mvp_score = 33000, .user_id = userId, .party_no = 1, .damage = 33000});
}

} // namespace

void OpenRecord(HistoryTab tab) {
    ArriveAt(Scene("PvpLogScene"));
    if (tab == HistoryTab::Defences) Tap("DefenseTab");
    Tap("LogMapButton");
    ArriveAt(Scene("PvpLogMapScene"));
}

void OpenBattleLog(int stageId) {
    RunUntil(PlayerMayAct());
    ReachAndTapStage(stageId);
    ArriveAt(Shown("BattleCountText"));
}

void OpenPartyLog() {
    Tap("PartyInfoButton");
    ArriveAt(Shown("MapPowerText"));
}

void OpenMvpLists() {
    Tap("ContributionButton");
    ArriveAt(Scene("PvpLogMvpScene"));
}

// The server counts an absence from one look at the arena to the next.
void SufferAttacks(Journey& journey) {
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) {
        PvpSave plan = sample::BaseMap::Of(SampleTables(), 5001).BlankPlan(SampleTables());
        plan.stage_list.back().party_no = 1;
        player.Area<sample::DefencePlan>().saved = plan;
    });
    for (const int hours : {0, 12}) {
        journey.Server().AdvanceTime(hours * 60 * 60);
        Call(PvpTopRequest{});
    }
}

PvpRecordMap MadeUpRecord(int bossBattles) {
    const std::int64_t own = GlobalMemoryData::Player().userId;
    const std::int64_t other = own + 1;
    PvpRecordMap record{.battle_result = BATTLE_RESULT::WIN,
                        .opponent_user = {other, "<b>となりの人"},
                        .map = sample::LayOutMap(SampleTables(), 5001),
                        .map_total_power = 42};
    AddSide(record, own);
    AddSide(record, other);

    const PvpRecordParty attackers{.user_id = own, .party_no = 1, .hp_total = 2000, .hp_max_total = 8000};
    const EnemyParty monsters{
        .enemy_group_id = 1,
        .hp_max_total = 900,
        .enemy_list = {{.slot_no = 1, .enemy_id = 1, .level = 4}, {.slot_no = 2, .enemy_id = 2, .level = 5}}};
    record.pvp_record_stage_list = {{.stage_id = 2,
                                     .battle_count = 1,
                                     .pvp_record_battle_list = {{.battle_round = 1,
                                                                 .battle_result = BATTLE_RESULT::WIN,
                                                                 .offense_player_party = attackers}},
                                     .defense_enemy_party = monsters},
                                    {.stage_id = 6,
                                     .battle_count = bossBattles,
                                     .defense_player_party = {.user_id = other, .party_no = 1, .hp_max_total = 8000}}};
    for (int round = 1; round <= bossBattles; ++round)
        record.pvp_record_stage_list.back().pvp_record_battle_list.push_back(
            {.battle_round = round,
             .battle_result = round == bossBattles ? BATTLE_RESULT::WIN : BATTLE_RESULT::LOSE,
             .offense_player_party = attackers,
             .defense_party_hp = {8000 * (bossBattles - round) / bossBattles, 8000}});
    return record;
}

} // namespace orvane::test
