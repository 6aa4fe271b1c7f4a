#pragma once

#include "engine/base/Signal.h"
#include "game/framework/list/RecyclingList.h"

namespace orvane {

class ScrollArea;

// A component beside an `InfiniteScroll` that wants a say in how the list is built.
class IInfiniteScrollSetup {
public:
    // Both for each row as it is made.
    virtual void SetCellMax(int count) = 0;
    virtual void OnUpdateCell(int index, Node& row) = 0;
    // Once all rows are there.
    virtual void OnPostSetupCells() = 0;

protected:
    ~IInfiniteScrollSetup() = default;
};

// Rows of one size, on the content of a scroll area: copies of its hidden row, one below or beside the other.
class InfiniteScroll : public RecyclingList {
public:
    enum class Direction { Vertical, Horizontal };
    using Filler = Callback<int, Node&>;

    // Builds the list anew and scrolls to its start. `fill` shows an entry in a row, which may have shown another.
    void OnInitializeCell(int count, Filler fill);
    // A row has moved to that index.
    Signal<int, Node&> UpdateItem;

    // The step from row to row.
    float ItemScale() const;

    // No caller yet.
    void ItemUpdate(int index, Node& row) const { fillRow(index, row); }
    // Off, the next build makes a row for every entry and none ever moves.
    void SetInfinityMove(bool value) { recycles = value; }

    void Read(const Attributes& attributes) override;

private:
    bool IsVertical() const { return direction == Direction::Vertical; }
    float Along(Vec2 pair) const { return IsVertical() ? pair.y : pair.x; }
    void PrepareArea(ScrollArea& area);
    void FollowScrolling();
    Node& CreateCellForIndex(int index) override;
    void UpdateCellForIndex(Node& row, int index) override;
    void Show(int index, Node& row) const;
    std::vector<IInfiniteScrollSetup*> Setups() const;

    Handle<Node> prototype;
    Direction direction = Direction::Vertical;
    bool recycles = true;
    Filler fillRow;
    int count = 0;
    int made = 0; // Rows.
};

} // namespace orvane
