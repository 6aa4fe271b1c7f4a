#include "game/data/quest/MapShareData.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/app/HandOver.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/records/AccountRecords.h"

#include <algorithm>
#include <map>

namespace orvane {

namespace {

using namespace api;
using CommonConstant::GRADE_PVP;

template <class Model> using ModelsByOwnerAndId = std::map<std::pair<std::int64_t, std::int64_t>, Shared<Model>>;

// What ends with a run.
struct Run {
    Shared<MapStartRequest::RequestParam> questMapParam;
    Shared<NowLoading> nowLoading;
    Shared<Map> map;
    std::vector<StageBuff> rewardItems;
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

struct Store {
    Shared<AppResume> resumeInfo;
    Run run;
    std::vector<UserQuestMission> missions;
    Shared<BattleStage> battleStage;
    Results results;
    ModelsByOwnerAndId<CharacterData> characters;
    ModelsByOwnerAndId<GuardianData> guardians;
    Map noMap; // Stands in, empty, while none is stored.
};

Store& Stored() {
    return HandOver<Store>();
}

Map& CurrentMap() {
    return Stored().run.map ? *Stored().run.map : Stored().noMap;
}

// The first of a list in the stored map that passes the test. It keeps that map alive.
template <class Record> Shared<Record> FindInMap(std::vector<Record>& records, const auto& test) {
    const auto found = std::ranges::find_if(records, test);
    if (found == records.end()) return nullptr;
    return std::shared_ptr<Record>(std::make_shared<Shared<Map>>(Stored().run.map), &*found);
}

template <class Record> Shared<const Record> CopyOfFirst(const std::vector<Record>& records, const auto& test) {
    const auto found = std::ranges::find_if(records, test);
    return found == records.end() ? nullptr : MakeShared<const Record>(*found);
}

template <class Model>
Shared<Model> FindModel(const ModelsByOwnerAndId<Model>& models, std::int64_t owner, std::int64_t id) {
    const auto found = models.find({owner, id});
    return found == models.end() ? nullptr : found->second;
}

Shared<MapPlayer> FindPlayer(std::int64_t userId) {
    return FindInMap(CurrentMap().player_list, [&](const MapPlayer& player) { return player.user_id == userId; });
}

std::int64_t OwnId() {
    return GlobalMemoryData::Player().userId;
}

int CountOwnParties(const auto& test) {
    return static_cast<int>(std::ranges::count_if(MapShareData::GetUserPartyList(OwnId()), test));
}

} // namespace

// Before a run

Shared<AppResume> MapShareData::ResumeInfo() {
    return Stored().resumeInfo;
}

void MapShareData::SetResumeInfo(Shared<AppResume> tokens) {
    Stored().resumeInfo = std::move(tokens);
}

bool MapShareData::IsResume() {
    const Shared<AppResume> tokens = ResumeInfo();
    return tokens && (!tokens->map_token.empty() || !tokens->battle_token.empty());
}

void MapShareData::ResumeClear() {
    SetResumeInfo(nullptr);
}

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
    Stored().run = {};
}

void MapShareData::SetMapData(Shared<Map> map) {
    std::ranges::sort(map->stage_list, {}, &Stage::stage_id);
    Stored().run = {.map = map};
    Stored().results = {};
    ClearBattleStage();
    SetCharacters(map->character_list);
    if (map->map_type == CommonConstant::MAP_TYPE::PVP) SetPvPGuardians(map->guardian_list);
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

int MapShareData::MapId() {
    return CurrentMap().map_id;
}

bool MapShareData::IsQuestMap() {
    return CurrentMap().map_type == CommonConstant::MAP_TYPE::QUEST;
}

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

std::string MapShareData::GetEnemyLeaderResourceKey(const EnemyParty& party) {
    if (party.hp_total <= 0 || party.leader_enemy.enemy_id <= 0) return {};
    const auto master = MasterContainer::GetEnemyMaster(party.leader_enemy.enemy_id);
    return master ? master->resource_path : std::string();
}

std::string MapShareData::GetPvPLeaderResourceKey(const Shared<PlayerEnemyParty>& party) {
    if (!party || party->hp_total <= 0 || party->leader_player_enemy.character_id <= 0) return {};
    const auto master = MasterContainer::GetCharacterMaster(party->leader_player_enemy.character_id);
    return master ? master->resource_path : std::string();
}

// Who takes part

const std::vector<UserCharacter>& MapShareData::GetCharacterList() {
    return CurrentMap().character_list;
}

const std::vector<UserGuardian>& MapShareData::GetGuardianList() {
    return CurrentMap().guardian_list;
}

Shared<UserCharacter> MapShareData::GetUserCharacter(UserId userId, std::int64_t userCharacterId) {
    return FindInMap(CurrentMap().character_list, [&](const UserCharacter& character) {
        return character.user_id == userId && character.user_character_id == userCharacterId;
    });
}

Shared<UserGuardian> MapShareData::GetUserGuardian(UserId userId, std::int64_t userGuardianId) {
    return FindInMap(CurrentMap().guardian_list, [&](const UserGuardian& guardian) {
        return guardian.user_id == userId && guardian.user_guardian_id == userGuardianId;
    });
}

Shared<HelperUserCharacter> MapShareData::GetQuestHelper() {
    const Shared<MapPlayer> player = GetMyPlayer();
    if (!player || player->helper_list.empty()) return nullptr;
    const PartyHelper& lent = player->helper_list.front();
    return FindInMap(CurrentMap().helper_list, [&](const HelperUserCharacter& helper) {
        return helper.user_id == lent.user_id && helper.user_character_id == lent.user_character_id;
    });
}

void MapShareData::SetCharacters(std::span<const UserCharacter> records) {
    Stored().characters.clear();
    for (const UserCharacter& record : records)
        if (MasterContainer::GetCharacterMaster(record.character_id))
            Stored().characters.try_emplace({record.user_id, record.user_character_id},
                                            MakeShared<CharacterData>(record));
}

void MapShareData::SetPvPGuardians(std::span<const UserGuardian> records) {
    Stored().guardians.clear();
    for (const UserGuardian& record : records)
        Stored().guardians.try_emplace({record.user_id, record.user_guardian_id}, MakeShared<GuardianData>(record));
}

Shared<CharacterData> MapShareData::GetCharacterData(UserId userId, std::int64_t userCharacterId) {
    return FindModel(Stored().characters, userId, userCharacterId);
}

Shared<GuardianData> MapShareData::GetPvPGuardianData(UserId userId, std::int64_t userGuardianId) {
    return FindModel(Stored().guardians, userId, userGuardianId);
}

// Parties

const std::vector<MapPlayer>& MapShareData::GetPlayerList() {
    return CurrentMap().player_list;
}

Shared<MapPlayer> MapShareData::GetMyPlayer() {
    return FindPlayer(OwnId());
}

const std::vector<SortieParty>& MapShareData::GetUserPartyList(UserId userId) {
    static const std::vector<SortieParty> none;
    const Shared<MapPlayer> player = FindPlayer(userId);
    return player ? player->party_list : none;
}

std::vector<SortieParty> MapShareData::GetMapSortiePartyList(UserId userId) {
    std::vector<SortieParty> parties = GetUserPartyList(userId);
    std::erase_if(parties, [](const SortieParty& party) { return !party.sortie_flag; });
    return parties;
}

Shared<SortieParty> MapShareData::GetUserParty(UserId userId, int partyNo) {
    const Shared<MapPlayer> player = FindPlayer(userId);
    if (!player) return nullptr;
    return FindInMap(player->party_list, [&](const SortieParty& party) { return party.party_no == partyNo; });
}

int MapShareData::GetPartyNoFromIndex(UserId userId, int index) {
    const std::vector<SortieParty>& parties = GetUserPartyList(userId);
    return index >= 0 && index < std::ssize(parties) ? parties[index].party_no : 0;
}

Shared<const PartyCharacter> MapShareData::GetPartyLeader(const SortieParty& party) {
    return CopyOfFirst(party.main_character_list,
                       [](const PartyCharacter& member) { return member.slot_no == 1 && member.character_id > 0; });
}

Shared<const PartyCharacter> MapShareData::GetUserPartyLeader(UserId userId, int partyNo) {
    const Shared<SortieParty> party = GetUserParty(userId, partyNo);
    return party ? GetPartyLeader(*party) : nullptr;
}

Shared<const PartyGuardian> MapShareData::GetPartyUserGuardian(const SortieParty& party) {
    return CopyOfFirst(party.guardian_list, [](const PartyGuardian& entry) { return entry.user_guardian_id > 0; });
}

int MapShareData::GetSortieCount() {
    return CountOwnParties([](const SortieParty& party) { return party.sortie_flag; });
}

bool MapShareData::IsFirstMap() {
    return GetSortieCount() == 0;
}

bool MapShareData::HasSortieParty() {
    return CountOwnParties([](const SortieParty& party) { return party.sortie_flag && party.hp_total > 0; }) > 0;
}

bool MapShareData::IsExtermination() {
    const int fallen = CountOwnParties([](const SortieParty& party) { return party.hp_total < 1; });
    return fallen >= std::ssize(GetUserPartyList(OwnId())) || fallen >= GetSortieMaxCount();
}

void MapShareData::SetPartyList(std::span<const SortieParty> parties) {
    for (const SortieParty& given : parties) {
        const Shared<SortieParty> own = GetUserParty(OwnId(), given.party_no);
        if (!own) continue;
        own->hp_total = given.hp_total;
        own->current_stage_id = given.current_stage_id;
        own->sortie_flag = given.sortie_flag;
    }
}

// What the own parties share

int MapShareData::GetInvincibleTime() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player ? player->invincible_time : 0;
}

void MapShareData::SetInvincibleTime(int milliseconds) {
    if (const Shared<MapPlayer> player = GetMyPlayer()) player->invincible_time = milliseconds;
}

GearGauge MapShareData::GetGearGauge() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player ? player->gear_gauge : GearGauge();
}

void MapShareData::SetGearGauge(const GearGauge& gauge) {
    if (const Shared<MapPlayer> player = GetMyPlayer()) player->gear_gauge = gauge;
}

int MapShareData::GetGuardianExp() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player ? player->guardian_gauge.num : 0;
}

int MapShareData::GetGuardianExpMax() {
    const Shared<MapPlayer> player = GetMyPlayer();
    return player && player->guardian_gauge.max > 0 ? player->guardian_gauge.max : 1000;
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
    const Shared<MapPlayer> player = GetMyPlayer();
    if (!player) return;
    const BattleStage& fought = result.battle_stage;
    const bool isWon = result.battle_result == CommonConstant::BATTLE_RESULT::WIN;

    player->invincible_time = fought.invincible_time;
    player->guardian_gauge = fought.guardian_gauge;
    player->gear_gauge = fought.gear_gauge;
    if (const Shared<SortieParty> party = GetUserParty(OwnId(), result.sortie_party.party_no)) {
        party->hp_total = result.sortie_party.hp_total;
        party->current_stage_id = result.sortie_party.current_stage_id;
    }
    if (const Shared<Stage> stage = GetStage(fought.stage_id)) {
        stage->clear_flag = isWon;
        stage->enemy_party = fought.enemy_party;
        stage->pvp_enemy_party = fought.pvp_enemy_party;
    }
    CurrentMap().buff_item_list = fought.buff_item_list;
    CurrentMap().treasure_box_list = fought.treasure_box_list;
    Stored().run.rewardItems = result.get_reward_buff_item_list;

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
