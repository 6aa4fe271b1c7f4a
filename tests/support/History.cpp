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
    SortieParty party{.party_no = 1, .guardian_list = {{1, userId, 1, 1}}, .hp_total = 2000, .hp_max_total = 8000};
    record.map.guardian_list.push_back({.user_guardian_id = 1, .user_id = userId, .guardian_id = 1, .level = 5});
    for (int index = 0; index < 6; ++index) {
        UserCharacter& hero = record.map.character_list.emplace_back();
        hero.user_id = userId;
        hero.user_character_id = index + 1;
        hero.character_id = 1011 + 10 * index;
        hero.level = 12;
        (index < 3 ? party.main_character_list : party.support_character_list)
            .push_back({index % 3 + 1, userId, hero.user_character_id, hero.character_id});
        if (index < 4) record.mvp_attack_character_list.push_back({0, 0, 12000 - 2500 * index, userId, index + 1});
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
    PvpRecordMap record{BATTLE_RESULT::WIN, {other, "<b>となりの人"}, sample::LayOutMap(SampleTables(), 5001), 42};
    AddSide(record, own);
    AddSide(record, other);

    const PvpRecordParty attackers{own, 1, 2000, 8000};
    const EnemyParty monsters{.enemy_group_id = 1, .hp_max_total = 900, .enemy_list = {{1, 1, 4}, {2, 2, 5}}};
    record.pvp_record_stage_list = {{2, 1, {{1, BATTLE_RESULT::WIN, attackers}}, {}, monsters},
                                    {6, bossBattles, {}, {other, 1, 0, 8000}}};
    for (int round = 1; round <= bossBattles; ++round)
        record.pvp_record_stage_list.back().pvp_record_battle_list.push_back(
            {round,
             round == bossBattles ? BATTLE_RESULT::WIN : BATTLE_RESULT::LOSE,
             attackers,
             {8000 * (bossBattles - round) / bossBattles, 8000}});
    return record;
}

} // namespace orvane::test
