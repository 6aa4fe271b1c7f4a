#pragma once

#include "engine/scene/Node.h"

#include <vector>

namespace orvane {

// A component that works with its own rectangle. The node is that rectangle, so there is nothing to look up.
class BaseRect : public Component {
public:
    using Component::Component;

    Node& CachedRect() const { return GetNode(); }
};

// A list of any length that has cells only for the entries in view. One that scrolls out shows another entry next, so
// a cell must keep nothing of its own. `CellGrid`, `ScrollView` and `InfiniteScroll` are such lists: they say which
// entries are in view, and where each lies.
class RecyclingList : public BaseRect {
public:
    void RemoveAllCell();

protected:
    // Gives each entry from `first` on and before `end` a cell. One that has a cell keeps it as it is.
    void ShowEntries(int first, int end);
    // The next `ShowEntries` fills every cell again.
    void ForgetEntries();

    // The cells that show an entry, in their order.
    std::vector<Handle<Node>> ShownCells() const;
    int IndexOf(const Node& cell) const;

private:
    static constexpr int spare = std::numeric_limits<int>::max();

    struct Cell {
        Handle<Node> node;
        int index;
    };

    // A new cell with that entry,
    virtual Node& CreateCellForIndex(int index) = 0;
    // and one that may have shown another.
    virtual void UpdateCellForIndex(Node& cell, int index) = 0;

    std::vector<Cell> cells; // By index, so the spare ones stand at the end.
};

} // namespace orvane
