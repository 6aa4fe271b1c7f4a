/*
 * Keeps the data around a map run in one `Store`, reached through `HandOver`: the request, the
 * map, the current battle and the results. `SetMapData` opens a run and drops what the last one
 * left, `SetBattleResult` writes the outcome of a battle into the stored map, and `Initialize`
 * ends the run. Getters for the map go through `CurrentMap`, which yields an empty map when none
 * is stored, so they need no null check of their own. `MapPartyData` works on the same map, so
 * changes made there show here too.
 */
#include "game/data/quest/MapShareData.h"

#include "game/data/app/HandOver.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapPartyData.h"
#include "game/server/records/AccountRecords.h"

namespace orvane {
namespace {

using namespace api;
using CommonConstant::GRADE_PVP;

// What ends with a run.
struct Run {
    Shared<MapStartRequest::RequestParam> questMapParam;
    Shared<NowLoading> nowLoading;
    Shared<Map> map;
    std::vector<StageBuff> rewardItems;
    // 0 means that no stage is chosen.
    int targetStageId = 0;
    int selectPartyNo = 0;
    MapAutoType autoMode = MapAutoType::Manual;
    GRADE_PVP grade = GRADE_PVP::ROOKIE;
};

struct Results {
    Shared<QuestResult> quest;
    Shared<PvpResult> pvp;
    Shared<ChangeCoin> coin;
    Shared<ChangeCurrency> quartz;
};

// `Run` and `Results` are separate structs so that one assignment resets each as a whole. What
// stands beside them outlasts `Initialize`: the resume info, the missions and the battle stage
// have clearing methods of their own.
struct Store {
    Shared<AppResume> resumeInfo;
    Run run;
    std::vector<UserQuestMission> missions;
    Shared<BattleStage> battleStage;
    Results results;
    Map noMap; // Stands in, empty, while none is stored.
};

Store& Stored() {
    return HandOver<Store>();
}

} // namespace

// Before a run

Shared<AppResume> MapShareData::ResumeInfo() {
    return Stored().resumeInfo;
}

void MapShareData::SetResumeInfo(Shared<AppResume> tokens) {
    Stored().resumeInfo = std::move(tokens);
}

// One token is enough, be it for a map or a battle. Resume info with two empty tokens counts as
// nothing to resume.
bool MapShareData::IsResume() {
    const Shared<AppResume> tokens = ResumeInfo();
    return tokens && (!tokens->map_token.empty() || !tokens->battle_token.empty());
}

void MapShareData::ResumeClear() {
    SetResumeInfo(nullptr);
}

// Makes a new object each time, so parameters fetched earlier do not change in their holder's
// hands.
void MapShareData::SetQuestMapParam(int mapId, std::int64_t userQuestId, std::int64_t helperCharacterId) {
    Stored().run.questMapParam = MakeShared<MapStartRequest::RequestParam>(MapStartRequest::RequestParam{
        .map_id = mapId, .helper_character_id = helperCharacterId, .user_quest_id = userQuestId});
}

Shared<MapStartRequest::RequestParam> MapShareData::GetQuestMapParam() {
    return Stored().run.questMapParam;
}

void MapShareData::ClearQuestMapParam() {
    Stored().run.questMapParam = nullptr;
}

// The run

void MapShareData::Initialize() {
    // This also puts the automatic mode back to manual and the grade back to `ROOKIE`. The results
    // are not touched and can still be read afterwards.
    Stored().run = {};
}

void MapShareData::SetMapData(Shared<Map> map) {
    // Sorts the given map itself, so its other holders see the new order too. `map` must not be
    // null.
    std::ranges::sort(map->stage_list, {}, &Stage::stage_id);
    // Replaces the whole `Run`, so request parameters, loading record, grade and automatic mode
    // set before this call are gone. Whoever needs them for the new run has to set them
    // afterwards. `map` is copied, not moved, because the lines below still read it.
    Stored().run = {.map = map};
    Stored().results = {};
    ClearBattleStage();
    MapPartyData::SetCharacters(map->character_list);
    if (map->map_type == CommonConstant::MAP_TYPE::PVP) MapPartyData::SetPvPGuardians(map->guardian_list);
}

Shared<Map> MapShareData::MapData() {
    return Stored().run.map;
}

void MapShareData::SetNowLoading(Shared<NowLoading> record) {
    Stored().run.nowLoading = std::move(record);
}

int MapShareData::GetNowLoading() {
    const Shared<NowLoading>& record = Stored().run.nowLoading;
    return record ? record->synopsis_id : 0;
}

void MapShareData::SetGradePvp(GRADE_PVP grade) {
    Stored().run.grade = grade;
}

GRADE_PVP MapShareData::GetGradePvp() {
    return Stored().run.grade;
}

void MapShareData::SetUserQuestMissionList(std::vector<UserQuestMission> missions) {
    Stored().missions = std::move(missions);
}

const std::vector<UserQuestMission>& MapShareData::GetUserQuestMissionList() {
    return Stored().missions;
}

void MapShareData::ClearUserQuestMission() {
    Stored().missions.clear();
}

MapAutoType MapShareData::QuestMapAutoMode() {
    return Stored().run.autoMode;
}

void MapShareData::SetQuestMapAutoMode(MapAutoType mode) {
    Stored().run.autoMode = mode;
}

// The map

Map& MapShareData::CurrentMap() {
    // The reference outlives the temporary `Shared` because `Stored().run` holds the map too. It
    // should not be kept beyond `Initialize` or the next `SetMapData`.
    return MapData() ? *MapData() : Stored().noMap;
}

int MapShareData::MapId() {
    return CurrentMap().map_id;
}

bool MapShareData::IsQuestMap() {
    return CurrentMap().map_type == CommonConstant::MAP_TYPE::QUEST;
}

// A map without `pvp_detail` counts as not lower.
bool MapShareData::IsPvpLowerGrade() {
    return CurrentMap().pvp_detail && CurrentMap().pvp_detail->is_lower_grade;
}

int MapShareData::GetSortieMaxCount() {
    return CurrentMap().sortie_party_max;
}

int MapShareData::GetMapBgmId() {
    return CurrentMap().bgm_id;
}

const Town& MapShareData::GetTownInfo() {
    return CurrentMap().town;
}

const std::vector<MapVignette>& MapShareData::GetVignetteList() {
    return CurrentMap().vignette_list;
}

const std::vector<Stage>& MapShareData::GetStageList() {
    return CurrentMap().stage_list;
}

// Null for an unknown id. Otherwise the stage is part of the stored map, and `SetBattleResult`
// changes it through this.
Shared<Stage> MapShareData::GetStage(int stageId) {
    return FindInMap(CurrentMap().stage_list, [&](const Stage& stage) { return stage.stage_id == stageId; });
}

const std::vector<StageRoute>& MapShareData::GetStageRouteList() {
    return CurrentMap().stage_route_list;
}

const std::vector<StageBuff>& MapShareData::GetBuffItemList() {
    return CurrentMap().buff_item_list;
}

const std::vector<TreasureBox>& MapShareData::GetTreasureBoxList() {
    return CurrentMap().treasure_box_list;
}

// Empty for a beaten party, for one without a leader id and for a leader without master data, so
// callers have to expect an empty key.
std::string MapShareData::GetEnemyLeaderResourceKey(const EnemyParty& party) {
    if (party.hp_total <= 0 || party.leader_enemy.enemy_id <= 0) return {};
    const auto master = MasterContainer::GetEnemyMaster(party.leader_enemy.enemy_id);
    return master ? master->resource_path : std::string();
}

// Follows the same rules as for enemies, but the party itself may be null as well.
std::string MapShareData::GetPvPLeaderResourceKey(const Shared<PlayerEnemyParty>& party) {
    if (!party || party->hp_total <= 0 || party->leader_player_enemy.character_id <= 0) return {};
    const auto master = MasterContainer::GetCharacterMaster(party->leader_player_enemy.character_id);
    return master ? master->resource_path : std::string();
}

// A battle

void MapShareData::SetSelectMap(int stageId, int partyNo) {
    SetTargetStageId(stageId);
    Stored().run.selectPartyNo = partyNo;
}

int MapShareData::TargetStageId() {
    return Stored().run.targetStageId;
}

void MapShareData::SetTargetStageId(int stageId) {
    Stored().run.targetStageId = stageId;
}

// 0 stands for no target, so it is never looked up as a stage id.
Shared<Stage> MapShareData::GetTargetStageInfo() {
    return TargetStageId() != 0 ? GetStage(TargetStageId()) : nullptr;
}

int MapShareData::GetSelectPartyNo() {
    return Stored().run.selectPartyNo;
}

void MapShareData::SetBattleStage(Shared<BattleStage> stage) {
    Stored().battleStage = std::move(stage);
}

Shared<BattleStage> MapShareData::GetBattleStage() {
    return Stored().battleStage;
}

void MapShareData::ClearBattleStage() {
    SetBattleStage(nullptr);
}

void MapShareData::SetBattleResult(const BattleResult& result) {
    const Shared<MapPlayer> player = MapPartyData::GetMyPlayer();
    // While no map is stored, `CurrentMap()` is the shared `noMap`, whose player list is empty.
    // Leaving here keeps the assignments below from filling it.
    if (!player) return;
    const BattleStage& fought = result.battle_stage;
    const bool isWon = result.battle_result == CommonConstant::BATTLE_RESULT::WIN;

    player->invincible_time = fought.invincible_time;
    player->guardian_gauge = fought.guardian_gauge;
    player->gear_gauge = fought.gear_gauge;
    if (const Shared<SortieParty> party = MapPartyData::GetUserParty(player->user_id, result.sortie_party.party_no)) {
        party->hp_total = result.sortie_party.hp_total;
        // Only a win moves the party. The server never hears of its moves over cleared ground, so where it came from
        // is known here alone.
        if (isWon) party->current_stage_id = result.sortie_party.current_stage_id;
    }
    if (const Shared<Stage> stage = GetStage(fought.stage_id)) {
        // The enemies are taken over after a loss too, so the stage shows them as the battle left
        // them.
        stage->clear_flag = isWon;
        stage->enemy_party = fought.enemy_party;
        stage->pvp_enemy_party = fought.pvp_enemy_party;
    }
    // Both lists are replaced, not added to, so the battle stage has to carry them in full.
    // `rewardItems` is separate and holds what this one battle gave.
    CurrentMap().buff_item_list = fought.buff_item_list;
    CurrentMap().treasure_box_list = fought.treasure_box_list;
    Stored().run.rewardItems = result.get_reward_buff_item_list;

    // A win keeps the automatic mode and the target stage. A loss hands the choice back to the
    // player, and `GetTargetStageInfo` gives null until a new stage is set; the selected party
    // number stays.
    if (isWon) return;
    SetQuestMapAutoMode(MapAutoType::Manual);
    SetTargetStageId(0);
}

const std::vector<StageBuff>& MapShareData::GetRewardItemList() {
    return Stored().run.rewardItems;
}

void MapShareData::ClearRewardItemList() {
    Stored().run.rewardItems.clear();
}

// For the result screens

void MapShareData::SetQuestResult(Shared<QuestResult> result) {
    // Results last until they are replaced or the next `SetMapData` drops them, so they have to be
    // set after that call and read before the next one.
    Stored().results.quest = std::move(result);
}

Shared<QuestResult> MapShareData::GetQuestResult() {
    return Stored().results.quest;
}

void MapShareData::SetPvPResult(Shared<PvpResult> result) {
    Stored().results.pvp = std::move(result);
}

Shared<PvpResult> MapShareData::GetPvPResult() {
    return Stored().results.pvp;
}

void MapShareData::SetCoin(Shared<ChangeCoin> change) {
    Stored().results.coin = std::move(change);
}

// Null until a change has been set, and again after the next `SetMapData`. The same goes for
// `GetQuartz`.
Shared<ChangeCoin> MapShareData::GetCoin() {
    return Stored().results.coin;
}

void MapShareData::SetQuartz(Shared<ChangeCurrency> change) {
    Stored().results.quartz = std::move(change);
}

Shared<ChangeCurrency> MapShareData::GetQuartz() {
    return Stored().results.quartz;
}

} // namespace orvane
