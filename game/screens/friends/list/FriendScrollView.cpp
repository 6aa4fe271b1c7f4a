#include "game/screens/friends/list/FriendScrollView.h"

#include "game/screens/friends/list/FriendContent.h"

namespace orvane {
namespace {

constexpr float rowGap = 4;
constexpr int rowsInView = 4;
constexpr int mostRows = 10'000;

} // namespace

void FriendScrollView::OnCreate() {
    Initialize(GetNode());
    SetSpacingHeight(rowGap);
    Node& sample = CreateCellObject();
    rowHeight = sample.Size().y;
    sample.Destroy();
}

Node& FriendScrollView::CreateCellObject() {
    return FriendContent::Create(*CachedScrollRect()->Content()).GetNode();
}

int FriendScrollView::PageCount() const {
    return (static_cast<int>(scrollCellDataList.size()) + countPerPage - 1) / countPerPage;
}

void FriendScrollView::Show(const Page& page, ScrollDir direction) {
    const int total = std::clamp(page.total, 0, mostRows);
    scrollCellDataList.assign(total, {});
    countPerPage = std::clamp(page.countPerPage, 1, mostRows);
    const int lastPage = std::max(PageCount() - 1, 0);
    currentPage = std::clamp(page.number, 0, lastPage);
    const int firstIndex = currentPage * countPerPage;
    const auto fitting = std::min<std::ptrdiff_t>(std::ssize(page.rows), total - firstIndex);
    std::ranges::copy_n(page.rows.begin(), fitting, scrollCellDataList.begin() + firstIndex);

    // Without room below it, a short last page would spring back over the boundary and load the one before.
    const float pitch = rowHeight + rowGap;
    const float lastPageHeight = static_cast<float>(total - lastPage * countPerPage) * pitch - rowGap;
    padding.bottom = lastPage > 0 ? std::max(GetNode().Size().y - lastPageHeight, 0.0f) : 0;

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
    const int lastPage = std::min(lastIndex / countPerPage, PageCount() - 1);
    if (direction < 0 && firstPage < currentPage) PageLeft.Fire(ScrollDir::Prev);
    if (direction > 0 && lastPage > currentPage) PageLeft.Fire(ScrollDir::Next);
}

} // namespace orvane
