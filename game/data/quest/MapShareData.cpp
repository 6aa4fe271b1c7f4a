#include "game/data/quest/MapShareData.h"

#include "game/data/app/HandOver.h"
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
    return HandOver<MapRun>().resumeInfo;
}

void MapShareData::SetResumeInfo(Shared<api::AppResume> tokens) {
    HandOver<MapRun>().resumeInfo = std::move(tokens);
}

bool MapShareData::IsResume() {
    const Shared<api::AppResume> tokens = ResumeInfo();
    return tokens && (!tokens->map_token.empty() || !tokens->battle_token.empty());
}

void MapShareData::ResumeClear() {
    SetResumeInfo(nullptr);
}

void MapShareData::SetMapData(Shared<api::Map> map) {
    std::ranges::sort(map->stage_list, {}, &api::Stage::stage_id);
    HandOver<MapRun>() = {.resumeInfo = ResumeInfo(), .map = std::move(map)};
}

Shared<api::Map> MapShareData::MapData() {
    return HandOver<MapRun>().map;
}

void MapShareData::SetSelectMap(int stageId, int partyNo) {
    HandOver<MapRun>().targetStageId = stageId;
    HandOver<MapRun>().selectPartyNo = partyNo;
}

int MapShareData::TargetStageId() {
    return HandOver<MapRun>().targetStageId;
}

int MapShareData::GetSelectPartyNo() {
    return HandOver<MapRun>().selectPartyNo;
}

void MapShareData::SetBattleStage(Shared<api::BattleStage> stage) {
    HandOver<MapRun>().battleStage = std::move(stage);
}

Shared<api::BattleStage> MapShareData::GetBattleStage() {
    return HandOver<MapRun>().battleStage;
}

void MapShareData::SetNowLoading(Shared<api::NowLoading> record) {
    HandOver<MapRun>().nowLoading = std::move(record);
}

int MapShareData::GetNowLoading() {
    const Shared<api::NowLoading>& record = HandOver<MapRun>().nowLoading;
    return record ? record->synopsis_id : 0;
}

} // namespace orvane
