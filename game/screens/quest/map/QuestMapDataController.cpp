/*
 * Builds the quest map from the run that `MapShareData` and `MapPartyData` hold. `LoadResources`
 * names the archives of the ground, icons, leaders and enemies and waits for them; `MakeMap` then
 * lays out ground, stages, enemies, roads and parties, so it needs the archives to be there.
 * `figures` keeps one figure for each party number, shared by the first placing, a later sortie
 * and the clearing of the map. Before a battle, `DisposeForBattle` hands the map a list of what to
 * keep.
 */
#include "game/screens/quest/map/QuestMapDataController.h"

#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/map/CommonMapController.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

using CommonConstant::BUFF_ITEM_TYPE;
using UnitType = CommonMapUnit::UnitType;

std::int64_t OwnId() {
    return GlobalMemoryData::Player().userId;
}

// Empty when the master data has none.
std::string MusicName() {
    const bool isInvincible = MapPartyData::GetInvincibleTime() > 0;
    if (!MapShareData::IsQuestMap())
        return std::string(isInvincible ? AppSound::bgm_map_special_v07 : AppSound::bgm_map_special_pinch);

    auto music = MasterContainer::GetBgmMaster(MapShareData::GetMapBgmId());
    // Once no invincible time is left, the map's music is swapped for the one found under 0 and
    // the same `bgm_type`.
    if (music && !isInvincible)
        music = MasterContainer::GetBgmMaster(MasterContainer::GetBgmMasterId(0, music->bgm_type));
    return music ? music->resource_path : std::string();
}

std::string EnemyFigureKey(const api::Stage& stage) {
    // The PvP leader is a fallback for a stage without a monster, and is not looked up on a quest
    // map, where an empty key is handed back.
    const std::string monster = MapShareData::GetEnemyLeaderResourceKey(stage.enemy_party);
    if (!monster.empty() || MapShareData::IsQuestMap()) return monster;
    return MapShareData::GetPvPLeaderResourceKey(stage.pvp_enemy_party);
}

std::vector<std::string> FigureKeysOf(const api::BattleStage& battle) {
    std::vector<std::string> keys;
    const auto addCharacters = [&keys](const std::vector<api::PartyCharacter>& members) {
        for (const api::PartyCharacter& member : members)
            keys.push_back(UserContainer::GetCharacterKey(member.character_id));
    };
    addCharacters(battle.player_party.main_character_list);
    if (!MapShareData::IsQuestMap() && battle.pvp_enemy_party)
        addCharacters(battle.pvp_enemy_party->main_character_list);
    for (const api::BattleEnemy& enemy : battle.enemy_party.enemy_list)
        if (const auto master = MasterContainer::GetEnemyMaster(enemy.enemy_id)) keys.push_back(master->resource_path);
    return keys;
}

std::string_view EffectNameOf(int buffItemType) {
    switch (buffItemType) {
    case BUFF_ITEM_TYPE::ATK_UP: return "ItemGetEffect_ATK";
    case BUFF_ITEM_TYPE::SPD_UP: return "ItemGetEffect_SPD";
    case BUFF_ITEM_TYPE::HP_UP: return "ItemGetEffect_HP";
    default: return {};
    }
}

} // namespace

void QuestMapDataController::PlayMusic() {
    // Without a name no call is made, so the music is left as it is.
    if (const std::string name = MusicName(); !name.empty()) AppSound::PlayBgm(name, "QuestMap");
}

// Archives

Task<> QuestMapDataController::LoadResources() {
    for (const char* path : {Archives::questMap, Archives::itemGetEffects, PathConstant::Common::UI::IconFrame::Path,
                             Archives::volumeDialog, Archives::battleUi, Archives::roadChip})
        map->AddCatalog(path);
    map->AddCatalogs(MapShareData::GetTownInfo(), MapShareData::GetVignetteList());
    AddFigureCatalogs();
    co_await map->LoadCatalogs();
}

// The icons are for the dialogs' cards.
void QuestMapDataController::AddFigureCatalogs() {
    for (const api::UserCharacter& character : MapPartyData::GetCharacterList())
        map->AddCatalog(UserContainer::GetCharacterKeyIcon(character.character_id));
    for (const api::UserGuardian& guardian : MapPartyData::GetGuardianList())
        map->AddCatalog(UserContainer::GetGuardianKey(guardian.guardian_id));
    // All own parties are covered here, not just those that are out, because `SetUnitToStartStage`
    // may need a leader's figure later in the visit.
    for (const api::SortieParty& party : MapPartyData::GetUserPartyList(OwnId()))
        if (const auto leader = MapPartyData::GetPartyLeader(party))
            map->AddCatalog(UserContainer::GetCharacterKey(leader->character_id));
    // `Populate` makes the enemy figures from the same key, so the two have to agree on it.
    for (const api::Stage& stage : MapShareData::GetStageList()) map->AddCatalog(EnemyFigureKey(stage));
}

void QuestMapDataController::DisposeForBattle() {
    std::vector<std::string> keep = FigureKeysOf(*MapShareData::GetBattleStage());
    keep.emplace_back(Archives::battleUi);
    keep.emplace_back(Archives::volumeDialog);
    map->Dispose(keep);
}

// The map

void QuestMapDataController::MakeMap(Gesture& gesture, Callback<CommonMapStage&> onClickStage) {
    const std::vector<api::StageRoute>& routes = MapShareData::GetStageRouteList();
    std::vector<Shared<api::Stage>> stages;
    for (const api::Stage& stage : MapShareData::GetStageList())
        stages.push_back(MapShareData::GetStage(stage.stage_id));

    map->CreateBg(MapShareData::GetTownInfo());
    map->CreateStage(Archives::questMap, "QuestMapStage", MapShareData::GetVignetteList(), stages, routes);
    for (const Handle<CommonMapStage>& stage : map->Stages()) {
        stage->SetStageEvent(gesture, onClickStage);
        // A stage that is moveable already has nothing waiting, so it gets no enemy, marks or
        // buff.
        if (!stage->IsMoveableStage()) Populate(*stage);
    }
    map->CreateRoute(routes, map->GetAsset<Template>(Archives::roadChip, "RoadChip"));
    PlaceParties();

    map->SetDisableStage(routes);
    map->ShowAllRoad();
    if (const Handle<CommonMapStage> start = map->GetStageStart()) start->ShowStartStageFlag();
}

void QuestMapDataController::Populate(CommonMapStage& stage) {
    const api::Stage& record = stage.Info();
    const Handle<CommonMapUnit> enemy = map->MakeUnit(EnemyFigureKey(record), UnitType::Enemy);
    // Hit points, caution, attribute and buff go with the enemy: without a figure the stage stays
    // bare.
    if (!enemy) return;
    enemy->MoveTo(stage);
    stage.SetHp(stage.GetEnemyHpRateInt());
    stage.SetCaution();
    if (record.stage_attribute != CommonConstant::ATTRIBUTE::NONE)
        stage.SetAttribute(Sprite::Named(SpriteConstant::GetAttrBaseSpriteName(record.stage_attribute)),
                           Sprite::Named(SpriteConstant::GetAttrPictSpriteName(record.stage_attribute)));
    if (!stage.HasBuff()) return;
    // One item is shown per stage, the first of the list; `front` needs a list that is not empty,
    // hence the check above.
    const api::StageBuff& item = record.buff_list.front();
    stage.SetBuff(Sprite::Named(SpriteConstant::GetBuffItemSpriteName(item.buff_type)), item.number);
}

// Parties

void QuestMapDataController::PlaceParties() {
    // Two passes let the parties that can keep their recorded stage do so before the others look
    // for a free one. With parties 1 and 2 on stage 5 and party 3 on stage 6, party 2 waits until
    // 3 stands on 6, and then takes the first free moveable stage.
    std::vector<api::SortieParty> crowdedOut;
    for (const api::SortieParty& party : MapPartyData::GetMapSortiePartyList(OwnId())) {
        // A party with no hit points left gets no figure and so is not placed at all.
        const Handle<CommonMapUnit> figure = party.hp_total > 0 ? FigureOf(party) : nullptr;
        const Handle<CommonMapStage> stage = map->GetStage(party.current_stage_id);
        if (figure && stage && !stage->GetPlayer())
            figure->MoveTo(stage);
        else if (figure)
            crowdedOut.push_back(party);
    }
    // The server never hears of a move over cleared ground, so it may believe two parties on one stage.
    for (const api::SortieParty& party : crowdedOut) {
        const Handle<CommonMapStage> stage = FreeStage();
        FigureOf(party)->MoveTo(stage);
        // The list holds copies, so the new stage is written to the party's own record, which
        // keeps data and figure together. When no stage was free, the figure has been moved to
        // none and the record keeps its old stage.
        if (stage) MapPartyData::GetUserParty(OwnId(), party.party_no)->current_stage_id = stage->Id();
    }
}

Handle<CommonMapStage> QuestMapDataController::FreeStage() const {
    for (const Handle<CommonMapStage>& stage : map->Stages())
        if (stage->IsMoveableStage() && !stage->GetPlayer()) return stage;
    return nullptr;
}

Handle<CommonMapUnit> QuestMapDataController::FigureOf(const api::SortieParty& party) {
    // `[]` makes an empty entry on first use, and the reference lets the line further down fill
    // it. An entry left empty by a missing leader or a failed `MakeUnit` is tried again at the
    // next call.
    Handle<CommonMapUnit>& figure = figures[party.party_no];
    const auto leader = MapPartyData::GetPartyLeader(party);
    if (figure || !leader) return figure;

    figure = map->MakeUnit(UserContainer::GetCharacterKey(leader->character_id), UnitType::Player);
    if (!figure) return nullptr;
    figure->SetPartyNo(party.party_no);
    if (const auto character = MapPartyData::GetUserCharacter(leader->user_id, leader->user_character_id))
        figure->ShowWeaponOf(*character);
    return figure;
}

Handle<CommonMapUnit> QuestMapDataController::SetUnitToStartStage(int partyNo) {
    const Shared<api::SortieParty> party = MapPartyData::GetUserParty(OwnId(), partyNo);
    const Handle<CommonMapStage> start = map->GetStageStart();
    // The record is changed before the figure is made, so a party without a figure still counts as
    // out. The party and the start stage must both exist by now.
    party->sortie_flag = true;
    party->current_stage_id = start->Id();
    const Handle<CommonMapUnit> figure = FigureOf(*party);
    if (figure) figure->MoveTo(start);
    return figure;
}

void QuestMapDataController::ClearAllStageCharacter() {
    for (const auto& [partyNo, figure] : figures)
        if (figure) figure->MoveTo(nullptr);
}

void QuestMapDataController::ShowBuffItemEffect(CommonMapUnit& unit, int buffItemType) {
    if (const auto effect = map->GetAsset<Template>(Archives::itemGetEffects, EffectNameOf(buffItemType)))
        unit.ShowBuffItemEffect(*effect);
}

} // namespace orvane
