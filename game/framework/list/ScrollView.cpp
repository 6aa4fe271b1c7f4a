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
    SetScrollPosChangeEventDetach();
    scrolled = CachedScrollRect()->Scrolled.Connect(this, [this](Vec2) { OnScrollPosChanged(); });
}

void ScrollViewBase::SetScrollPosChangeEventDetach() {
    CachedScrollRect()->Scrolled.Disconnect(std::exchange(scrolled, Connection::None));
}

void ScrollViewBase::UpdateContents() {
    UpdateContentsSize();
    UpdateVisibleRect();
    if (cells.empty()) {
        CreateFirstCell();
    } else {
        UpdateCellForIndex(*cells.front(), cells.front()->DataIndex());
        for (std::size_t place = 1; place < cells.size(); ++place) {
            UpdateCellForIndex(*cells[place], cells[place - 1]->DataIndex() + 1);
            cells[place]->SetTop(cells[place - 1]->Bottom() - spacingHeight);
        }
    }
    FillVisibleRectWithCells();
}

void ScrollViewBase::RemoveAllCell() {
    for (const Handle<ScrollCellBase>& cell : std::exchange(cells, {}))
        if (cell) cell->GetNode().Destroy();
}

void ScrollViewBase::ResetScrollViewPosition() {
    content->SetPosition({});
    prevScrollY = 0;
}

void ScrollViewBase::UpdateContentsSize() {
    float height = padding.top + padding.bottom + spacingHeight * std::max(ItemCount() - 1, 0);
    for (int index = 0; index < ItemCount(); ++index) height += GetScrollCellHeightAtIndex(index);
    content->SetSize({content->Size().x, height});
}

void ScrollViewBase::UpdateVisibleRect() {
    visibleTop = visibleRectPadding.top - content->Position().y;
    visibleBottom = visibleTop - GetNode().Size().y - visibleRectPadding.top - visibleRectPadding.bottom;
}

void ScrollViewBase::CreateFirstCell() {
    float top = -padding.top;
    for (int index = 0; index < ItemCount(); ++index) {
        const float bottom = top - GetScrollCellHeightAtIndex(index);
        if (bottom <= visibleTop && top >= visibleBottom) return CreateCellForIndex(index).SetTop(top);
        top = bottom - spacingHeight;
    }
}

void ScrollViewBase::FillVisibleRectWithCells() {
    if (cells.empty()) return;
    while (true) {
        const int index = cells.back()->DataIndex() + 1;
        const float top = cells.back()->Bottom() - spacingHeight;
        if (index >= ItemCount() || top < visibleBottom) break;
        CreateCellForIndex(index).SetTop(top);
    }
    while (true) {
        const int index = cells.front()->DataIndex() - 1;
        const float bottom = cells.front()->Top() + spacingHeight;
        if (index < 0 || index >= ItemCount() || bottom >= visibleTop) break;
        CreateCellForIndex(index).SetBottom(bottom);
        std::ranges::rotate(cells, cells.end() - 1);
    }
}

void ScrollViewBase::ReuseCells(int direction) {
    if (cells.empty()) return;
    // Having as many cells as items is not enough: after a pull past the end, or a shrink, some lie beyond the list.
    if (cells.front()->DataIndex() == 0 && std::ssize(cells) >= ItemCount()) return;
    while (direction > 0 && cells.front()->Bottom() > visibleTop) {
        const float top = cells.back()->Bottom() - spacingHeight;
        UpdateCellForIndex(*cells.front(), cells.back()->DataIndex() + 1);
        cells.front()->SetTop(top);
        std::ranges::rotate(cells, cells.begin() + 1);
    }
    while (direction < 0 && cells.back()->Top() < visibleBottom && cells.front()->DataIndex() >= 1) {
        const float bottom = cells.front()->Top() + spacingHeight;
        UpdateCellForIndex(*cells.back(), cells.front()->DataIndex() - 1);
        cells.back()->SetBottom(bottom);
        std::ranges::rotate(cells, cells.end() - 1);
    }
    FillVisibleRectWithCells();
}

void ScrollViewBase::OnScrollPosChanged() {
    UpdateVisibleRect();
    const float scrollY = content->Position().y;
    const int direction = std::exchange(prevScrollY, scrollY) < scrollY ? 1 : -1;
    ReuseCells(direction);
    if (!cells.empty()) RefreshPage(cells.front()->DataIndex(), cells.back()->DataIndex(), direction);
}

void ScrollViewBase::UpdateCellForIndex(ScrollCellBase& cell, int index) {
    const bool hasItem = index >= 0 && index < ItemCount();
    cell.dataIndex = index;
    cell.GetNode().SetActive(hasItem);
    if (!hasItem) return;
    Fill(cell, index);
    cell.SetHeight(GetScrollCellHeightAtIndex(index));
}

ScrollCellBase& ScrollViewBase::CreateCellForIndex(int index) {
    Node& node = CreateCellObject();
    ScrollCellBase& cell = *node.Get<ScrollCellBase>();
    node.SetParent(*content);
    // Whatever its template says, it hangs from the content's top.
    node.SetAnchors({node.GetPlacement().anchorMin.x, 1}, {node.GetPlacement().anchorMax.x, 1});
    UpdateCellForIndex(cell, index);
    cells.emplace_back(cell);
    return cell;
}

} // namespace orvane
