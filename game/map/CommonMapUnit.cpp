/*
 * Puts a figure on a map's stages and runs its skeleton's animations. Create builds two nodes: the
 * outer one carries this component with its scale and facing, the inner one the drawn model.
 * MoveTo takes the figure off its old stage before giving it to the new one, and LeaveStage hides
 * it and returns it to the parent it had when Initialize ran. This class only clears parentStage;
 * setting it is left to CommonMapStage, its friend.
 */
#include "game/map/CommonMapUnit.h"

#include "engine/base/Log.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Template.h"
#include "game/data/master/MasterContainer.h"
#include "game/map/CommonMapStage.h"
#include "game/map/SpriteOutline.h"

namespace orvane {

namespace {

constexpr float besideEnemy = 100;
constexpr float tallestMonster = 300; // At its scale. A taller one would hide the stage behind it.

bool ContainsAny(std::string_view text, std::initializer_list<std::string_view> words) {
    return std::ranges::any_of(words, [&](std::string_view word) { return text.contains(word); });
}

// The large monsters are known by the numbers in their archives' names.
float MonsterScale(std::string_view archive) {
    // The first list that matches wins, and a number counts wherever it stands in the path.
    if (ContainsAny(archive, {"0006", "0016", "0017", "0018", "0019", "0020"})) return 0.6f;
    if (ContainsAny(archive, {"0046", "0047", "0048", "0049", "0050", "0058"})) return 0.4f;
    return 0.7f;
}

} // namespace

CommonMapUnit& CommonMapUnit::Create(Node& parent, const Template& model, std::string_view archive, UnitType type,
                                     DirectionType direction) {
    Node& node = parent.AddChild(type == UnitType::Player ? "Player" : "Enemy");
    Node& drawing = model.Instantiate(node);
    drawing.SetScale({-1, 1}); // Models are drawn looking right.

    CommonMapUnit& unit = node.Add<CommonMapUnit>();
    if (type == UnitType::Player) node.Add<SpriteOutline>();
    const bool isMonster = archive.contains("enemy");
    unit.Initialize(type, isMonster ? ModelType::Enemy : ModelType::Player, direction,
                    isMonster ? MonsterScale(archive) : 0.7f);
    // Comes after Initialize, which finds the skeleton and sets the scale that the fitting reads.
    if (isMonster) unit.FitOnStage(drawing);
    return unit;
}

void CommonMapUnit::Initialize(UnitType type, ModelType model, DirectionType direction, float scale) {
    unitType = type;
    modelType = model;
    directionType = direction;
    unitScale = scale;
    SetUnitScale();
    waitingPlace = GetNode().Parent();
    GetNode().SetActive(false);

    skeleton = GetNode().GetBelow<Skeleton>();
    if (!skeleton) skeleton = GetNode().Add<Skeleton>();
    if (const auto& skins = skeleton->Data().skins; skins.size() > 1) skeleton->SetSkin(skins[1].name);
    skeleton->EventPassed.Connect(this, [this](const SkeletonEvent& event) { OnAnimationEvent(event); });
    SetSelectMotion(false);
}

void CommonMapUnit::SetUnitScale() {
    // A player's figure facing right at 0.7 gets an x scale of 0.7 * -1 * 1 = -0.7; with the
    // model's own -1 the two mirrorings cancel and it looks right.
    GetNode().SetScale({unitScale * int(unitType) * int(directionType), unitScale});
}

void CommonMapUnit::FitOnStage(Node& model) {
    const float height = skeleton->Bounds().Height() * unitScale;
    // Shrinks the inner model and not unitScale, so a later SetUnitScale keeps the fit. Bounds
    // 1000 high at 0.4 make 400, and the model is scaled by 300 / 400 = 0.75.
    if (height > tallestMonster) model.SetScale(model.Scale() * (tallestMonster / height));
}

void CommonMapUnit::MoveTo(Handle<CommonMapStage> stage) {
    if (parentStage && IsPlayer()) parentStage->ClearPlayer();
    // The stage may list another enemy by now, so it is cleared only if it still names this one.
    if (parentStage && parentStage->GetEnemy() == this) parentStage->ClearEnemy();
    LeaveStage();
    if (!stage) return Log::Debug("ステージが無いです");

    if (IsPlayer())
        stage->SetPlayer(*this);
    else
        stage->SetEnemy(*this);
    const bool stepsAside = IsPlayer() && stage->IsEnemyStage();
    // The offset takes the sign of the x scale: a player's figure facing right has a negative one
    // and stands at -100, left of the enemy and looking toward it.
    GetNode().SetLocalPosition({stepsAside ? std::copysign(besideEnemy, GetNode().Scale().x) : 0, 0});
    GetNode().SetZ(stepsAside ? -1 : 0);
    GetNode().SetActive(true);
}

void CommonMapUnit::LeaveStage() {
    parentStage = nullptr;
    GetNode().SetActive(false);
    if (waitingPlace) GetNode().SetParent(*waitingPlace);
}

void CommonMapUnit::SetSkin(int weaponSkinNo) {
    skeleton->SetSkin(fmt::format("weapon_{}", weaponSkinNo));
    skeleton->SetToSetupPose();
}

void CommonMapUnit::ShowWeaponOf(const api::UserCharacter& character) {
    const auto weapon = MasterContainer::GetWeaponMaster(character.weapon.weapon_id);
    // A weapon that is not in the master data, belongs to another character or has a skin number
    // of 0 or less leaves the skin as it is.
    if (weapon && weapon->character_id == character.character_id && weapon->skin_no > 0) SetSkin(weapon->skin_no);
}

void CommonMapUnit::SetSelectMotion(bool isSelected) {
    skeleton->Play(isSelected ? "standby" : "wait", !isSelected);
}

void CommonMapUnit::ShowSelectMark() {
    if (IsPlayer() && parentStage) parentStage->SetUnitSelect(true);
}

void CommonMapUnit::ShowBuffItemEffect(const Template& effect) {
    if (IsPlayer() && parentStage) parentStage->ShowBuffItemEffect(effect);
}

void CommonMapUnit::OnAnimationEvent(const SkeletonEvent& event) {
    if (event.text == "loopStart") loopHeadTime = event.time;
    if (event.text != "loopEnd") return;
    // Jumps back to the time of the last loopStart: if that passed at 1.2 seconds, the tracks go
    // on from 1.2. With no loopStart so far they go back to 0.
    for (int track = 0; track < skeleton->TrackCount(); ++track) skeleton->SetTrackTime(loopHeadTime, track);
}

} // namespace orvane
