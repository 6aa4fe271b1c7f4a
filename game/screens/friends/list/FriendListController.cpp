/*
 * Pages through the followed players or the followers in one long scrolling list. The view holds a
 * place for every row of the capped total, but data just for the current page. Scrolling over a
 * page's edge fires PageLeft, upon which the controller fetches the neighbouring page and hands it
 * to the view's Show. The sort buttons fetch page 0 in the new order by the same route.
 */
#include "game/screens/friends/list/FriendListController.h"

#include "engine/base/AtEnd.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/FriendRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr float rowGap = 4;
constexpr int rowsInView = 4;
constexpr int mostRows = 10'000;

const auto friendListChecks = {
    PartsCheck::Of<FriendListController::Parts>(Archives::friends, friendTemplate, "Follow"),
    PartsCheck::Of<FriendListController::Parts>(Archives::friends, friendTemplate, "Follower")};

} // namespace

void FriendScrollView::OnCreate() {
    Initialize(GetNode());
    SetSpacingHeight(rowGap);
    // The height of a row is read from a real cell, so one is made, measured and destroyed.
    Node& sample = CreateCellObject();
    rowHeight = sample.Size().y;
    sample.Destroy();
}

Node& FriendScrollView::CreateCellObject() {
    return FriendContent::Create(*CachedScrollRect()->Content()).GetNode();
}

int FriendScrollView::PageCount() const {
    // Rounds up: 45 rows at 20 a page give 64 / 20 = 3 pages, and no rows give 0.
    return (static_cast<int>(scrollCellDataList.size()) + countPerPage - 1) / countPerPage;
}

void FriendScrollView::Show(const Page& page, ScrollDir direction) {
    const int total = std::clamp(page.total, 0, mostRows);
    scrollCellDataList.assign(total, {});
    // At least 1, because it is a divisor. This and the list above must be set before PageCount
    // reads them.
    countPerPage = std::clamp(page.countPerPage, 1, mostRows);
    const int lastPage = std::max(PageCount() - 1, 0);
    currentPage = std::clamp(page.number, 0, lastPage);
    const int firstIndex = currentPage * countPerPage;
    // Rows that would run past the total are dropped: with 45 rows at 20 a page, the last page
    // starts at index 40 and takes 5 at most. The places of other pages stay null and show as
    // placeholders.
    const auto fitting = std::min<std::ptrdiff_t>(std::ssize(page.rows), total - firstIndex);
    std::ranges::copy_n(page.rows.begin(), fitting, scrollCellDataList.begin() + firstIndex);

    // Without room below it, a short last page would spring back over the boundary and load the one before.
    const float pitch = rowHeight + rowGap;
    // Five rows with a pitch of 104 take 5 * 104 - 4 = 516, so a view 700 high gets 184 of
    // padding.
    const float lastPageHeight = static_cast<float>(total - lastPage * countPerPage) * pitch - rowGap;
    padding.bottom = lastPage > 0 ? std::max(GetNode().Size().y - lastPageHeight, 0.0f) : 0;

    // Coming back from the page below, the view opens on this page's last rows: page 1, counted
    // from 0, at 20 a page opens at row 20 + 16 = 36.
    const int topRow = firstIndex + (direction == ScrollDir::Prev ? std::max(countPerPage - rowsInView, 0) : 0);
    RemoveAllCell();
    ResetScrollViewPosition();
    CachedScrollRect()->StopMovement();
    CachedScrollRect()->Content()->SetPosition({0, static_cast<float>(topRow) * pitch});
    UpdateContents();
}

// The scroll bar can leap over a boundary, so rows of another page count also when none of this one is in view.
void FriendScrollView::RefreshPage(int firstIndex, int lastIndex, int direction) {
    const int firstPage = firstIndex / countPerPage;
    // The cap keeps an index beyond the last row from asking for a page that does not exist.
    const int lastPage = std::min(lastIndex / countPerPage, PageCount() - 1);
    if (direction < 0 && firstPage < currentPage) PageLeft.Fire(ScrollDir::Prev);
    if (direction > 0 && lastPage > currentPage) PageLeft.Fire(ScrollDir::Next);
}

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
    button.Clicked.Connect(this, [this, change] {
        // A copy, so that the order in use survives a refusal; Sort then writes the old labels
        // back.
        FriendListSortInfo wanted = *sortInfo;
        (wanted.*change)();
        Start(Sort(wanted));
    });
}

// The new order counts only once there are rows in it.
Routine FriendListController::Sort(FriendListSortInfo wanted) {
    if (co_await Fetch(0, ScrollDir::Next, wanted)) *sortInfo = wanted;
    ShowSort();
}

void FriendListController::RequestPage(ScrollDir direction) {
    // A page edge crossed while input is locked is ignored, so a page that Fetch is still loading
    // is not asked for again.
    if (!InputLock::IsLock()) Start(TurnTo(currentPage + std::to_underlying(direction), direction));
}

Routine FriendListController::TurnTo(int page, ScrollDir direction) {
    co_await Fetch(page, direction, *sortInfo);
}

// The list stands still meanwhile.
Task<bool> FriendListController::Fetch(int page, ScrollDir direction, FriendListSortInfo order) {
    const InputHold hold;
    view->CachedScrollRect()->SetEnabled(false);
    // This runs after a refusal as well. It is declared after the hold, so scrolling is on again
    // before the input is released.
    const AtEnd release({this, [this] { view->CachedScrollRect()->SetEnabled(true); }});
    co_return co_await ShowWaitingFor(UpdateFriendList(page, direction, order));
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
    // The view may have clamped the server's page, and the next request has to count from the page
    // that is shown.
    currentPage = view->CurrentPage();
    parts.count->SetText(std::to_string(answer->total));
    parts.limit->SetText(fmt::format("/{}人", answer->max));
    parts.nobody.SetActive(answer->total <= 0);
    co_return true;
}

} // namespace orvane
