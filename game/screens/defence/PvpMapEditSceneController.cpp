/*
 * Runs one visit to the defence map editor, from loading to leaving. SceneStart starts StartUp,
 * which puts the server's map into the static PvpMapMakeShareData, fetches the archives, and only
 * then builds the panels and the board in MakeContent. From there the top panel's three buttons
 * each start a routine that talks with the player and the server. The model's update mark tells
 * whether anything is left to save, and RequestSaveMap clears it only once the server has
 * accepted.
 */
#include "engine/draw/Camera.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/data/text/Localization.h"
#include "game/framework/input/Gesture.h"
#include "game/map/CommonMapCameraController.h"
#include "game/map/CommonMapController.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/defence/PvpMapMakeDataController.h"
#include "game/screens/defence/PvpMapMakeUIController.h"
#include "game/screens/defence/dialogs/PvpMapMakeDialogs.h"
#include "game/screens/defence/panels/PvpMapMakePanels.h"
#include "game/server/Send.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

using Model = PvpMapMakeShareData;
using Trigger = SceneFlow::Trigger;

// The old map cannot be brought back because StartUp saves the newly filled board as soon as the
// scene opens again.
constexpr char resetWarning[] =
    "選んだベースで、防衛マップを最初から作り直します。\n保存してあるマップには戻せません。よろしいですか？";

Task<bool> AskYesOrNo(Labels title, Labels text, DialogMood mood = DialogMood::Cheerful) {
    return Ask({.title = Localization::GetText(title),
                .text = Localization::GetText(text),
                .yes = Localization::GetText(Labels::KEY_COMMON_YES),
                .no = Localization::GetText(Labels::KEY_COMMON_NO),
                .mood = mood});
}

Task<> TellRefusal(std::string message) {
    return Tell({.title = "エラー", .text = message, .mood = DialogMood::Hurt});
}

// The screen on which the player builds their defence map. It holds the conversations with the server: loading,
// saving, starting over on another base map, and leaving. The edits in between are `PvpMapMakeUIController`'s.
class PvpMapEditSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    void OnLeave() override; // Unsaved changes are dropped.
    Routine StartUp();
    void MakeContent();

    // Gives the server's words if it refuses.
    Task<std::optional<std::string>> RequestSaveMap();
    // Asks first. False only when the server refuses.
    Task<bool> OfferToSave();

    Routine OnSaveMap() { co_await OfferToSave(); }
    Routine OnSceneBack();
    Routine OnCreateSelectMap();

    // Read fills the first three, SceneStart fills `data`, and MakeContent fills `ui`. Until the
    // archives have loaded `ui` is unset, so nothing may use it before then.
    Handle<Node> canvas;
    Handle<CommonMapController> map;
    Handle<CommonMapCameraController> camera;
    Handle<PvpMapMakeDataController> data;
    Handle<PvpMapMakeUIController> ui;
};

const auto pvpMapEditSceneElement = ElementType::Behaviour<PvpMapEditSceneController>("PvpMapEditSceneController");

} // namespace

void PvpMapEditSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
    map = attributes.Part<CommonMapController>("map");
    camera = attributes.Part<CommonMapCameraController>("camera");
}

void PvpMapEditSceneController::OnLeave() {
    // The model is static and outlives this scene, so its marks would still stand at the next
    // visit. The map itself stays in the model until the next StartUp overwrites it.
    Model::SetUpdate(false);
    Model::SetSaveNg(false);
}

// Coming in

void PvpMapEditSceneController::SceneStart() {
    AppSound::PlayBgm(AppSound::bgm_map_special_v07, "PvpMapMake");
    data = GetNode().Add<PvpMapMakeDataController>(map);
    Start(StartUp());
}

Routine PvpMapEditSceneController::StartUp() {
    // Kept in a local because the mark is cleared right after the request, while isBlank still
    // needs the old value.
    const bool isReset = Model::IsReset();
    const auto answer = co_await Send(api::PvpLoadMapRequest{{Model::GetCurrentMapId(), isReset}});
    // Cleared even when the load has failed, so that a later visit does not start the map over
    // unasked.
    Model::SetReset(false);
    if (!answer) co_return GoBackUnopened();
    Model::SetMapData(std::move(answer->pvp_map));

    // A blank board is filled and saved at once, so that the player is never without a map.
    const bool isBlank = isReset || Model::MapData().is_new;
    // Set before saving, so that a refused first save leaves the filled board counted as unsaved.
    Model::SetUpdate(isBlank);
    std::optional<std::string> refusal;
    if (isBlank) {
        Model::SetEntrust();
        refusal = co_await RequestSaveMap();
    }

    // Waits until the model is settled, since the list of archives is drawn up from its stages,
    // parties and background.
    co_await data->LoadResources();
    MakeContent();
    co_await UncoverScreen();
    // The refusal was held back until the screen is uncovered and the player can read it over the
    // finished editor.
    if (refusal) co_await TellRefusal(*refusal);
}

void PvpMapEditSceneController::MakeContent() {
    ui = Instantiate("PvpMapMake", *canvas).Add<PvpMapMakeUIController>(data, GetHeaderSceneName());
    PvpMapMakeUITopController& top = ui->TopPanel();
    top.BackClicked.Connect(this, [this] { Start(OnSceneBack()); });
    top.SaveClicked.Connect(this, [this] { Start(OnSaveMap()); });
    top.CreateClicked.Connect(this, [this] { Start(OnCreateSelectMap()); });

    Gesture& gesture = GetNode().AddChild("GestureObject").Add<Gesture>();
    // A click on any stage halts the camera, but one on the start stage goes no further: it cannot
    // be edited.
    data->MakeMap(gesture, {this, [this](CommonMapStage& stage) {
                                camera->SetMoveStop();
                                if (!stage.IsStartStage()) ui->OnClickStage(stage);
                            }});
    camera->Initialize(Model::MapData().town.size_w, Model::MapData().town.size_h);
    camera->GetNode().Get<Camera>()->SetHalfHeight(CommonMapCameraController::TallHalfView);
    const Handle<CommonMapStage> start = map->GetStageStart();
    // A map without a start stage leaves the camera where it is.
    camera->SetCamera(start ? start->Position() : camera->Position());
    // While a stage is zoomed on, the board itself has been moved and enlarged, so dragging must
    // not shift the camera under it.
    camera->Follow(gesture, [this] { return !ui->IsOnStage(); });
}

// Saving and leaving

Task<std::optional<std::string>> PvpMapEditSceneController::RequestSaveMap() {
    const auto answer = co_await Send(Model::MakeSaveRequest(), {.handlesRefusals = true});
    // Written on both outcomes, so a later success takes back an earlier failure.
    Model::SetSaveNg(!answer);
    if (!answer) co_return answer.error().message;
    Model::MapData().is_new = false;
    Model::SetUpdate(false);
    co_return std::nullopt;
}

Task<bool> PvpMapEditSceneController::OfferToSave() {
    const InputHold hold;
    if (!co_await AskYesOrNo(Labels::KEY_DEFENSE_MAP_017, Labels::KEY_DEFENSE_MAP_018)) co_return true;

    const std::optional<std::string> refusal = co_await ShowWaitingFor(RequestSaveMap());
    if (refusal) co_await TellRefusal(*refusal);
    // Done after a refusal too. The edits and the update mark are untouched then, so the player
    // can try again from the top panel.
    ui->ShowTop();
    co_return !refusal;
}

// Who declines the second question leaves unsaved, like one who declines the first.
Routine PvpMapEditSceneController::OnSceneBack() {
    const InputHold hold;
    // Without changes neither question is asked. If the save is refused, the player stays in the
    // editor with the changes still marked.
    if (Model::IsUpdate() &&
        co_await AskYesOrNo(Labels::KEY_DEFENSE_MAP_015, Labels::KEY_DEFENSE_MAP_016, DialogMood::Worried))
        if (!co_await OfferToSave()) co_return;
    ChangeScene(Trigger::Pvp);
}

// The editor starts anew on the chosen board, which replaces the saved map at once.
Routine PvpMapEditSceneController::OnCreateSelectMap() {
    const InputHold hold;
    const auto answer = co_await ShowWaitingFor(Send(Model::GetMapListRequest()));
    if (!answer) co_return;

    const std::optional<int> mapId = co_await PvpMapMakeSelectMapDialog::Create(answer->pvp_map_group_list).Choose();
    // No choice is read as 0, so it ends here like an id of 0, before the warning is shown.
    if (mapId.value_or(0) <= 0 ||
        !co_await Ask({.title = "マップベース変更", .text = resetWarning, .mood = DialogMood::Worried}))
        co_return;
    // The choice travels in the model: the scene is entered again, and its StartUp reads the map
    // id and the reset mark from there.
    Model::SetNewLoadMap(*mapId);
    ChangeScene(Trigger::PvpMapEdit);
}

} // namespace orvane
