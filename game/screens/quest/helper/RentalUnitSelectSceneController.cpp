/*
 * Runs the choice of a helper from the scene's start to the start of the quest. StartUp fetches
 * the helpers, loads their pictures, builds the rows and only then uncovers the screen. A press on
 * a row leads through Confirm and StartMap to the map scene, while the detail button opens the
 * owner's profile, which reports follow changes back to the row. The quest handed over at the
 * start is kept in `questMapParam` until StartMap needs it.
 */
#include "game/screens/quest/helper/RentalUnitSelectSceneController.h"

#include "engine/base/Log.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/friends/detail/CommonPlayerDetailManager.h"
#include "game/screens/quest/helper/HelperCard.h"
#include "game/screens/quest/helper/RentalUnitController.h"
#include "game/server/Send.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// The last question before a quest starts: it shows the chosen helper.
class RentalUnitConfirmDialog : public CommonDialogBase {
public:
    explicit RentalUnitConfirmDialog(api::HelperUserCharacter helper) : helper(std::move(helper)) {}

private:
    void Initialize() override {
        SetText("最終確認");
        BindParts<HelperCard>(Front()).Show(helper);
        const Part<Button> ok(Front(), "OkButton");
        ok->SetLabelText("クエスト開始");
        SetAnswerButton(*ok, DialogAnswer::Ok);
    }

    // The dialog's own copy, so it does not depend on the row's record while it waits for an
    // answer.
    api::HelperUserCharacter helper;
};

const auto rentalUnitSelectSceneElement =
    ElementType::Behaviour<RentalUnitSelectSceneController>("RentalUnitSelectSceneController");

// StartMap hands this to Send together with the request. The stamina is set to the server's
// figure; no cost is subtracted here.
void StoreMapStart(const api::MapStartRequest::ResponseParam& answer) {
    MapShareData::SetMapData(MakeShared<api::Map>(answer.map));
    MapShareData::SetNowLoading(MakeShared<api::NowLoading>(answer.now_loading));
    GlobalMemoryData::Player().SetStamina(answer.stamina);
}

} // namespace

void RentalUnitSelectSceneController::Read(const Attributes& attributes) {
    uiPanel = attributes.Part("uiPanel");
}

void RentalUnitSelectSceneController::SceneStart() {
    // Given a pointer, any_cast returns null for an empty or differently typed parameter instead
    // of throwing; `questMapParam` then keeps its initial values.
    if (const auto* handed = std::any_cast<api::MapStartRequest::RequestParam>(&GetSceneStateParam()))
        questMapParam = *handed;
    Start(StartUp());
}

Routine RentalUnitSelectSceneController::StartUp() {
    // A local of the coroutine, so it lasts across each co_await and ends on the early return as
    // well.
    const InputHold hold;
    AppSound::PlayBgm(AppSound::bgm_mainbgm, "RentalUnit");
    const auto answer = co_await Send(api::QuestHelperGetRequest{});
    if (!answer) co_return GoBackUnopened();
    // Must finish before the rows are made, because HelperCard::Show takes the icon frames and the
    // character icons from loaded archives.
    co_await LoadArchives(answer->helper_user_character);

    Instantiate(PathConstant::Common::UI::AssetBG, *uiPanel);
    const Handle<RentalUnitController> list = Instantiate("RentalUnitSelect", *uiPanel).Add<RentalUnitController>();
    for (const api::HelperUserCharacter& helper : answer->helper_user_character) AddRow(*list, helper);

    // The rows exist by now, so the screen does not open on an unfilled list. ComeIn has to come
    // after them, as it sorts only the rows already made.
    co_await UncoverScreen();
    co_await list->ComeIn();
}

Task<> RentalUnitSelectSceneController::LoadArchives(std::vector<api::HelperUserCharacter> helpers) {
    std::vector<std::string> paths{Archives::rentalUnit, PathConstant::Common::UI::IconFrame::Path};
    // One path for each helper, so two helpers with the same character put the same path in twice.
    for (const api::HelperUserCharacter& helper : helpers)
        paths.push_back(UserContainer::GetCharacterKeyIcon(helper.character_id));
    // Kept in a member, because the rows go on using the pictures after this coroutine has ended.
    assets = co_await AppAssetManager::Load(std::move(paths));
}

void RentalUnitSelectSceneController::AddRow(RentalUnitController& list, const api::HelperUserCharacter& helper) {
    RentalUnitContent& row = list.MakeContent(helper);
    row.Clicked.Connect(this, [this, &row] { Start(Confirm(row.Info())); });
    row.DetailClicked.Connect(this, [this, &row] { ShowOwner(row); });
}

void RentalUnitSelectSceneController::ShowOwner(RentalUnitContent& row) {
    Log::Debug("OnClickContentDetail{}", row.Info().user_name);
    // The profile is that of the helper's owner. A new follow state goes into the row's record as
    // well as its marks; the callback's second value is not used.
    CommonPlayerDetailManager::ShowOther(row.Info().user_id,
                                         {&row, [&row](int followCondition, int) { row.UpdateInfo(followCondition); }});
}

// Takes the record by value: the coroutine is suspended while the dialog is open, and a reference
// would have to stay valid all that time.
Routine RentalUnitSelectSceneController::Confirm(api::HelperUserCharacter helper) {
    const InputHold hold;
    auto& dialog = OpenDialog<RentalUnitConfirmDialog>("RentalUnitConfirmDialog", DialogSizeType::SMALL, helper);
    const bool isAccepted = co_await dialog.Answer() == DialogAnswer::Ok;
    // The order of the two conditions matters: the request is sent only after Ok, and the scene
    // changes only if it succeeds. Otherwise the list stays, and another helper can be chosen.
    if (isAccepted && co_await StartMap(helper.helper_character_id)) ChangeScene(SceneFlow::Trigger::QuestMap);
}

Task<bool> RentalUnitSelectSceneController::StartMap(std::int64_t helperCharacterId) {
    // Comes first, because the request below is built from the parameter stored here.
    MapShareData::SetQuestMapParam(questMapParam.map_id, questMapParam.user_quest_id, helperCharacterId);
    const auto answer =
        co_await ShowWaitingFor(Send(api::MapStartRequest{*MapShareData::GetQuestMapParam()}, StoreMapStart));
    co_return bool(answer);
}

} // namespace orvane
