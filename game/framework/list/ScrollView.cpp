/*
 * Lays out rows of differing height and keeps cells only for those near the view. UpdateContents
 * measures the items into a table of their tops, then works out the visible span and moves the
 * window of items over it. A scroll repeats the last two steps against the same table, so changed
 * items need UpdateContents again. Initialize must come first, since it finds the content node
 * that the rest moves and measures.
 */
#include "game/framework/list/ScrollView.h"

namespace orvane {

void ScrollViewBase::Initialize(Node&) {
    content = GetNode().Find("Viewport/Content");
    SetScrollPosChangeEventAttach();
}

Handle<ScrollArea> ScrollViewBase::CachedScrollRect() {
    if (!scrollArea) scrollArea = GetNode().GetBelow<ScrollArea>();
    return scrollArea;
}

void ScrollViewBase::SetScrollPosChangeEventAttach() {
    // Detaching first keeps a repeated call from connecting the handler twice.
    SetScrollPosChangeEventDetach();
    scrolled = CachedScrollRect()->Scrolled.Connect(this, [this](Vec2) { OnScrollPosChanged(); });
}

void ScrollViewBase::SetScrollPosChangeEventDetach() {
    CachedScrollRect()->Scrolled.Disconnect(std::exchange(scrolled, Connection::None));
}

void ScrollViewBase::UpdateContents() {
    UpdateContentsSize();
    UpdateVisibleRect();
    // The old window is of no use once the cells are gone or the list has become shorter than its
    // start.
    if (ShownCells().empty() || first >= ItemCount()) first = end = 0;
    ForgetEntries();
    ReuseCells(1);
}

void ScrollViewBase::ResetScrollViewPosition() {
    content->SetPosition({});
    prevScrollY = 0;
}

void ScrollViewBase::UpdateContentsSize() {
    // Heights fall below 0 going down. With padding 10 above and below, spacing 4 and heights 50
    // and 30, the tops are -10, -64 and -98, and the content is 10 + 98 - 4 = 104 high.
    tops = {-padding.top};
    for (int index = 0; index < ItemCount(); ++index)
        tops.push_back(tops.back() - GetScrollCellHeightAtIndex(index) - spacingHeight);
    const float lastGap = ItemCount() > 0 ? spacingHeight : 0;
    content->SetSize({content->Size().x, padding.bottom - tops.back() - lastGap});
}

void ScrollViewBase::UpdateVisibleRect() {
    visibleTop = visibleRectPadding.top - content->Position().y;
    // The upper padding is taken off again because visibleTop already includes it. With the
    // content at 100, a view of 400 and paddings 20 and 30, the span runs from -80 to -530.
    visibleBottom = visibleTop - GetNode().Size().y - visibleRectPadding.top - visibleRectPadding.bottom;
}

void ScrollViewBase::ReuseCells(int direction) {
    // The window slides as a whole, so its length stays the same and the cells left behind serve
    // the items ahead. Cells are touched only after the loops, so a long jump fills none for the
    // items it skips.
    for (; direction > 0 && first < ItemCount() && BottomOf(first) > visibleTop; ++first) ++end;
    for (; direction < 0 && first > 0 && TopOf(end - 1) < visibleBottom; --first) --end;
    FillVisibleRectWithCells();
}

void ScrollViewBase::FillVisibleRectWithCells() {
    while (end < ItemCount() && TopOf(end) >= visibleBottom) ++end;
    while (first > 0 && BottomOf(first - 1) < visibleTop) --first;
    ShowEntries(first, std::min(end, ItemCount()));
}

void ScrollViewBase::OnScrollPosChanged() {
    UpdateVisibleRect();
    const float scrollY = content->Position().y;
    // The content moves up as the list scrolls towards its end, so a growing y means +1.
    const int direction = std::exchange(prevScrollY, scrollY) < scrollY ? 1 : -1;
    ReuseCells(direction);
    if (first < end) RefreshPage(first, end - 1, direction);
}

std::vector<Handle<ScrollCellBase>> ScrollViewBase::Cells() const {
    std::vector<Handle<ScrollCellBase>> cells;
    for (const Handle<Node>& node : ShownCells()) cells.push_back(node->Get<ScrollCellBase>());
    return cells;
}

Node& ScrollViewBase::CreateCellForIndex(int index) {
    Node& node = CreateCellObject();
    node.SetParent(*content);
    // Whatever its template says, it hangs from the content's top.
    node.SetAnchors({node.GetPlacement().anchorMin.x, 1}, {node.GetPlacement().anchorMax.x, 1});
    UpdateCellForIndex(node, index);
    return node;
}

void ScrollViewBase::UpdateCellForIndex(Node& node, int index) {
    node.SetName(std::to_string(index));
    ScrollCellBase& cell = *node.Get<ScrollCellBase>();
    cell.dataIndex = index;
    Fill(cell, index);
    // Height goes before top, because SetTop works from the upper edge of the cell's rectangle,
    // which depends on its height.
    cell.SetHeight(GetScrollCellHeightAtIndex(index));
    cell.SetTop(TopOf(index));
}

} // namespace orvane
