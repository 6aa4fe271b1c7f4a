/*
 * Assembles the battlefield and keeps it in step with the battle. Creation makes the two effect
 * layers inside the field; Show adds those on the canvas, then the figures, then the shows,
 * because the later ones build on the earlier. From then on a routine lets figures and shows
 * follow the battle at the end of each frame, and the pause signal halts the field together with
 * its sheet on the canvas. Effects that are slow to build or read are prepared in Show, before the
 * fight needs them.
 */
#include "game/battle/field/BattleField.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/SpriteWarmer.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/battle/field/ClockBreakShow.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/FieldLooks.h"
#include "game/battle/field/HitShow.h"
#include "game/battle/field/TurnShow.h"
#include "game/battle/field/VictoryShow.h"
#include "game/battle/field/gear/BulletTimeShow.h"
#include "game/battle/field/gear/GearAuras.h"
#include "game/battle/field/gear/GearShow.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/field/units/UnitFigure.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/PlayerUnit.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {
namespace {

const auto battleFieldElement = ElementType::Behaviour<BattleField>("BattleField");
const auto battleFieldCheck = PartsCheck::Of<BattleField::Parts>(Archives::battleUi, "BattleField");

// A part of the HUD's canvas that the field's pause reaches.
Node& AddSheet(Node& parent, std::string name) {
    Node& sheet = parent.AddChild(std::move(name));
    sheet.SetPlacement(Placement::Filling());
    return sheet;
}

} // namespace

// For a stage without master data the third name is empty; the list still has three entries.
std::vector<std::string> BattleField::Archives(int stageBgId) {
    const auto background = MasterContainer::GetMapStageBgMaster(stageBgId);
    return {Archives::battleUi, Archives::effects, background ? background->asset_path : std::string()};
}

// Builds the character's figure on a throwaway node just to read its skeleton. The motions are
// taken before the node is destroyed, since the skeleton is reached through the model on it. A
// figure without animations gets the standard set.
MotionSet BattleField::MotionsOf(const CharacterData& character) {
    Node& bench = Node::Create("Model");
    const SkeletonData& figure = UnitFigure::BuildModel(character, bench).Data();
    MotionSet motions = figure.animations.empty() ? MotionSet::Standard() : MotionSet::Of(figure);
    bench.Destroy();
    return motions;
}

void BattleField::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    effects = GetNode().Add<EffectManager>();
    // These layers hang in the field's own template and can exist from the start; the canvas
    // layers have to wait for Show, which is given the canvas.
    effects->AddLayer(EffectLayer::Back, *parts.back);
    effects->AddLayer(EffectLayer::Front, *parts.front);
}

void BattleField::Show(BattleContainer& battle, Node& canvas, int stageBgId) {
    ShowBackground(stageBgId);
    PrepareEffects(battle);
    // Hangs between the canvas and the effects, so that a pause can halt the effects without
    // touching the rest of the HUD.
    Node& overlay = AddSheet(canvas, "FieldOverlay");
    effects->AddLayer(EffectLayer::Canvas, overlay);
    Node& effectCanvas = AddSheet(overlay, "EffectCanvas");
    // Comes to -4000 - 500 = -4500: nearer than other front effects at -4000, but still behind the
    // camera at -5000.
    SetViewPriority(effectCanvas, ViewPriorityType::FRONT_EFFECT, -500);
    effects->AddLayer(EffectLayer::EffectCanvas, effectCanvas);

    Node& field = GetNode();
    // Comes before the context, which refers to it, and after the canvas layers, which shows such
    // as ClockBreakShow already fill while they are created.
    units = field.Add<FieldUnits>(battle, *effects);
    const FieldContext context{battle, field, canvas, *effects, *units};
    field.Add<TurnShow>(context);
    field.Add<HitShow>(context);
    field.Add<GearShow>(context);
    field.Add<GearAuras>(context);
    field.Add<BulletTimeShow>(context);
    field.Add<ClockBreakShow>(context);
    field.Add<VictoryShow>(context);

    battle.view.PauseChanged.Connect(this, [this, overlay = Handle(overlay)](bool isPaused) {
        // Pace 0 stops the two trees and 1 lets them run again; the effect manager is told
        // separately.
        for (Node* node : {&GetNode(), &*overlay}) Pace::Set(*node, isPaused ? 0 : 1);
        isPaused ? effects->PauseAll() : effects->PauseRelease();
    });
    Start(FollowEachFrame());
}

void BattleField::ShowBackground(int stageBgId) {
    const auto row = MasterContainer::GetMapStageBgMaster(stageBgId);
    // The battle goes on without a picture; Show does not stop here.
    if (!row) return Log::Error("指定された背景マスターデータが存在しません");
    const Part<Image> picture(*parts.background, "Picture");
    picture->SetSprite(row->file_name);
    picture->SetColor({});
    // What drifts through the air there; a background may do without.
    if (const auto air = AssetLibrary::Find<Template>(row->file_name + "_air")) air->Instantiate(*parts.background);
}

// Reads now what would otherwise hold up the frame in which it is first shown.
void BattleField::PrepareEffects(const BattleContainer& battle) {
    SpriteWarmer& warmer = GetNode().Add<SpriteWarmer>();
    if (const auto archive = AssetLibrary::FindArchive(Archives::effects)) {
        for (const std::string& name : archive->Names()) {
            // Hits come by the handful, and the first copy of a template takes several times as long as the next.
            if (const auto effect = archive->Get<Template>(name); effect && name.starts_with("Hit"))
                effect->Instantiate().Destroy();
            // Each name is asked for as a sprite at full and at half scale, so that neither size
            // has to be prepared in mid-battle.
            for (const float scale : {1.f, 0.5f}) warmer.Add(AssetLibrary::Find<Sprite>(name), scale);
        }
    }
    // Built and thrown away for the same reason as the hits: the first copy is the slow one.
    Instantiate("Damage", GetNode()).Destroy();
    using namespace SpriteConstant::CharImage;
    // Three portraits for each hero; CutInCB is the one that the Clock Break's cards show.
    for (const PlayerUnit* hero : battle.units.GetPlayerUnits())
        for (const std::string_view name : {CutInCB, CutIn, BodyHalf}) warmer.Add(Portrait(hero->Character(), name));
}

// At the end of the frame, because a scene may move its battle in an update or in a routine.
Routine BattleField::FollowEachFrame() {
    // The list is taken once, before the loop, so a show added to the field later would not be
    // followed.
    const std::vector<Handle<FieldShow>> shows = GetNode().GetAll<FieldShow>();
    for (;;) {
        // The figures go first, so that a show which looks at one finds it in this frame's state.
        Guard::Run(*units, [this] { units->Follow(); });
        for (const Handle<FieldShow>& show : shows) Guard::Run(*show, [&] { show->Follow(); });
        co_await EndOfFrame();
    }
}

Node& BattleField::SlotOf(const UnitBase& unit) const {
    // The slot belongs to the unit's figure, so the unit must have one on this field.
    return units->FigureOf(unit).Slot();
}

void BattleField::ShowEnemyMarks() {
    units->ShowMarks(BattleSide::Enemy);
}

void BattleField::ShowPartyMarks() {
    units->ShowMarks(BattleSide::Player);
}

void BattleField::ShowPartyFall() {
    units->ShowPartyFall();
}

void BattleField::ShowPartyEscape() {
    units->ShowPartyEscape();
}

EffectManager& BattleField::Effects() const {
    return *effects;
}

Camera& BattleField::GetCamera() const {
    return *parts.camera;
}

} // namespace orvane
