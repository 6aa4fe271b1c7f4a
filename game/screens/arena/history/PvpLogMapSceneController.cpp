/*
 * Builds the stage map of an opened record and connects the ways out of it. The scene element
 * passes in the canvas, map and camera through Read; SceneStart then runs StartUp, which gathers
 * the catalogs, waits for them, builds the map, uncovers the screen and plays the header in. The
 * fight's data comes from PvpRecordMapShareData, which has to hold the record before this scene
 * starts. A tapped stage looks its log up there again by id, while the header's buttons change the
 * scene or open the parties' dialog.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/map/CommonMapCameraController.h"
#include "game/map/CommonMapController.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/arena/history/PvpLogMapDialogs.h"
#include "game/screens/arena/history/PvpRecordMapShareData.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/InputLock.h"

namespace orvane {
namespace {

using Record = PvpRecordMapShareData;
using Trigger = SceneFlow::Trigger;

constexpr char headerTemplate[] = "PvpLogMapHeader";

struct RecordHeaderParts {
    Part<Button> back{"BackButton"};
    Part<Button> parties{"PartyInfoButton"};
    Part<Button> mvp{"ContributionButton"};
};

const auto pvpLogMapSceneCheck = PartsCheck::Of<RecordHeaderParts>(Archives::pvpLogMap, headerTemplate);

// The log is looked up at the tap, by the stage's id. A stage that the record has no log for does
// nothing, and neither does any stage while input is locked.
void OpenBattleLog(CommonMapStage& stage) {
    const api::PvpRecordStage* log = Record::GetBattleLog(stage.Id());
    if (log && !InputLock::IsLock()) PvpLogMapBattleLogDialog::Create(*log);
}

// The map of a recorded attack, with the number of battles on each stage. A stage opens its battles; the header leads
// to the parties, the MVP lists and back.
class PvpLogMapSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    Routine StartUp();
    void AddCatalogs();
    void MakeMap();
    Node& MakeHeader();

    Handle<Node> canvas;
    Handle<CommonMapController> map;
    Handle<CommonMapCameraController> camera;
};

const auto pvpLogMapSceneElement = ElementType::Behaviour<PvpLogMapSceneController>("PvpLogMapSceneController");

} // namespace

void PvpLogMapSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
    map = attributes.Part<CommonMapController>("map");
    camera = attributes.Part<CommonMapCameraController>("camera");
}

void PvpLogMapSceneController::SceneStart() {
    AppSound::PlayBgm(AppSound::bgm_map_normal_v07, "PvpLogMap");
    Start(StartUp());
}

Routine PvpLogMapSceneController::StartUp() {
    // Lives in the routine's frame, so input stays held over all the waits below, until the header
    // has played in.
    const InputHold hold;
    // This only names the catalogs. The wait after it loads them, and MakeMap takes its templates
    // and assets from them, so these three steps must keep their order.
    AddCatalogs();
    co_await map->LoadCatalogs();
    MakeMap();
    co_await UncoverScreen();
    co_await PlayNamed(MakeHeader(), "In");
}

// With the icons, so that the dialogs open without a wait.
void PvpLogMapSceneController::AddCatalogs() {
    for (const char* path :
         {Archives::pvpLogMap, Archives::questMap, Archives::roadChip, PathConstant::Common::UI::IconFrame::Path})
        map->AddCatalog(path);
    for (const std::string& icons : Record::GetPvpResourceInfo()) map->AddCatalog(icons);

    const api::Map& fought = Record::GetPvpRecordMap().map;
    map->AddCatalogs(fought.town, fought.vignette_list);
}

void PvpLogMapSceneController::MakeMap() {
    const api::Map& fought = Record::GetPvpRecordMap().map;
    // One gesture object serves both the stages' events and the camera's movement, so it has to
    // exist before either is set up.
    Gesture& gesture = GetNode().AddChild("GestureObject").Add<Gesture>();
    map->CreateBg(fought.town);
    map->CreateStage(Archives::questMap, "QuestMapStage", fought.vignette_list, Record::GetStageList(),
                     fought.stage_route_list);
    for (const Handle<CommonMapStage>& stage : map->Stages()) {
        // A stage with a log shows its battle count, for example 3; a stage without one has a null
        // log and shows 0.
        const api::PvpRecordStage* log = Record::GetBattleLog(stage->Id());
        stage->ShowPvpLogMapStage(log ? log->battle_count : 0);
        stage->SetStageEvent(gesture, {this, OpenBattleLog});
    }
    map->CreateRoute(fought.stage_route_list, map->GetAsset<Template>(Archives::roadChip, "RoadChip"));
    map->ShowAllRoad();

    camera->Initialize(fought.town.size_w, fought.town.size_h);
    camera->GetNode().Get<Camera>()->SetHalfHeight(CommonMapCameraController::TallHalfView);
    // The view opens on the start stage. If the map has none, the camera is given its own position
    // and so stays where it is.
    camera->SetCamera(map->GetStageStart() ? map->GetStageStart()->Position() : camera->Position());
    camera->Follow(gesture, [] { return true; });
}

// Returns the header so that StartUp can play its "In" tween once the screen is uncovered.
Node& PvpLogMapSceneController::MakeHeader() {
    Node& header = Instantiate(headerTemplate, *canvas);
    const auto parts = BindParts<RecordHeaderParts>(header);
    parts.back->Clicked.Connect(this, [this] { ChangeScene(Trigger::Back); });
    parts.mvp->Clicked.Connect(this, [this] { ChangeScene(Trigger::PvpLogMvp); });
    parts.parties->Clicked.Connect(this, [] { PvpLogMapPartyLogDialog::Create(); });
    return header;
}

} // namespace orvane
