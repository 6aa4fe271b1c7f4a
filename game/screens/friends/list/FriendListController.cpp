#include "game/screens/friends/list/FriendListController.h"

#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/FriendRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

static const auto friendListChecks = {
    PartsCheck::Of<FriendListController::Parts>(Archives::friends, friendTemplate, "Follow"),
    PartsCheck::Of<FriendListController::Parts>(Archives::friends, friendTemplate, "Follower")};

void FriendListController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    parts.countLabel->SetText(tabType == FriendTabType::Follow ? "現在のフォロー数" : "現在のフォロワー数");
    BindSort(*parts.sortType, &FriendListSortInfo::SetNextSort);
    BindSort(*parts.sortOrder, &FriendListSortInfo::SetToggleSortOrder);
    view = parts.scroll->Add<FriendScrollView>();
    view->PageLeft.Connect(this, [this](ScrollDir direction) { RequestPage(direction); });
}

Task<> FriendListController::Create() {
    GetNode().SetActive(true);
    ShowSort();
    co_await UpdateFriendList(currentPage, ScrollDir::Next, *sortInfo);
}

void FriendListController::ShowSort() {
    parts.sortType->SetLabelText(sortInfo->GetSortTypeLabel());
    parts.sortOrder->SetLabelText(sortInfo->GetSortOrderLabel());
}

void FriendListController::BindSort(Button& button, void (FriendListSortInfo::*change)()) {
    button.SetOnClickEvent(this, [this, change] {
        FriendListSortInfo wanted = *sortInfo;
        (wanted.*change)();
        Start(Sort(wanted));
    });
}

// The new order counts only once there are rows in it.
Routine FriendListController::Sort(FriendListSortInfo wanted) {
    const InputHold hold;
    SetBusy(true);
    if (co_await UpdateFriendList(0, ScrollDir::Next, wanted)) *sortInfo = wanted;
    ShowSort();
    SetBusy(false);
}

void FriendListController::RequestPage(ScrollDir direction) {
    if (!InputLock::IsLock()) Start(TurnTo(currentPage + std::to_underlying(direction), direction));
}

Routine FriendListController::TurnTo(int page, ScrollDir direction) {
    const InputHold hold;
    SetBusy(true);
    co_await UpdateFriendList(page, direction, *sortInfo);
    SetBusy(false);
}

// The list stands still meanwhile.
void FriendListController::SetBusy(bool isBusy) {
    view->CachedScrollRect()->SetEnabled(!isBusy);
    isBusy ? LayerController::ShowWaiting() : LayerController::HideWaiting();
}

// After a refusal the list stays as it is.
Task<bool> FriendListController::UpdateFriendList(int page, ScrollDir direction, FriendListSortInfo order) {
    const api::FriendGetListRequest request{
        {.mode = std::to_underlying(tabType), .page = page, .sort = order.sortType, .order = order.sortOrder}};
    const auto answer = co_await Send(request);
    if (!answer) co_return false;

    const auto idOfOther =
        tabType == FriendTabType::Follow ? &api::UserFriend::follow_user_id : &api::UserFriend::user_id;
    const auto rows = co_await FriendContentData::Load(answer->friend_list, idOfOther);
    view->Show({rows, answer->page, answer->number_per_page, answer->total}, direction);
    currentPage = view->CurrentPage();
    parts.count->SetText(std::to_string(answer->total));
    parts.limit->SetText(fmt::format("/{}人", answer->max));
    parts.nobody.SetActive(answer->total <= 0);
    co_return true;
}

} // namespace orvane
