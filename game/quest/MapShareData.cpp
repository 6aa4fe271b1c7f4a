#include "game/quest/MapShareData.h"

#include "engine/base/Services.h"
#include "game/server/records/AccountRecords.h"
#include "game/server/records/CommonRecords.h"

namespace orvane {

namespace {

struct MapRun {
    Shared<api::AppResume> resumeInfo;
    Shared<api::NowLoading> nowLoading;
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
    return tokens && (!tokens->map_token.empty() || !tokens->battle_token.empty());
}

void MapShareData::ResumeClear() {
    SetResumeInfo(nullptr);
}

void MapShareData::SetNowLoading(Shared<api::NowLoading> record) {
    Service<MapRun>().nowLoading = std::move(record);
}

int MapShareData::GetNowLoading() {
    const Shared<api::NowLoading>& record = Service<MapRun>().nowLoading;
    return record ? record->synopsis_id : 0;
}

} // namespace orvane
