#pragma once

#include <string>
#include <vector>

namespace orvane {

// One question of a filter, such as the rarity: either everything passes, or the chosen values do. Its flags lie in
// the filter's record.
struct FilterRow {
    struct Choice {
        int value;
        bool& chosen;
    };

    bool Admits(int value) const;
    void ChooseAll();
    void Flip(std::size_t choice);
    bool HasChosen() const;

    // Its buttons in the dialog: "RealityAll", then "Reality3", "Reality4" and so on.
    std::string name;
    int firstNumber = 1;

    bool& all;
    std::vector<Choice> choices;
};

// What a list is narrowed by, as the player last saved it. A copy is read for each use, so changing one has no effect
// until it is saved.
class ListFilter {
public:
    // What becomes of a row whose last value is turned off.
    enum class EmptyRow { AdmitsNothing, AdmitsAll };

    virtual ~ListFilter() = default;
    ListFilter(const ListFilter&) = delete;

    // Those of its dialog.
    const std::string& TemplateName() const { return templateName; }
    const std::vector<FilterRow>& Rows() const { return rows; }

    void ChooseAll(std::size_t row) { rows.at(row).ChooseAll(); }
    void Flip(std::size_t row, std::size_t choice);
    void Reset();

    virtual void Save() const = 0;

protected:
    ListFilter(std::string templateName, EmptyRow emptyRow)
        : templateName(std::move(templateName)), emptyRow(emptyRow) {}

    std::vector<FilterRow> rows;

private:
    std::string templateName;
    EmptyRow emptyRow;
};

template <class Record> class FilterOf : public ListFilter {
public:
    virtual bool Admits(const Record& record) const = 0;

protected:
    using ListFilter::ListFilter;
};

// The strengthening screen's lists and the party editor's pickers remember their filters apart.
enum class ListUse { Strengthen, PartyPicker };

} // namespace orvane
