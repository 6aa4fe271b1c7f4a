#pragma once

#include "game/waiting/ui/CommonWindowBase.h"

namespace orvane {

// A window of rows. It holds the input until it has slid in.
class CommonWindowListBase : public CommonWindowBase {
public:
    // Hides that part and keeps it as the pattern of the rows.
    void SetWindowItemBaseObject(Node& row) {
        rowPattern = row;
        row.SetActive(false);
    }

    // Makes a row under `parent`, gives it a `Row` component and appends that to `rows`.
    template <class Row> Row& AddItem(std::vector<Handle<Row>>& rows, Node& parent) const {
        Node& row = rowPattern->Copy(parent);
        row.SetActive(true);
        return *rows.emplace_back(row.GetOrAdd<Row>());
    }

protected:
    bool HoldsInput() const override { return State() == Proc::FadeIn; }

private:
    Handle<Node> rowPattern;
};

} // namespace orvane
