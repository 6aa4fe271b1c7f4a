#pragma once

#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/framework/list/ScrollView.h"
#include "game/ui/Caption.h"

namespace orvane {

// The recycling list of missions, presents or items, with the words that stand in its place while it is empty. Each
// row is an instance of one template with a `Row` component on it, which has `Show(const Row::Data&)`.
template <class Row> class RowList final : public ScrollView<typename Row::Data> {
public:
    using Data = Row::Data;

    // `area` is an instance of "RewardListArea". `onNewRow` connects the buttons of each row that is made.
    static RowList& Create(Node& area, std::string rowTemplate, const Caption& whenEmpty,
                           Callback<Row&> onNewRow = {}) {
        RowList& list = Part<Node>(area, "ScrollView")->Add<RowList>();
        list.Initialize(area);
        list.emptyNotice = Part<Node>(area, "NoneItemBase");
        list.emptyNotice.SetActive(false);
        Part<Text>(area, "NoneItemText")->SetText(whenEmpty);
        list.rowTemplate = std::move(rowTemplate);
        list.onNewRow = std::move(onNewRow);

        Node& sample = Instantiate(list.rowTemplate, area);
        list.rowHeight = std::max(sample.Size().y, 1.f);
        sample.Destroy();
        return list;
    }

    // From the top.
    void Show(std::vector<Data> rows) {
        this->CachedScrollRect()->StopMovement();
        this->RemoveAllCell();
        this->ResetScrollViewPosition();
        Replace(std::move(rows));
    }
    // From where the list stands.
    void Replace(std::vector<Data> rows) {
        emptyNotice.SetActive(rows.empty());
        this->GetNode().SetActive(!rows.empty());
        this->scrollCellDataList = std::move(rows);
        this->UpdateContents();
    }
    const std::vector<Data>& Rows() const { return this->scrollCellDataList; }

private:
    class Cell final : public ScrollCell<Data> {
    public:
        void Initialize(Node&) override { row = this->GetNode().template Add<Row>(); }
        void UpdateContent(const Data& data) override { row->Show(data); }

        Handle<Row> row;
    };

    Node& CreateCellObject() override {
        Node& node = Instantiate(rowTemplate, this->GetNode());
        Cell& cell = node.Add<Cell>();
        cell.Initialize(this->GetNode());
        onNewRow(*cell.row);
        return node;
    }
    float GetScrollCellHeightAtIndex(int) const override { return rowHeight; }

    std::string rowTemplate;
    float rowHeight = 1;
    Callback<Row&> onNewRow;
    Part<Node> emptyNotice;
};

} // namespace orvane
