#pragma once

#include "engine/ui/Layout.h"
#include "engine/ui/ScrollArea.h"
#include "game/framework/list/RecyclingList.h"

namespace orvane {

// A row of a `ScrollView`, whatever it shows. Its edges are heights in the content, whose top is 0.
class ScrollCellBase : public BaseRect {
public:
    // The item that it shows.
    int DataIndex() const { return dataIndex; }

    float Height() const { return GetNode().Size().y; }
    void SetHeight(float height) { GetNode().SetSize({GetNode().Size().x, height}); }
    float Top() const { return GetNode().Position().y + GetNode().LocalRect().max.y; }
    void SetTop(float y) { GetNode().SetPosition({GetNode().Position().x, y - GetNode().LocalRect().max.y}); }
    float Bottom() const { return Top() - Height(); }

    // For whoever makes the cell to call; the view does not.
    virtual void Initialize(Node& parent) = 0;

private:
    friend class ScrollViewBase;

    int dataIndex = 0;
};

template <class T> class ScrollCell : public ScrollCellBase {
public:
    virtual void UpdateContent(const T& item) = 0;
};

// A vertical list of records, whose cells may differ in height. Its node holds a scroll area with the part
// "Viewport/Content". This is the half that does not depend on the items' type; screens derive from `ScrollView`.
class ScrollViewBase : public RecyclingList {
public:
    Padding padding;            // Above the first item and below the last.
    Padding visibleRectPadding; // How far beyond the view cells are kept.

    virtual void Initialize(Node& controller);
    Handle<ScrollArea> CachedScrollRect();
    void SetScrollPosChangeEventAttach();
    void SetScrollPosChangeEventDetach();
    void SetSpacingHeight(float height) { spacingHeight = height; }

    // Shows the items as they are now, from where the list stands.
    void UpdateContents();
    // For a new list: `RemoveAllCell`, go back to the top, then `UpdateContents`.
    void ResetScrollViewPosition();

    // The steps of the above.
    void UpdateContentsSize();
    void UpdateVisibleRect();
    void FillVisibleRectWithCells();
    // A direction is +1 towards the end of the list and -1 towards its start.
    void ReuseCells(int direction);
    void OnScrollPosChanged();

    // From the top down.
    std::vector<Handle<ScrollCellBase>> Cells() const;

protected:
    // A new node with a cell on it.
    virtual Node& CreateCellObject() = 0;
    virtual float GetScrollCellHeightAtIndex(int index) const = 0; // Above 0.
    // Hears after each scroll which indexes the first and the last cell have.
    virtual void RefreshPage(int /*firstIndex*/, int /*lastIndex*/, int /*direction*/) {}

private:
    virtual int ItemCount() const = 0;
    virtual void Fill(ScrollCellBase& cell, int index) = 0;

    Node& CreateCellForIndex(int index) override;
    void UpdateCellForIndex(Node& node, int index) override;
    // As if all items beyond the last had no height.
    float TopOf(int index) const { return tops[std::min<std::size_t>(index, tops.size() - 1)]; }
    float BottomOf(int index) const { return TopOf(index + 1) + spacingHeight; }

    Handle<ScrollArea> scrollArea;
    Handle<Node> content;
    Connection scrolled = Connection::None;
    float spacingHeight = 4;
    std::vector<float> tops{0}; // Of each item, and of one more.
    float visibleTop = 0;
    float visibleBottom = 0;
    float prevScrollY = 0;
    // Which items have cells: from the first on and before `end`, which may lie beyond the list.
    int first = 0;
    int end = 0;
};

template <class T> class ScrollView : public ScrollViewBase {
public:
    // The items, in their order. A change shows at the next `UpdateContents`.
    std::vector<T> scrollCellDataList;

private:
    int ItemCount() const final { return static_cast<int>(scrollCellDataList.size()); }
    void Fill(ScrollCellBase& cell, int index) final {
        dynamic_cast<ScrollCell<T>&>(cell).UpdateContent(scrollCellDataList[index]);
    }
};

} // namespace orvane
