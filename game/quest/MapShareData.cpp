/*
 * Keeps the state of a map run in one shared record, so that a later scene can read what an
 * earlier one stored. SetMapData begins a run by replacing the whole record, so the selection, the
 * battle stage and the loading record have to be set after it. The resume tokens outlive that step
 * and go when ResumeClear drops them.
 */
#include "game/quest/MapShareData.h"

#include "engine/base/Services.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/records/BattleRecords.h"
#include "game/server/records/CommonRecords.h"
#include "game/server/records/MapRecords.h"

#include <algorithm>

namespace orvane {

namespace {

struct MapRun {
    Shared<api::AppResume> resumeInfo;
    Shared<api::NowLoading> nowLoading;
    Shared<api::Map> map;
    Shared<api::BattleStage> battleStage;
    int targetStageId = 0;
    int selectPartyNo = 0;
};

} // namespace

Shared<api::AppResume> MapShareData::ResumeInfo() {
    return Service<MapRun>().resumeInfo;
}

void MapShareData::SetResumeInfo(Shared<api::AppResume> tokens) {
    Service<MapRun>().resumeInfo = std::move(tokens);
}

bool MapShareData::IsResume() {
    const Shared<api::AppResume> tokens = ResumeInfo();
    // One token is enough, so a run with a map token and no battle token still counts.
    return tokens && (!tokens->map_token.empty() || !tokens->battle_token.empty());
}

void MapShareData::ResumeClear() {
    SetResumeInfo(nullptr);
}

void MapShareData::SetMapData(Shared<api::Map> map) {
    // Sorts the caller's own object, so the pointer must not be null and other holders see the new
    // order.
    std::ranges::sort(map->stage_list, {}, &api::Stage::stage_id);
    // Fields not named here fall back to null or 0, which keeps an earlier map's selection out of
    // this run. The tokens are read before the assignment overwrites them.
    Service<MapRun>() = {.resumeInfo = ResumeInfo(), .map = std::move(map)};
}

Shared<api::Map> MapShareData::MapData() {
    return Service<MapRun>().map;
}

void MapShareData::SetSelectMap(int stageId, int partyNo) {
    Service<MapRun>().targetStageId = stageId;
    Service<MapRun>().selectPartyNo = partyNo;
}

int MapShareData::TargetStageId() {
    return Service<MapRun>().targetStageId;
}

int MapShareData::GetSelectPartyNo() {
    return Service<MapRun>().selectPartyNo;
}

void MapShareData::SetBattleStage(Shared<api::BattleStage> stage) {
    Service<MapRun>().battleStage = std::move(stage);
}

Shared<api::BattleStage> MapShareData::GetBattleStage() {
    return Service<MapRun>().battleStage;
}

void MapShareData::SetNowLoading(Shared<api::NowLoading> record) {
    Service<MapRun>().nowLoading = std::move(record);
}

int MapShareData::GetNowLoading() {
    const Shared<api::NowLoading>& record = Service<MapRun>().nowLoading;
    return record ? record->synopsis_id : 0;
}

} // namespace orvane
