#pragma once

#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "game/ui/list/ListFilter.h"

#include <array>
#include <optional>
#include <span>

namespace orvane {

class Button;
class CellGrid;
class Text;

// The three buttons over a list: the filter, the sort key, which steps through the list's keys, and the order.
// It starts with the first key, descending, unless the device remembers a choice.
class SortBar : public Component {
public:
    struct Key {
        std::string_view name; // As it is saved.
        std::string_view label;
    };

    // The setting that keeps a name; none for a list that forgets.
    struct Setting {
        std::string (*read)() = nullptr;
        void (*write)(std::string_view) = nullptr;
    };

    struct Setup {
        std::span<const Key> keys;
        Setting savedKey{};
        Setting savedOrder{};
    };

    explicit SortBar(Setup setup) : setup(setup) {}

    Signal<> FilterPressed;
    Signal<> Changed;

    int KeyIndex() const { return keyIndex; }
    bool IsAscending() const { return ascending; }

    void OnCreate() override;

    struct Parts {
        Part<Button> filter{"SqueezeButton"};
        Part<Button> key{"SortButton"};
        Part<Button> order{"OrderButton"};
        Part<Text> keyLabel{"SortText"};
        Part<Text> orderLabel{"OrderText"};
    };

private:
    void Recall();
    void StepKey();
    void FlipOrder();
    void ShowLabels();

    Setup setup;
    Part<Text> keyLabel;
    Part<Text> orderLabel;
    int keyIndex = 0;
    bool ascending = false;
};

// The half of `SortedList` that does not depend on the records' type: the buttons, the cells and the filter dialog.
class SortedListBase : public Component {
public:
    // How many the player owns, and how many of them are shown: after each rebuild.
    Signal<int, int> Counted;

    // Takes the records anew, filters and sorts them. The list stays where it is scrolled to.
    void Rebuild();
    void ReportCounts() const { Counted.Fire(owned, shownCount); }

    void OnCreate() override;

protected:
    // Records are sorted by ascending rank, number by number. Equal ones stay in the order in which they came.
    using Rank = std::array<std::int64_t, 4>;

    // The place of a picker's first cell, which stands before the records and is none of them.
    static constexpr int head = -1;

    explicit SortedListBase(SortBar::Setup setup) : setup(setup) {}

    void SetHasHead(bool value) { hasHead = value; }
    int KeyIndex() const { return bar->KeyIndex(); }
    // The factor that turns a value into a rank in the chosen order.
    std::int64_t Direction() const { return bar->IsAscending() ? 1 : -1; }
    // Fills the cells in view again, for a change that moves none.
    void Redraw();

    // A place counts the shown records from 0, or is `head`.
    virtual void Fill(Node& cell, int place) = 0;
    virtual void OnTap(int place) = 0;
    virtual void OnHold(int /*place*/) {}
    // The records have their new places; no cell shows them yet.
    virtual void OnArranged() {}

private:
    struct Counts {
        int owned, shown;
    };

    template <class> friend class SortedList;

    virtual Counts Arrange() = 0;
    virtual std::unique_ptr<ListFilter> FilterToEdit() const = 0;
    void RebuildFromTop();

    SortBar::Setup setup;
    Handle<SortBar> bar;
    Handle<CellGrid> grid;
    bool hasHead = false;
    int owned = 0;
    int shownCount = 0;
};

// A list of what the player owns, filtered and sorted as the player chose. Its node holds a `SortBar`'s buttons and a
// `CellGrid`. A list of one's own says which records there are, how they rank, and what a cell shows and does.
template <class Record> class SortedList : public SortedListBase {
public:
    using Records = std::vector<Shared<Record>>;

    const Records& Shown() const { return shown; }

protected:
    using SortedListBase::SortedListBase;

    virtual Records Owned() const = 0;
    virtual std::unique_ptr<FilterOf<Record>> SavedFilter() const = 0;
    // Asked once for each record that passes the filter. One without a rank is left out.
    virtual std::optional<Rank> RankOf(const Record& record) const = 0;

    // All shown records, beginning with that one and going round.
    Records ShownFrom(int place) const {
        Records turned = shown;
        std::ranges::rotate(turned, turned.begin() + place);
        return turned;
    }

private:
    Counts Arrange() final {
        const Records records = Owned();
        const auto filter = SavedFilter();
        std::vector<std::pair<Rank, std::size_t>> ranked;
        for (std::size_t index = 0; index < records.size(); ++index)
            if (filter->Admits(*records[index]))
                if (const std::optional<Rank> rank = RankOf(*records[index])) ranked.emplace_back(*rank, index);
        std::ranges::sort(ranked);

        shown.clear();
        for (const auto& [rank, index] : ranked) shown.push_back(records[index]);
        return {static_cast<int>(records.size()), static_cast<int>(shown.size())};
    }

    std::unique_ptr<ListFilter> FilterToEdit() const final { return SavedFilter(); }

    Records shown;
};

} // namespace orvane
