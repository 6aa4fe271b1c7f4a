#pragma once

#include "engine/base/Shared.h"

namespace orvane {

namespace api {
struct AppResume;
struct BattleStage;
struct Map;
struct NowLoading;
} // namespace api

// Carries a run over a map from scene to scene.
class MapShareData {
public:
    // The tokens of a map or battle that was interrupted, as the login gave them.
    static Shared<api::AppResume> ResumeInfo();
    static void SetResumeInfo(Shared<api::AppResume> tokens);
    static bool IsResume();
    static void ResumeClear();

    // Begins a run: all that was stored of the last one is dropped, so this comes before the other setters. The map's
    // stages are put in the order of their ids.
    static void SetMapData(Shared<api::Map> map);
    static Shared<api::Map> MapData();

    // The stage that is fought for, and by which party; 0 while there is none.
    static void SetSelectMap(int stageId, int partyNo);
    static int TargetStageId();
    static int GetSelectPartyNo();
    static void SetBattleStage(Shared<api::BattleStage> stage);
    static Shared<api::BattleStage> GetBattleStage();

    // What the loading cover is to show on the way to the map.
    static void SetNowLoading(Shared<api::NowLoading> record);
    // The number of its synopsis; 0 without a record.
    static int GetNowLoading();
};

} // namespace orvane
