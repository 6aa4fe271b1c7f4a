#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/coop/Departure.h"
#include "game/screens/coop/MultiRoomEntrance.h"
#include "game/screens/coop/MultiTopPanelController.h"
#include "game/screens/coop/MultiTopReceiver.h"
#include "game/screens/coop/join/MultiRoomSelectController.h"
#include "game/screens/coop/recruit/MultiSelectController.h"
#include "game/server/Send.h"
#include "game/server/requests/MultiRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

using CommonConstant::MULTI_BATTLE_RESUME_STATUS;
using Trigger = SceneFlow::Trigger;

constexpr char connectionLost[] = "サーバーとの接続が切れました。";
constexpr char brokenOff[] = "前回のバトルは、途中で中断されました。\n消費したスタミナなどは、すべてお返ししました。";

void StoreTop(const api::MultiTopRequest::ResponseParam& answer) {
    RelayManager::SetAppID(answer.app_id);
    MultiShareData::Get().userStampList = answer.user_stamp_list;
}

void StoreEnd(const api::MultiEndRequest::ResponseParam& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    MultiShareData::Get().multiResult = MakeShared<api::MultiResult>(answer.multi_result);
    MultiShareData::Get().multiRoomProperty = {}; // It would be that of an earlier battle.
}

Task<> FetchStaminaAndQuartz() {
    using CommonConstant::GET_MYPAGE_RESPONSE;
    const api::MypageGetRequest request{{.get_flags = GET_MYPAGE_RESPONSE::STAMINA | GET_MYPAGE_RESPONSE::CURRENCY}};
    const auto store = [](const api::MypageGetRequest::ResponseParam& answer) {
        GlobalMemoryData::Player().SetStamina(answer.header_ui.stamina);
        GlobalMemoryData::Player().SetQuartz(answer.header_ui.quartz_free, answer.header_ui.quartz_charge);
    };
    co_await Send(request, store, {.isQuiet = true});
}

Task<> EnterRoomWithId(int roomId) {
    CoopRoom& room = RelayManager::Room();
    const auto listed = std::ranges::find(room.RoomList(), roomId,
                                          [](const CoopRoom::Listing& listing) { return listing.data.GetRoomId(); });
    if (listed != room.RoomList().end()) room.JoinRoom(listed->name);
    co_await RelayManager::Answered();
}

// The entrance to co-op. It connects to the room service, and leads back into an interrupted battle or on to its
// result; otherwise it shows one panel at a time: the top, the quest list, the room list or the waiting room. The
// connection outlives the scene only on the way to the battle.
class MultiTopSceneController : public SceneBaseController {
public:
    // From a list to the top panel, and from there out of the scene.
    void OnClickHeaderBackButton() override;

    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    void SceneDestroy() override;

    Routine Visit();
    // Each is true when the scene is being left.
    Task<bool> Resume(api::MultiResumeStatus status);
    Task<bool> FetchResult(int multiBattleId, bool isOver);
    Task<bool> LeaveIfOffline();
    Routine WatchConnection();

    void OpenTop(int supportRequestNumber);
    void SetMultiQuestSelectScene(const std::vector<api::MultiBattleList>& quests);
    void SetMultiRoomSelect(int roomId, const std::vector<MultiTopRoomItemData>& rooms);
    void ReturnToList(bool wasHost);
    void ShowOnly(const Component* panel);

    Handle<Node> canvas;
    LoadedAssets assets;
    std::optional<MultiRoomEntrance> entrance;
    Handle<MultiTopPanelController> top;
    Handle<MultiSelectController> questList; // Both lists are made when they are first opened.
    Handle<MultiRoomSelectController> roomList;
};

const auto multiTopSceneElement = ElementType::Behaviour<MultiTopSceneController>("MultiTopSceneController");

} // namespace

void MultiTopSceneController::Read(const Attributes& attributes) {
    canvas = attributes.Part("canvas");
}

void MultiTopSceneController::SceneStart() {
    Start(Visit());
}

void MultiTopSceneController::SceneDestroy() {
    if (NextSceneState() == Trigger::MultiBattle) return;
    MultiTopReceiver::Remove();
    RelayManager::Disconnect();
}

void MultiTopSceneController::OnClickHeaderBackButton() {
    if (top && !top->IsActive()) return ShowOnly(top.Get());
    SceneBaseController::OnClickHeaderBackButton();
}

Routine MultiTopSceneController::Visit() {
    const auto answer = co_await Send(api::MultiTopRequest{}, StoreTop);
    if (!answer || !co_await Send(api::ItemGetRequest{}, UserContainer::SetItemRequestResponse))
        co_return GoBackUnopened();
    assets = co_await AppAssetManager::Load(
        {Archives::multiTop, Archives::multiStamps, PathConstant::Common::UI::IconFrame::Path});

    MultiShareData::Get().isResume = false;
    RelayManager::Room().LeaveRoom(); // A room that was not left as it should have been; a resume enters it anew.
    co_await RelayManager::Create();
    if (co_await Resume(answer->multi_resume_status) || co_await LeaveIfOffline()) co_return;

    AppSound::PlayBgm(AppSound::bgm_mainbgm, "MultiTop");
    OpenTop(answer->support_request_number);
    co_await UncoverScreen();
    co_await WatchConnection();
}

// A battle whose room is gone is over. But without the room service nobody knows, so it is left as it is.
Task<bool> MultiTopSceneController::Resume(api::MultiResumeStatus status) {
    const api::MultiResume& battle = status.multi_resume;
    const bool isOver = status.resume_status == MULTI_BATTLE_RESUME_STATUS::REWARD;
    if (isOver) co_return co_await FetchResult(battle.multi_battle_id, isOver);
    if (status.resume_status != MULTI_BATTLE_RESUME_STATUS::RESUME) co_return false;

    if (!co_await SetOut(battle.multi_battle_id, battle.multi_battle_result_id, 0)) co_return false;
    co_await EnterRoomWithId(battle.room_id);
    if (!RelayManager::IsConnected()) co_return false;
    if (!RelayManager::Room().InRoom()) co_return co_await FetchResult(battle.multi_battle_id, isOver);
    MultiShareData::Get().isResume = true;
    co_return ChangeScene(Trigger::MultiBattle);
}

// One that is over without a result was broken off by the service, which has given back what it cost.
Task<bool> MultiTopSceneController::FetchResult(int multiBattleId, bool isOver) {
    const auto answer = co_await Send(api::MultiEndRequest{{.multi_battle_id = multiBattleId}}, StoreEnd);
    if (!answer) co_return false;
    if (!answer->multi_result.result_member.empty()) co_return ChangeScene(Trigger::MultiResult);
    if (!isOver) co_return false;
    co_await FetchStaminaAndQuartz();
    co_await Tell(
        {.title = "マルチバトル", .text = brokenOff, .layer = DialogLayer::Error, .mood = DialogMood::Worried});
    co_return false;
}

// Homewards, because another try would only come here again.
Task<bool> MultiTopSceneController::LeaveIfOffline() {
    if (RelayManager::IsConnected()) co_return false;
    co_await Tell({.title = "エラー", .text = connectionLost, .layer = DialogLayer::Error});
    co_return ChangeScene(Trigger::Back);
}

// Whoever is paying goes on to the battle, which finds its own way back into the room.
Routine MultiTopSceneController::WatchConnection() {
    co_await Until([this] { return !RelayManager::IsConnected() && !entrance->IsSettingOut(); });
    if (NextSceneState()) co_return;
    entrance->Halt();
    top->StopRoutines();
    if (roomList) roomList->StopRoutines();
    LayerController::HideAllDialog();
    co_await Tell({.title = "エラー", .text = connectionLost, .mood = DialogMood::Hurt});
    ChangeScene(Trigger::MultiTop);
}

void MultiTopSceneController::OpenTop(int supportRequestNumber) {
    Instantiate("MultiBackdrop", *canvas);
    entrance.emplace(*canvas, MultiTopReceiver::Add());
    entrance->Entered.Connect(this, [this] { ShowOnly(nullptr); });
    entrance->Left.Connect(this, [this](bool wasHost) { ReturnToList(wasHost); });
    entrance->TurnedAway.Connect(this, [this] { roomList->Reload(); }); // The room may be gone.
    entrance->Departed.Connect(this, [this] { ChangeScene(Trigger::MultiBattle); });

    top = Instantiate("MultiTop", *canvas).Add<MultiTopPanelController>(supportRequestNumber);
    top->QuestsFetched.Connect(this, [this](const auto& quests) { SetMultiQuestSelectScene(quests); });
    top->RoomsFound.Connect(this, [this](int roomId, const auto& rooms) { SetMultiRoomSelect(roomId, rooms); });
    top->YellClicked.Connect(this, [this] { ChangeScene(Trigger::MultiYellTreasureBox); });
}

void MultiTopSceneController::SetMultiQuestSelectScene(const std::vector<api::MultiBattleList>& quests) {
    if (!questList) {
        questList = Instantiate("MultiSelect", *canvas).Add<MultiSelectController>(quests);
        questList->Chosen.Connect(this, [this](const api::MultiBattleList& quest) { entrance->Recruit(quest); });
    }
    ShowOnly(questList.Get());
}

void MultiTopSceneController::SetMultiRoomSelect(int roomId, const std::vector<MultiTopRoomItemData>& rooms) {
    if (!roomList) {
        roomList = Instantiate("MultiJoinSelect", *canvas).Add<MultiRoomSelectController>();
        roomList->Chosen.Connect(this, [this](const MultiTopRoomItemData& room) { entrance->Join(room); });
    }
    ShowOnly(roomList.Get());
    roomList->Initialize(roomId, rooms);
}

void MultiTopSceneController::ReturnToList(bool wasHost) {
    if (wasHost) return ShowOnly(questList.Get());
    ShowOnly(roomList.Get());
    roomList->Reload();
}

void MultiTopSceneController::ShowOnly(const Component* panel) {
    for (Component* each : std::initializer_list<Component*>{top.Get(), questList.Get(), roomList.Get()})
        if (each) each->GetNode().SetActive(each == panel);
}

} // namespace orvane
