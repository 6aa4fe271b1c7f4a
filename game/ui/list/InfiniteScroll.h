#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Node.h"

#include <deque>

namespace orvane {

class ScrollArea;

// A component beside an `InfiniteScroll` that wants a say in how the list is built.
class IInfiniteScrollSetup {
public:
    // Both for each row as it is made,
    virtual void SetCellMax(int count) = 0;
    virtual void OnUpdateCell(int index, Node& row) = 0;
    // and this once all are there.
    virtual void OnPostSetupCells() = 0;

protected:
    ~IInfiniteScrollSetup() = default;
};

// A list of rows of one size, on the content of a scroll area. It makes just enough copies of its hidden row to cover
// the view; one that scrolls out at one end comes back at the other, so a long list costs no more than a short one.
// A row is named after the index that it shows.
class InfiniteScroll : public Component {
public:
    enum class Direction { Vertical, Horizontal };
    using Filler = Callback<int, Node&>;

    // Builds the list anew and scrolls to its start. `fill` shows an entry in a row, which may have shown another.
    void OnInitializeCell(int count, Filler fill);
    void ItemUpdate(int index, Node& row) const { fillRow(index, row); }
    // A row has moved to that index.
    Signal<int, Node&> UpdateItem;

    // The step from row to row.
    float ItemScale() const;
    // Off, the next build makes a row for every entry and none ever moves.
    void SetInfinityMove(bool value) { recycles = value; }

    void Read(const Attributes& attributes) override;

private:
    bool IsVertical() const { return direction == Direction::Vertical; }
    float Along(Vec2 pair) const { return IsVertical() ? pair.y : pair.x; }
    void PrepareArea(ScrollArea& area);
    void Show(int index, Node& row) const;
    void FollowScrolling();

    Handle<Node> prototype;
    Direction direction = Direction::Vertical;
    bool recycles = true;
    Filler fillRow;
    std::deque<Handle<Node>> rows; // In the order in which they show,
    int first = 0;                 // from this index on.
    int count = 0;
};

} // namespace orvane
