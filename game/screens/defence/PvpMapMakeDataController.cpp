/*
 * Loads the assets of the defence map, builds the board from the model, and redraws stages when
 * their records change. Assets take two steps: AddCatalog names an archive to the map controller,
 * and LoadCatalogs then loads what was named. Drawing does not wait for loading, so LoadResources
 * must have finished before MakeMap, and LoadVignettes or LoadThumbnails before a picture from
 * their lists is asked for. The model is shared and static, and edits made here land in the same
 * map that is later saved.
 */
#include "game/screens/defence/PvpMapMakeDataController.h"

#include "engine/scene/Template.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/map/CommonMapController.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

namespace {

using Model = PvpMapMakeShareData;

// Goes by stage, so a vignette used twice is listed twice, and an id the model does not know is
// left out. Stages with ids 3, 3 and an unknown 9 give two entries, both for 3.
std::vector<api::MapVignette> VignettesInUse() {
    std::vector<api::MapVignette> used;
    for (const api::Stage& stage : Model::MapData().stage_list)
        if (const api::MapVignette* vignette = Model::GetVignetteInfo(stage.vignette_id)) used.push_back(*vignette);
    return used;
}

// An enemy without a master gives an empty key.
std::string MonsterKey(const api::Stage& stage) {
    const auto master = MasterContainer::GetEnemyMaster(stage.enemy_party.leader_enemy.enemy_id);
    return master ? master->resource_path : std::string();
}

// The base map's monster stands wherever no party does.
std::string FigureKey(const api::Stage& stage) {
    // A stage without a party and a party without a leader both come out as 0 and fall back to the
    // monster. A leader with id 12 gives that character's key instead.
    const int leaderId = stage.pvp_enemy_party ? stage.pvp_enemy_party->leader_player_enemy.character_id : 0;
    return leaderId > 0 ? UserContainer::GetCharacterKey(leaderId) : MonsterKey(stage);
}

} // namespace

// Archives

Task<> PvpMapMakeDataController::LoadResources() {
    for (const char* path :
         {Archives::pvpMapEdit, Archives::questMap, Archives::roadChip, PathConstant::Common::UI::IconFrame::Path})
        map->AddCatalog(path);

    // A reference into the model, so the master's path replaces the key in the town record itself.
    // MakeMap draws the ground from that record, and ChangeBg later uses the key to remove the old
    // archive. Without a master the key that came with the map stands.
    std::string& ground = Model::MapData().town.town_ab_key;
    if (const auto master = MasterContainer::GetMapBgMaster(Model::MapData().map_bg_id)) ground = master->asset_path;
    map->AddCatalog(ground, Archives::Named(ground));
    for (const api::MapVignette& vignette : VignettesInUse()) AddCatalog(vignette);
    AddFigureCatalogs();
    co_await map->LoadCatalogs();
}

// The catalogue is registered under the file name, and PictureOf looks it up by the same name, so
// the two must change together.
void PvpMapMakeDataController::AddCatalog(const api::MapVignette& vignette) {
    map->AddCatalog(vignette.file_name, Archives::Named(vignette.asset_path));
}

// Any party may come to stand on the map, and any monster to be seen again. The icons are for the parties' cards.
void PvpMapMakeDataController::AddFigureCatalogs() {
    for (const api::UserCharacter& character : Model::MapData().character_list)
        map->AddCatalog(UserContainer::GetCharacterKeyIcon(character.character_id));
    for (const api::UserGuardian& guardian : Model::MapData().guardian_list)
        map->AddCatalog(UserContainer::GetGuardianKey(guardian.guardian_id));
    // SetStageUnit makes its figure without waiting, so every party's first member is loaded
    // ahead. A party without members is skipped, as front() needs at least one.
    for (const api::SortieParty& party : Model::GetUserPartyList())
        if (!party.main_character_list.empty())
            map->AddCatalog(UserContainer::GetCharacterKey(party.main_character_list.front().character_id));
    for (const api::Stage& stage : Model::MapData().stage_list) map->AddCatalog(MonsterKey(stage));
}

// Names the whole list to choose from, not just the vignettes in use, so those already on the map
// are named again. The names are added at once, and the caller awaits the returned task.
Task<> PvpMapMakeDataController::LoadVignettes() {
    for (const api::MapVignette& vignette : Model::MapData().vignette_list) AddCatalog(vignette);
    return map->LoadCatalogs();
}

Task<> PvpMapMakeDataController::LoadThumbnails() {
    map->AddCatalog(Archives::mapThumbnails);
    return map->LoadCatalogs();
}

SpritePtr PvpMapMakeDataController::PictureOf(const api::MapVignette& vignette) const {
    return map->GetAsset<Sprite>(vignette.file_name, vignette.file_name);
}

// All the thumbnails share one archive, so here only the asset name varies.
SpritePtr PvpMapMakeDataController::PictureOf(const api::MapBg& bg) const {
    return map->GetAsset<Sprite>(Archives::mapThumbnails, bg.file_name);
}

// The board

void PvpMapMakeDataController::MakeMap(Gesture& gesture, Callback<CommonMapStage&> onClickStage) {
    const api::PvpMap& record = Model::MapData();
    // The stages get shared records looked up by id. ChangeVignette and the other edits write
    // through them, and the model must see the result.
    std::vector<Shared<api::Stage>> stages;
    for (const api::Stage& stage : record.stage_list) stages.push_back(Model::GetStageInfo(stage.stage_id));

    map->CreateBg(record.town);
    map->CreateStage(Archives::questMap, "QuestMapStage", VignettesInUse(), stages, record.stage_route_list);
    // Works on the stages the map holds, so it has to follow CreateStage.
    RefreshAllStages();
    for (const Handle<CommonMapStage>& stage : map->Stages()) {
        stage->SetStageEvent(gesture, onClickStage);
        stage->SetCaution();
        stage->PvpBuffAnimStart();
    }
    map->CreateRoute(record.stage_route_list, map->GetAsset<Template>(Archives::roadChip, "RoadChip"));
    map->ShowAllRoad();
    if (const Handle<CommonMapStage> start = map->GetStageStart()) {
        start->SetDisableColor();
        start->ShowStartStageFlag();
    }
}

// Takes the background by value, since the coroutine still needs it after the wait, when the
// caller's object may be gone.
Task<> PvpMapMakeDataController::ChangeBg(api::MapBg bg) {
    // The exchange writes the new key into the model and hands the old one to RemoveCatalog. Going
    // from A to B, the record says B, A is removed, and B is then added and loaded.
    map->RemoveCatalog(std::exchange(Model::MapData().town.town_ab_key, bg.asset_path));
    map->AddCatalog(bg.asset_path, Archives::Named(bg.asset_path));
    co_await map->LoadCatalogs();
    Model::MapData().map_bg_id = bg.bg_id;
    map->ReplaceBg(Model::MapData().town, bg.asset_path);
}

void PvpMapMakeDataController::ChangeVignette(CommonMapStage& stage, const api::MapVignette& vignette) {
    // The update mark is left to the callers: on the whole map the change counts at once, on a
    // zoomed stage only when it is decided.
    stage.Info().vignette_id = vignette.vignette_id;
    stage.SetStageVignetteSprite(PictureOf(vignette));
}

// A party that was placed in this visit has no members in its record, so its leader shows no weapon yet.
void PvpMapMakeDataController::SetStageUnit(CommonMapStage& stage) {
    // The old figure goes first, so that two never stand on one stage. If no new one can be made,
    // the stage is left empty.
    if (const Handle<CommonMapUnit> before = stage.GetEnemy()) before->GetNode().Destroy();
    const Handle<CommonMapUnit> figure = map->MakeUnit(FigureKey(stage.Info()), CommonMapUnit::UnitType::Enemy);
    if (!figure) return;
    figure->MoveTo(stage);
    if (!stage.Info().pvp_enemy_party) return;
    // Slot 1 is the leader's. A leader the model does not find among the player's characters is
    // shown without a weapon.
    for (const api::PartyCharacter& member : stage.Info().pvp_enemy_party->main_character_list)
        if (const api::UserCharacter* leader = member.slot_no == 1 ? Model::GetUserCharacter(member) : nullptr)
            figure->ShowWeaponOf(*leader);
}

void PvpMapMakeDataController::SetStageAttr(CommonMapStage& stage) {
    // The list must have an entry. A chosen attribute below 1 means none, and the stage's own is
    // shown: 0 on a stage with attribute 3 gives 3, while a chosen 2 gives 2.
    const int chosen = stage.Info().buff_attribute_list.front().attribute;
    const int attribute = chosen >= 1 ? chosen : stage.Info().stage_attribute;
    stage.PvpMapEditSetAttribute(Sprite::Named(SpriteConstant::GetAttrBaseSpriteName(attribute)),
                                 Sprite::Named(SpriteConstant::GetAttrPictSpriteName(attribute)));
}

void PvpMapMakeDataController::SetStageBuffs(CommonMapStage& stage) {
    // Only the first entry of each list is shown, and both lists must have one.
    const api::SetBuffItem& item = stage.Info().buff_item_list.front();
    stage.PvpMapEditSetBuff(Sprite::Named(SpriteConstant::GetBuffItemSpriteName(item.buff_item_type)), item.number);
    stage.PvpMapEditSetBuffBonus(stage.Info().buff_bonus_list.front().number);
}

void PvpMapMakeDataController::RefreshAllStages() {
    for (const Handle<CommonMapStage>& stage : map->Stages()) {
        // Moveable stages are passed over before the setters that read the first entry of the buff
        // lists.
        if (stage->IsMoveableStage()) continue;
        SetStageUnit(*stage);
        SetStageAttr(*stage);
        SetStageBuffs(*stage);
    }
}

void PvpMapMakeDataController::ToggleAllStageBuff(bool isShown) {
    for (const Handle<CommonMapStage>& stage : map->Stages())
        if (!stage->IsStartStage()) stage->PvpMapEditToggleBuffAll(isShown);
}

} // namespace orvane
