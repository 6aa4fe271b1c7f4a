/*
 * Drives the panel that shows the yell box beside the list of calls. ShowTreasure copies the
 * container's treasure into this component, and the box, the clock and the dialogs read that copy,
 * so it has to run before them. A row that has sent its yell reports through Sent; OnYellSent then
 * removes the row, takes up the new treasure and plays the thanks. The box picture changes apart
 * from the numbers, through ShowBox.
 */
#include "game/screens/coop/yell/MultiYellTreasureBoxController.h"

#include "engine/scene/Template.h"
#include "game/data/coop/MultiYellTreasureBoxContainer.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/yell/MultiYellTarget.h"
#include "game/screens/coop/yell/YellDialogs.h"
#include "game/screens/coop/yell/YellRequests.h"
#include "game/server/AppTime.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

using Container = MultiYellTreasureBoxContainer;

static const auto multiYellTreasureBoxCheck =
    PartsCheck::Of<MultiYellTreasureBoxController::Parts>(Archives::multiTop, "MultiYellTreasureBox");

void MultiYellTreasureBoxController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.rewardCheck->Clicked.Connect(this, [this] { OpenMultiYellRewardCheckDialog(*treasure); });
    parts.update->Clicked.Connect(this, [this] { Start(Refresh()); });
    PlayNamed(*parts.boxPanel, "Begin");
    PlayNamed(*parts.listPanel, "Begin");
    ShowTreasure();
    ShowBox();
    ShowRequests();
}

void MultiYellTreasureBoxController::OnUpdate() {
    const std::int64_t now = AppTime::GetNowTime();
    // The exchange stores the new time and returns the old one, so the text is rebuilt only when
    // the second changes.
    if (std::exchange(shownTime, now) != now) parts.openTime->SetText(treasure->OpenTimeText(now));
}

void MultiYellTreasureBoxController::ShowNews() {
    // Yells received while there is no present growth fall through to the rewards.
    if (HasNewGrowth())
        Start(ShowGrowth());
    else if (treasure->record.receive_yell_number > 0 && treasure->PresentGrowth())
        OpenMultiYellCheckDialog(*treasure);
    else if (!treasure->record.yell_treasure_reward_list.empty())
        OpenMultiYellRewardDialog(treasure->record);
}

void MultiYellTreasureBoxController::ShowTreasure() {
    // The container must hold a treasure by now, since the result is dereferenced at once.
    treasure.emplace(*Container::MultiYellTreasure());
    parts.openTime->SetText(treasure->OpenTimeText(AppTime::GetNowTime()));
    parts.totalYells->SetText(treasure->TotalYellsText());
    parts.growthPower->SetText(Localization::GetText(treasure->GrowthText()));
}

void MultiYellTreasureBoxController::ShowBox() {
    const YellTreasure::Growth growth = treasure->PresentGrowth();
    // Without a present growth the box keeps the picture and name it has.
    if (!growth) return;
    parts.box->SetSprite(growth->resource_path);
    parts.boxName->SetText(treasure->master->name);
}

void MultiYellTreasureBoxController::ShowRequests() {
    parts.content->DestroyChildren();
    const std::vector<Container::Request> requests = Container::GetAllMultiSupportRequest();
    for (const Container::Request& request : requests) {
        const Handle<Node> row = Instantiate("MultiYellTarget", *parts.content);
        row->SetName(fmt::format("MultiYellTarget_{}_{}", request->multi_battle_result_id, request->yell_type));
        row->Add<MultiYellTarget>(*request).Sent.Connect(this, [this, row] { OnYellSent(*row); });
    }
    parts.noRequests.SetActive(requests.empty());
}

Routine MultiYellTreasureBoxController::ShowGrowth() {
    // The old picture stays until the dialog is answered; only then does ShowBox put up the new
    // one.
    co_await OpenMultiYellTreasureBoxGrowthDialog(*treasure).Answer();
    ShowBox();
}

void MultiYellTreasureBoxController::OnYellSent(Node& row) {
    row.Destroy();
    // MultiYellTarget has already deleted the call from the container, so the emptiness test is
    // right without rebuilding the list.
    parts.noRequests.SetActive(Container::GetAllMultiSupportRequest().empty());
    ShowTreasure();
    PlayNamed(parts.box.GetNode(), "Cheer");
    parts.thanks->SetOpacity(1);
    PlayNamed(*parts.thanks, "Cheer");
    // Must follow ShowTreasure, or HasNewGrowth would judge the treasure from before the yell.
    if (HasNewGrowth()) Start(ShowGrowth());
}

Routine MultiYellTreasureBoxController::Refresh() {
    const InputHold hold;
    if (!co_await FetchSupportRequests()) co_return;
    ShowRequests();
}

} // namespace orvane
