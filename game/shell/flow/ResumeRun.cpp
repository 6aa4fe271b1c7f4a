/*
 * Restores an interrupted run in two steps: first all answers are fetched, then they are stored.
 * The map is always asked for, the battle only if its token is there. Nothing is written between
 * the two requests, so a refusal of either leaves the shared data as it was.
 */
#include "game/shell/flow/ResumeRun.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/Send.h"
#include "game/server/requests/BattleRequests.h"

namespace orvane {

namespace {

void StoreMap(const api::MapResumeRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetHeaderUi(answer.header_ui);
    MapShareData::SetMapData(MakeShared<api::Map>(answer.map));
    MapShareData::SetNowLoading(MakeShared<api::NowLoading>(answer.now_loading));
    if (const auto& attacked = answer.map.pvp_detail) // Or a legend's defenders would lose their music.
        MapShareData::SetGradePvp(static_cast<CommonConstant::GRADE_PVP>(attacked->grade));
}

void StoreBattle(const api::BattleStage& stage) {
    MapShareData::SetSelectMap(stage.stage_id, stage.player_party.party_no);
    MapShareData::SetBattleStage(MakeShared<api::BattleStage>(stage));
}

} // namespace

Task<bool> ResumeRun(api::AppResume tokens) {
    // With `handlesRefusals` a refusal comes back here as an empty answer, and no dialog appears.
    const auto map = co_await Send(api::MapResumeRequest{{tokens.map_token}}, {.handlesRefusals = true});
    if (!map) co_return false;
    // The run was interrupted on the map, outside a battle, so the map alone completes it.
    if (tokens.battle_token.empty()) {
        StoreMap(*map);
        co_return true;
    }

    const auto battle = co_await Send(api::BattleResumeRequest{{tokens.battle_token}}, {.handlesRefusals = true});
    if (!battle) co_return false;
    // Stored only now: a map kept before the battle was refused would leave half a run behind.
    StoreMap(*map);
    StoreBattle(battle->battle_stage);
    co_return true;
}

} // namespace orvane
