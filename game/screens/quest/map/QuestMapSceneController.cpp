/*
 * Runs the map between battles: coming in, sending parties out, moving them, starting fights,
 * automatic play, the menu and the end of all parties. One state guards it all: a tap or the auto
 * timer may start something only from Run, through Begin, and the routine it starts returns to
 * rest with SetRun unless it leaves the scene. The target stage, the auto mode and the parties
 * live in MapShareData and MapPartyData, not in the scene, so the map can go on from them after a
 * battle.
 */
#include "game/screens/quest/map/QuestMapSceneController.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapPartyData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/settings/OptionSetting.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/framework/input/Gesture.h"
#include "game/map/CommonMapCameraController.h"
#include "game/map/CommonMapController.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/quest/map/QuestMapAutoController.h"
#include "game/screens/quest/map/QuestMapDataController.h"
#include "game/screens/quest/map/QuestMapDialogs.h"
#include "game/screens/quest/map/QuestMapRequestController.h"
#include "game/screens/quest/map/hud/QuestMapBattleUIController.h"
#include "game/screens/quest/map/hud/QuestMapTitle.h"
#include "game/screens/quest/map/hud/QuestMapUIController.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

using Requests = QuestMapRequestController;
using Step = Tutorial::Step;
using Trigger = SceneFlow::Trigger;

constexpr float entrySeconds = 0.2f;
constexpr float itemSeconds = 1;
constexpr float faceOffSeconds = 0.2f; // For which a party is seen beside its enemy.

const auto questMapSceneElement = ElementType::Behaviour<QuestMapSceneController>("QuestMapSceneController");

bool IsManual() {
    return MapShareData::QuestMapAutoMode() == MapAutoType::Manual;
}

} // namespace

void QuestMapSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
    map = attributes.Part<CommonMapController>("map");
    camera = attributes.Part<CommonMapCameraController>("camera");
}

// StartUp uses both objects when it makes the content, so they must exist before it starts.
void QuestMapSceneController::SceneStart() {
    data = GetNode().Add<QuestMapDataController>(map);
    gesture = GetNode().AddChild("GestureObject").Add<Gesture>();
    Start(StartUp());
}

void QuestMapSceneController::OnUpdate() {
    SceneBaseController::OnUpdate();
    // SetRun restarts runSince, so the wait is counted from when the map last came to rest, not
    // from the start of the previous step.
    if (IsRun() && !IsManual() && Clock::Time() - runSince > AutoWaitTime) TakeAutoStep();
}

// Coming in

Routine QuestMapSceneController::StartUp() {
    // Lives as long as the routine, through every wait, and is let go on each way out.
    const InputHold hold;
    QuestMapDataController::PlayMusic();
    // Comes before the title, which is built from the mission list.
    if (MapShareData::IsQuestMap()) co_await Requests::MissionRequest();
    co_await data->LoadResources();
    MakeContent();

    const bool isFirstVisit = MapPartyData::IsFirstMap();
    // Made while the screen is still covered, so that it is already there when the map appears.
    const Handle<QuestMapTitle> title = isFirstVisit && MapShareData::IsQuestMap()
                                            ? QuestMapTitle::Create(*canvas, MapShareData::GetUserQuestMissionList())
                                            : nullptr;
    co_await UncoverScreen();
    if (title) co_await title->Leave();
    if (isFirstVisit) co_await MoveBossToStart();
    co_await StartMap();
}

// The map comes first, because the camera is placed by its stages, and the hint comes last,
// because it writes to the sortie bar. The buttons go through Begin, so a second tap while
// something runs does nothing.
void QuestMapSceneController::MakeContent() {
    data->MakeMap(*gesture, {this, [this](CommonMapStage& stage) { OnClickStage(stage); }});
    PlaceCamera();
    camera->Follow(*gesture, [this] { return IsRun(); });

    hud = Instantiate("QuestMapHud", *canvas).Add<QuestMapBattleUIController>();
    hud->MenuClicked.Connect(this, [this] {
        if (Begin(Proc::OpWait)) Start(ProcMenu());
    });
    hud->AutoSelect().Clicked.Connect(this, [this] {
        if (Begin(Proc::OpWait)) Start(ProcAutoSelect());
    });

    sortieBar = Instantiate("QuestMapUIPanel", *canvas).Add<QuestMapUIController>();
    sortieBar->SortieClicked.Connect(this, [this] {
        // CanSortie must be asked before Begin. The other way round, a refusal would leave the
        // state at OpWait with no routine to bring it back.
        if (CanSortie() && Begin(Proc::OpWait)) Start(ProcSortie());
    });
    SetSortieDescText();
}

// A first visit opens on the boss, from where MoveBossToStart sets off; later ones open on the
// target stage. If that is not found the start stage serves, and failing that the camera stays
// where it is.
void QuestMapSceneController::PlaceCamera() {
    camera->Initialize(MapShareData::GetTownInfo().size_w, MapShareData::GetTownInfo().size_h);
    Handle<CommonMapStage> focus =
        MapPartyData::IsFirstMap() ? map->GetStageBoss() : map->GetStage(MapShareData::TargetStageId());
    if (!focus) focus = map->GetStageStart();
    camera->SetCamera(focus ? focus->Position() : camera->Position());
}

Task<> QuestMapSceneController::MoveBossToStart() {
    // Without both ends there is no way to travel. StartMap tells the player about it afterwards.
    if (!IsPlayable()) co_return;
    camera->MoveBossToStart(map->GetStageBoss()->Position(), map->GetStageStart()->Position());
    co_await Until([this] { return camera->IsMoveBossToStartFinish(); });
}

// The order of the cases matters: a map that lacks an end is ruled out before the others use its
// stages, and fallen parties come before the question of whether a party is out.
Task<> QuestMapSceneController::StartMap() {
    hud->StartAnim();
    sortieBar->StartAnim();
    co_await Seconds(entrySeconds);

    if (!IsPlayable()) {
        Log::Error("The map {} lacks its start or its boss", MapShareData::MapId());
        co_await Tell({.title = "エラー",
                       .text = "マップを正しく読み込めませんでした。\nメニューからリタイアしてください。",
                       .mood = DialogMood::Hurt});
        // The player still needs the menu to retire. The sortie button stays off, since CanSortie
        // also asks for both ends.
        SetRun();
    } else if (MapPartyData::IsExtermination()) {
        co_await ProcExtermination();
    } else if (!MapPartyData::HasSortieParty()) {
        // ProcSortie sets a new target only if the sortie goes through, so a cancelled one leaves
        // none from before.
        MapShareData::SetTargetStageId(0);
        co_await ProcSortie();
    } else {
        co_await WelcomeBack();
    }
}

// After a win the party is found where it fought, and goes on in the mode that it was in.
Task<> QuestMapSceneController::WelcomeBack() {
    const Handle<CommonMapStage> stage = map->GetStage(MapShareData::TargetStageId());
    const Handle<CommonMapUnit> unit = stage ? stage->GetPlayer() : nullptr;
    if (unit && !MapShareData::GetRewardItemList().empty()) {
        data->ShowBuffItemEffect(*unit, MapShareData::GetRewardItemList().front().buff_type);
        AppSound::PlaySe(AppSound::se_map_masu, "QuestMap");
        co_await Seconds(itemSeconds);
    }
    // Comes before Select, because a change of mode drops the selection. If the stage is gone
    // there is nothing to go on from, so play turns manual.
    SetAutoSelect(stage ? MapShareData::QuestMapAutoMode() : MapAutoType::Manual);
    Select(unit);
    SetRun();
    ReportToInitialTutorial(Step::QuestMapRunReady);
}

bool QuestMapSceneController::IsPlayable() const {
    return map->GetStageStart() && map->GetStageBoss();
}

// At rest

void QuestMapSceneController::SetRun() {
    state = Proc::Run;
    runSince = Clock::Time();
    SetSortieDescText();
    hud->SetButtonsInteractable(true);
    sortieBar->SetSortieButtonEnable(CanSortie());
}

// Leaves `Run` for what the player has asked for, unless something else is under way.
bool QuestMapSceneController::Begin(Proc next) {
    if (!IsRun() || InputLock::IsLock()) return false;
    state = next;
    camera->SetMoveStop();
    return true;
}

// Until the map is at rest again. A question that covers nothing would leave them looking as if they worked.
void QuestMapSceneController::GreyButtons() {
    hud->SetButtonsInteractable(false);
    sortieBar->SetSortieButtonEnable(false);
}

// IsPlayable comes first, as it guards the use of the start stage. That stage must be free for the
// new party, and with a maximum of 3 a third party may still leave but a fourth may not.
bool QuestMapSceneController::CanSortie() const {
    return IsPlayable() && IsManual() && !map->GetStageStart()->GetPlayer() &&
           MapPartyData::GetSortieCount() < MapShareData::GetSortieMaxCount();
}

// Null clears the marks. Calling it again with the same unit is useful too: after a move it puts
// the stage mark where the unit now stands.
void QuestMapSceneController::Select(Handle<CommonMapUnit> unit) {
    selectUnit = unit;
    map->ShowSelectMark(unit);
    map->ShowStageSelectMark(unit ? unit->Stage() : nullptr);
    SetSortieDescText();
}

void QuestMapSceneController::SetSortieDescText() {
    using enum QuestMapUIController::SortieDesc;
    sortieBar->SetSortie(MapPartyData::GetSortieCount(), MapShareData::GetSortieMaxCount());
    sortieBar->SetSortieDescText(!MapPartyData::HasSortieParty() ? SelectParty
                                 : selectUnit                    ? SelectTarget
                                                                 : SelectPlayer);
}

// Parties

Routine QuestMapSceneController::ProcSortie() {
    const InputHold hold;
    // StartMap comes here without Begin, so the state is set here as well.
    state = Proc::OpWait;
    SetAutoSelect(MapAutoType::Manual);
    const int startId = map->GetStageStart()->Id();
    const std::optional<int> partyNo = co_await QuestMapDialogs::ShowSortieDialog();
    // Without a chosen party no request is sent, and the unit is placed only once the server has
    // agreed. In each case the map then comes to rest.
    if (partyNo && co_await Requests::SortieRequest(startId, *partyNo)) {
        Select(data->SetUnitToStartStage(*partyNo));
        AppSound::PlaySe(AppSound::se_map_partyset, "QuestMap");
        MapShareData::SetTargetStageId(startId);
    }
    SetRun();
    ReportToInitialTutorial(Step::QuestMapRunReady);
}

void QuestMapSceneController::OnClickStage(CommonMapStage& stage) {
    // Taps on stages do nothing in automatic play, which starts the same routine through
    // TakeAutoStep.
    if (IsManual() && Begin(Proc::MoveWait)) Start(ProcClickStage(stage));
}

// Takes a handle and not a reference, since the routine goes on after the tap's call has returned.
Routine QuestMapSceneController::ProcClickStage(Handle<CommonMapStage> stage) {
    const InputHold hold;
    Log::Debug("OnSelectStage {}", stage->Id());
    // Goes on only if the stage holds a party to select, or if a selected party can move or fight
    // there. An empty stage tapped with nothing selected ends here.
    if (!stage->GetPlayer() && !(selectUnit && stage->IsBattleStartOrMoveStage())) co_return SetRun();
    AppSound::PlaySe(AppSound::se_map_idou, "Map");
    // A party on the stage takes precedence over a move, so tapping it changes the selection.
    if (stage->GetPlayer()) {
        Select(stage->GetPlayer());
        co_return SetRun();
    }

    MapShareData::SetTargetStageId(stage->Id());
    if (stage->IsMoveableStage()) {
        selectUnit->MoveTo(stage);
        // A plain move sends no request, so the party's record must be told of the new place here.
        MapPartyData::GetUserParty(GlobalMemoryData::Player().userId, selectUnit->PartyNo())->current_stage_id =
            stage->Id();
    } else if (co_await ConfirmBattle(stage)) {
        // StartBattle either leaves the scene or calls SetRun itself, so the lines below must not
        // run after it.
        co_return co_await StartBattle(stage);
    }
    Select(selectUnit);
    SetRun();
}

Task<bool> QuestMapSceneController::ConfirmBattle(Handle<CommonMapStage> stage) {
    // Automatic play is not asked, nor is a player who has the question switched off.
    if (!IsManual() || OptionSetting::GetBattleStartConfirm().Show != 1) co_return true;
    GreyButtons();
    map->ShowMoveTargetMark(stage);
    ReportToInitialTutorial(Step::QuestMapStageTap);
    const bool isAgreed = co_await sortieBar->ShowBattleStartConfirm();
    if (isAgreed) ReportToInitialTutorial(Step::QuestMapStageYesTap);
    co_return isAgreed;
}

// The party steps onto the stage before the server has answered, so its old stage is kept to take
// it back there after a refusal.
Task<> QuestMapSceneController::StartBattle(Handle<CommonMapStage> stage) {
    const Handle<CommonMapStage> from = selectUnit->Stage();
    MapShareData::SetSelectMap(stage->Id(), selectUnit->PartyNo());
    selectUnit->MoveTo(stage);
    Select(selectUnit);

    // The next scene is asked for only once the server has agreed. If either says no, the move is
    // undone.
    if (!co_await Requests::BattleStartRequest(stage->Id(), selectUnit->PartyNo()) ||
        !SetNextSceneState(Trigger::QuestBattle)) {
        selectUnit->MoveTo(from);
        Select(selectUnit);
        SetAutoSelect(MapAutoType::Manual); // Or it would ask the same again.
        co_return SetRun();
    }
    co_await Seconds(faceOffSeconds);
    AppSound::PlaySe(AppSound::se_map_battlestart, "Map");
    state = Proc::FadeOutWait;
    SceneFadeOutStart();
    co_await Until(LayerController::IsSceneFadeOutFinish);
    // Waits for the fade to finish, or the player would see the map being taken apart.
    data->DisposeForBattle();
    SceneSwitchStart();
}

// Automatic play

Routine QuestMapSceneController::ProcAutoSelect() {
    const InputHold hold;
    GreyButtons();
    // GreyButtons comes first, and these are enabled again because the choice is made with them.
    hud->AutoSelect().SetButtonsInteractable(true);
    SetAutoSelect(co_await hud->AutoSelect().Choose());
    SetRun();
}

// Without a party out every mode turns into manual. Only a real change drops the selection: from
// shortest to manual it goes, from manual to manual it stays.
void QuestMapSceneController::SetAutoSelect(MapAutoType mode) {
    if (!MapPartyData::HasSortieParty()) mode = MapAutoType::Manual;
    if (mode != MapShareData::QuestMapAutoMode()) Select(nullptr);
    MapShareData::SetQuestMapAutoMode(mode);
    hud->AutoSelect().InitAutoSelect(mode);
}

void QuestMapSceneController::TakeAutoStep() {
    // If this is refused, say by a lock on input, OnUpdate tries again in a later frame, since
    // runSince has not moved.
    if (!Begin(Proc::MoveWait)) return;
    const QuestMapAutoController pilot(*map, MapShareData::GetStageRouteList());
    const bool isShortest = MapShareData::QuestMapAutoMode() == MapAutoType::AutoShortest;
    if (const auto step = isShortest ? pilot.AutoShortest() : pilot.AutoComplete()) {
        Select(step->unit);
        Start(ProcClickStage(step->target));
    } else {
        // With no step left the mode must change, or OnUpdate would come back here after each
        // wait.
        SetAutoSelect(MapAutoType::Manual);
        SetRun();
    }
}

// The menu, and the end of all parties

Routine QuestMapSceneController::ProcMenu() {
    const InputHold hold;
    const QuestMapDialogs::Decision decision = co_await QuestMapDialogs::ShowMenuDialog();
    // A retirement that went through has left the scene, so SetRun must not follow. After a
    // refusal the map just goes on.
    if (decision == QuestMapDialogs::Decision::Retire && co_await Retire()) co_return;
    if (decision == QuestMapDialogs::Decision::Recovery) co_await Recover();
    SetRun();
}

// There is no way on but these two, so a refusal leads back to the question.
Task<> QuestMapSceneController::ProcExtermination() {
    state = Proc::OpWait;
    SetAutoSelect(MapAutoType::Manual);
    for (;;) {
        // The dialog does not end in Resume, so whatever is not Retire is a recovery.
        if (co_await QuestMapDialogs::ShowContinueConfirm() == QuestMapDialogs::Decision::Retire) {
            if (co_await Retire()) co_return;
        } else if (co_await Recover()) {
            co_return SetRun();
        }
    }
}

// The request has already stored the refilled parties; this clears the map to match, with no
// units, no selection and manual play. SetRun is left to the caller.
Task<bool> QuestMapSceneController::Recover() {
    if (!co_await Requests::RecoveryRequest()) co_return false;
    QuestMapDataController::PlayMusic();
    hud->ShowRun();
    data->ClearAllStageCharacter();
    MapShareData::SetSelectMap(0, 0);
    Select(nullptr);
    SetAutoSelect(MapAutoType::Manual);
    co_return true;
}

Task<bool> QuestMapSceneController::Retire() {
    if (!co_await Requests::RetireRequest()) co_return false;
    // Must be read before ResumeClear, which clears what it is read from.
    const Trigger fromQuest = MapShareData::IsResume() ? Trigger::MyPage : Trigger::Quest;
    if (MapShareData::IsQuestMap()) MapShareData::ResumeClear(); // Else the arena's result does.
    // The run is over, so there is no staying here.
    if (!ChangeScene(MapShareData::IsQuestMap() ? fromQuest : Trigger::PvpResult)) ChangeScene(Trigger::MyPage);
    // Keeps taps and automatic play from starting anything while the scene changes.
    state = Proc::FadeOutWait;
    co_return true;
}

} // namespace orvane
