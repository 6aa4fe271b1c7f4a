#pragma once

#include "engine/base/Shared.h"
#include "game/server/CommonConstant.h"
#include "game/server/requests/MapRequests.h"

#include <algorithm>

namespace orvane {

// Who chooses the next stage on a map: the player, or the game, either straight towards the boss or through every
// stage.
enum class MapAutoType { Manual, AutoShortest, AutoComplete };

namespace api {
struct AppResume;
}

// Carries a run over a quest's or an opponent's map from scene to scene: from the choice of the helper to the map, to
// each battle and back, and to the result. Between battles it holds the client's only copy of the map, and results are
// written into that copy.
//
// A `Shared` stage is a part of the stored map: changing it changes the map. What is not there is absent, 0 or empty,
// also while no map is stored. Lists are valid until the next result or run. A logout drops everything. `MapPartyData`
// has those who take part.
class MapShareData {
public:
    // ---- Before a run

    // The tokens of a map or battle that was interrupted, as the login gave them.
    static Shared<api::AppResume> ResumeInfo();
    static void SetResumeInfo(Shared<api::AppResume> tokens);
    static bool IsResume();
    static void ResumeClear();

    // What the next "map/start" is to ask for.
    static void SetQuestMapParam(int mapId, std::int64_t userQuestId, std::int64_t helperCharacterId);
    static Shared<api::MapStartRequest::RequestParam> GetQuestMapParam();
    static void ClearQuestMapParam();

    // ---- The run

    // Begins a run, so it comes before `SetNowLoading` and `SetGradePvp`. No result, balance or battle of the last run
    // stays. The map's stages are put in the order of their ids.
    static void SetMapData(Shared<api::Map> map);
    static Shared<api::Map> MapData();

    // What the loading cover is to show on the way to the map, and the number of its synopsis.
    static void SetNowLoading(Shared<api::NowLoading> record);
    static int GetNowLoading();
    // The grade of the player who is attacked.
    static void SetGradePvp(CommonConstant::GRADE_PVP grade);
    static CommonConstant::GRADE_PVP GetGradePvp();
    static void SetUserQuestMissionList(std::vector<api::UserQuestMission> missions);
    static const std::vector<api::UserQuestMission>& GetUserQuestMissionList();
    static void ClearUserQuestMission();
    static MapAutoType QuestMapAutoMode();
    static void SetQuestMapAutoMode(MapAutoType mode);

    // ---- The map

    // The stored one; an empty one while there is none.
    static api::Map& CurrentMap();
    // The first record of a list in it that passes the test. It keeps that map alive.
    template <class Record> static Shared<Record> FindInMap(std::vector<Record>& records, const auto& test) {
        const auto found = std::ranges::find_if(records, test);
        if (found == records.end()) return nullptr;
        return std::shared_ptr<Record>(std::make_shared<Shared<api::Map>>(MapData()), &*found);
    }

    static int MapId();
    static bool IsQuestMap();
    // Whether the attacked player's grade is below the attacker's.
    static bool IsPvpLowerGrade();
    static int GetSortieMaxCount();
    static int GetMapBgmId();
    static const api::Town& GetTownInfo();
    static const std::vector<api::MapVignette>& GetVignetteList();
    static const std::vector<api::Stage>& GetStageList();
    static Shared<api::Stage> GetStage(int stageId);
    static const std::vector<api::StageRoute>& GetStageRouteList();
    static const std::vector<api::StageBuff>& GetBuffItemList();
    static const std::vector<api::TreasureBox>& GetTreasureBoxList();

    // The archive of the figure that stands for an enemy party; empty for a beaten one.
    static std::string GetEnemyLeaderResourceKey(const api::EnemyParty& party);
    static std::string GetPvPLeaderResourceKey(const Shared<api::PlayerEnemyParty>& party);

    // ---- A battle

    // The stage that is moved to or fought for, and by which party; 0 while there is none.
    static void SetSelectMap(int stageId, int partyNo);
    static int TargetStageId();
    static void SetTargetStageId(int stageId);

    static void SetBattleStage(Shared<api::BattleStage> stage);
    static Shared<api::BattleStage> GetBattleStage();
    static void ClearBattleStage();

    // Writes the outcome into the map. Anything but a win also ends the automatic mode and drops the target.
    static void SetBattleResult(const api::BattleResult& result);
    // The items that the last battle brought.
    static const std::vector<api::StageBuff>& GetRewardItemList();

    // ---- For the result screens

    static void SetQuestResult(Shared<api::QuestResult> result);
    static Shared<api::QuestResult> GetQuestResult();
    static void SetPvPResult(Shared<api::PvpResult> result);
    static Shared<api::PvpResult> GetPvPResult();
    static void SetCoin(Shared<api::ChangeCoin> change);
    static Shared<api::ChangeCoin> GetCoin();
    static void SetQuartz(Shared<api::ChangeCurrency> change);
    static Shared<api::ChangeCurrency> GetQuartz();

    // ---- No caller yet

    static Shared<api::Stage> GetTargetStageInfo();
    static int GetSelectPartyNo();
    static void ClearRewardItemList();
    // Ends the run. The resume tokens, the missions, the battle stage, the results and the models stay.
    static void Initialize();
};

} // namespace orvane
