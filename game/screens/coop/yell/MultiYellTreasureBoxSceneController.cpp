/*
 * Runs the screen for answering other players' calls for yells, from the server requests to the
 * rows. Answers are stored in the container, and the panel reads them from there: the treasure
 * through its own copy, the calls afresh whenever the list is drawn. Visit fetches calls and
 * treasure, loads the archive, creates the panel, uncovers the screen and then tells the news.
 * After that a tap on a row leads to Yell and the update button to Refresh, and both redraw from
 * the container once the server has accepted.
 */
#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/coop/yell/YellDialogs.h"
#include "game/screens/coop/yell/YellTreasure.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/records/MultiRecords.h"
#include "game/server/requests/MultiRequests.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/layers/WaitingIndicator.h"
#include "game/ui/list/CellGrid.h"

#include <cstdint>
#include <optional>

namespace orvane {
namespace {

using CommonConstant::MULTI_YELL_TYPE;
using Container = MultiYellTreasureBoxContainer;

// The old calls go first, so a call that the server no longer lists disappears, and an empty
// answer empties the list.
void StoreRequests(const api::MultiGetSupportRequestRequest::ResponseParam& answer) {
    Container::DeleteAllMultiSupportRequest();
    for (const api::MultiSupportRequest& request : answer.multi_support_request_list)
        Container::SetMultiSupportRequest(request);
}

// Generic, so that it serves both the fetch and the yell: either answer carries update_user and
// the treasure.
constexpr auto storeTreasure = [](const auto& answer) {
    UserContainer::SetUpdateUserData(answer.update_user);
    Container::SetMultiYellTreasure(answer.multi_yell_treasure);
};

// Each call leaves its answer in the container, and is false after a refusal, whose message has been shown.
Task<bool> FetchSupportRequests() {
    co_return bool(co_await ShowWaitingFor(Send(api::MultiGetSupportRequestRequest{}, StoreRequests)));
}

Task<bool> FetchYellTreasure() {
    co_return bool(co_await ShowWaitingFor(Send(api::MultiGetYellTreasureRequest{}, storeTreasure)));
}

// The answer carries the treasure too, so the caller can redraw the box without another fetch.
Task<bool> SendYell(std::int64_t multiBattleResultId, int yellType) {
    const api::MultiSendYellRequest request{{multiBattleResultId, yellType}};
    co_return bool(co_await ShowWaitingFor(Send(request, storeTreasure)));
}

struct Look {
    int yellType;
    const char* background;
    const char* message;
};

// The type is stored in each entry and searched for, so the order of the table carries no meaning.
constexpr Look looks[] = {
    {MULTI_YELL_TYPE::START, "multi_clm_begin", "{0}が\nマルチバトルを始めたよ！気合いを届けよう！"},
    {MULTI_YELL_TYPE::GOOD_FIGHT, "multi_clm_well", "{0}が\n必死に戦っているぜ！俺たちで応援してやるか！"},
    {MULTI_YELL_TYPE::PINCH, "multi_clm_pinch", "{0}が\nピンチみたい！癒しのエールを届けて！"},
    {MULTI_YELL_TYPE::ANNIHILATION, "multi_clm_fall", "{0}が\n全滅しちまった！立ち上がれ！って応援だ！"},
};
constexpr Look unknownLook{0, "multi_clm_begin", ""}; // As the template has it.

// The row of a call for yells. A tap on it sends the yell.
struct MultiYellTarget {
    Part<Button> body{"MultiYellTarget"};
    Part<Text> age{"SupportRequestTime"};
    Part<Image> background{"YellTypeBackground"};
    Part<Text> message{"YellTypeMessage"};
    Part<Text> number{"YellNumber"};
};

const auto multiYellTargetCheck = PartsCheck::Of<MultiYellTarget>(Archives::multiTop, "MultiYellTarget");

// The box on the left and the calls for yells on the right, as the `MultiYellTreasureBoxContainer` holds them.
class MultiYellTreasureBoxController : public Component {
public:
    // What has happened since the last visit. Of a growth, new yells and last week's rewards, only the first that
    // applies is told.
    void ShowNews() {
        // A growth comes first. Yells received while there is no present growth fall through to
        // the rewards.
        if (HasNewGrowth())
            Start(ShowGrowth());
        else if (treasure->record.receive_yell_number > 0 && treasure->PresentGrowth())
            OpenMultiYellCheckDialog(*treasure);
        else if (!treasure->record.yell_treasure_reward_list.empty())
            OpenMultiYellRewardDialog(treasure->record);
    }

    void OnCreate() override {
        parts = BindParts<Parts>(GetNode());
        parts.rewardCheck->Clicked.Connect(this, [this] { OpenMultiYellRewardCheckDialog(*treasure); });
        parts.update->Clicked.Connect(this, [this] { Start(Refresh()); });
        PlayNamed(*parts.boxPanel, "Begin");
        PlayNamed(*parts.listPanel, "Begin");
        // ShowTreasure has to come first, because ShowBox reads the treasure that it sets.
        ShowTreasure();
        ShowBox();
        ShowRequests();
    }

    void OnUpdate() override {
        const std::int64_t now = AppTime::GetNowTime();
        // The exchange returns the time shown before, so repeated updates within one second do not
        // set the text again.
        if (std::exchange(shownTime, now) != now) parts.openTime->SetText(treasure->OpenTimeText(now));
    }

    struct Parts {
        Part<Node> boxPanel{"TreasureBoxPanel"};
        Part<Text> openTime{"OpenTime"};
        Part<Image> box{"TreasureBox"};
        Part<Node> thanks{"Thanks"};
        Part<Text> boxName{"TreasureBoxName"};
        Part<Button> rewardCheck{"RewardCheckButton"};
        Part<Text> growthPower{"YellGrowthPower"};
        Part<Text> totalYells{"TotalReceiveYellNumber"};
        Part<Node> listPanel{"YellListPanel"};
        Part<Button> update{"YellUpdateButton"};
        Part<Node> content{"Content"};
        Part<Node> noRequests{"NoRequests"};
    };

private:
    void ShowTreasure() {
        // The container must hold a treasure here; Visit sees to that by fetching it before the
        // panel is created. The panel works on this copy, so a later change in the container shows
        // only after another call.
        treasure.emplace(*Container::MultiYellTreasure());
        parts.openTime->SetText(treasure->OpenTimeText(AppTime::GetNowTime()));
        parts.totalYells->SetText(treasure->TotalYellsText());
        parts.growthPower->SetText(Localization::GetText(treasure->GrowthText()));
    }

    void ShowBox() {
        const YellTreasure::Growth growth = treasure->PresentGrowth();
        if (!growth) return;
        parts.box->SetSprite(growth->resource_path);
        parts.boxName->SetText(treasure->master->name);
    }

    void ShowRequests() {
        const std::vector<Container::Request> requests = Container::GetAllMultiSupportRequest();
        // The callback takes its own copy of the list, so its indices still fit if it is called
        // after this method ends or after the container has changed.
        const auto fill = [this, requests](int index, Node& row) { ShowRequest(*requests[index], row); };
        parts.content->Get<CellGrid>()->Show(static_cast<int>(requests.size()), {this, fill});
        parts.noRequests.SetActive(requests.empty());
    }

    void ShowRequest(const api::MultiSupportRequest& request, Node& row) {
        row.SetName(fmt::format("MultiYellTarget_{}_{}", request.multi_battle_result_id, request.yell_type));
        const auto target = BindParts<MultiYellTarget>(row);
        // Integer division drops the rest: 59 seconds give 0 minutes, 60 give 1 and 125 give 2.
        const std::int64_t minutes = (AppTime::GetNowTime() - request.support_request_time) / 60;
        target.age->SetText(minutes < 1 ? "直前" : fmt::format("{}分前", minutes));
        target.number->SetText(std::to_string(request.yell_number));
        // For a type that the table lacks, find yields its end, and unknownLook supplies a
        // background and an empty message.
        const Look* known = std::ranges::find(looks, request.yell_type, &Look::yellType);
        const Look& look = known == std::end(looks) ? unknownLook : *known;
        target.background->SetSprite(look.background);
        target.message->SetText(Format(Markup(look.message), request.user_name));
        // The request is copied, as the reference it came by may not last until the tap.
        target.body->SetOnClickEvent(this, [this, request] { Start(Yell(request)); });
    }

    bool HasNewGrowth() const { return treasure->HasGrown() && treasure->PresentGrowth(); }

    Routine ShowGrowth() {
        // Waiting for the answer keeps the old picture in place until the growth has been shown.
        co_await OpenMultiYellTreasureBoxGrowthDialog(*treasure).Answer();
        ShowBox();
    }

    // Takes the request by value, because the coroutine reads it again after the wait and must not
    // depend on the row's callback.
    Routine Yell(api::MultiSupportRequest request) {
        const InputHold hold;
        if (!co_await SendYell(request.multi_battle_result_id, request.yell_type))
            co_return Log::Warn("エール送信に失敗しました。");
        // The call has to leave the container before ShowRequests, which would otherwise list it
        // again.
        Container::DeleteMultiSupportRequest(request.multi_battle_result_id, request.yell_type);
        ShowRequests();
        ShowTreasure();
        PlayNamed(parts.box.GetNode(), "Cheer");
        parts.thanks->SetOpacity(1);
        PlayNamed(*parts.thanks, "Cheer");
        // HasNewGrowth reads the copy that ShowTreasure has just renewed, so this check cannot
        // move above it.
        if (HasNewGrowth()) Start(ShowGrowth());
    }

    Routine Refresh() {
        const InputHold hold;
        if (!co_await FetchSupportRequests()) co_return;
        ShowRequests();
    }

    Parts parts;
    // Empty until ShowTreasure first runs in OnCreate. The other methods count on it being set.
    std::optional<YellTreasure> treasure;
    // Zero differs from any present time, so the first update writes the text.
    std::int64_t shownTime = 0;
};

const auto multiYellTreasureBoxCheck =
    PartsCheck::Of<MultiYellTreasureBoxController::Parts>(Archives::multiTop, "MultiYellTreasureBox");

// The screen on which the player answers other players' calls for yells, and watches the week's box grow by it. Each
// visit fetches both anew; the header and the menu lead away.
class MultiYellTreasureBoxSceneController : public SceneBaseController {
private:
    void SceneStart() override {
        AppSound::PlayBgm(AppSound::bgm_mainbgm, "MultiYell");
        Start(Visit());
    }

    Routine Visit() {
        if (!co_await FetchSupportRequests()) co_return GoBackUnopened();
        // Ordering comes after the fetch, since StoreRequests rebuilds the list, and before the
        // panel draws it.
        Container::OrderByDescending();
        // A refusal of either fetch ends the visit before the panel exists.
        if (!co_await FetchYellTreasure()) co_return GoBackUnopened();
        assets = co_await AppAssetManager::Load({Archives::multiTop});

        Node& canvas = *GetNode().Child("Canvas");
        Instantiate(PathConstant::Common::UI::AssetBG, canvas);
        const Handle<MultiYellTreasureBoxController> screen =
            Instantiate("MultiYellTreasureBox", canvas).Add<MultiYellTreasureBoxController>();

        co_await UncoverScreen();
        // The news waits for the uncovered screen, as it may open a dialog.
        screen->ShowNews();
    }

    // Kept as a member so that the loaded assets are held beyond the end of Visit.
    LoadedAssets assets;
};

const auto multiYellTreasureBoxSceneElement =
    ElementType::Behaviour<MultiYellTreasureBoxSceneController>("MultiYellTreasureBoxSceneController");

} // namespace

} // namespace orvane
