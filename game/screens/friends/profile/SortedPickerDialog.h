#pragma once

#include "game/data/settings/AppLocalSettings.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The order of a picker of the profile, which the device remembers as "GetTime/Desc" or the like.
struct PickerSort {
    enum class SortType { Dictionary, Rarity, GetTime, Level };
    enum class SortOrder { Asc, Desc };

    // Ascending by `usual`, when nothing readable is saved.
    static PickerSort Saved(AppLocalSettings::Key key, SortType usual);
    void Save(AppLocalSettings::Key key) const;

    void SwitchOrder() { order = order == SortOrder::Asc ? SortOrder::Desc : SortOrder::Asc; }
    std::string_view TypeLabel() const;
    std::string_view OrderLabel() const;

    SortType type = SortType::Dictionary;
    SortOrder order = SortOrder::Asc;
};

// What the pickers of comment words and of the favourite share: rows in a layout, and two buttons that sort them.
class SortedPickerDialog : public CommonDialogBase {
public:
    struct Parts {
        Part<Button> cancel{"CancelButton"};
        Part<Button> sortType{"SortTypeButton"};
        Part<Button> sortOrder{"SortOrderButton"};
    };

protected:
    using SortType = PickerSort::SortType;

    // A row's node, and what it is sorted by.
    struct Row {
        std::int64_t Key(SortType type) const;

        Handle<Node> node;
        int dictionaryPlace = 0;
        int rarity = 0;
        std::int64_t getTime = 0;
        int level = 0;
    };

    // The sort button goes round `sortTypes`; the first is the one to begin with.
    SortedPickerDialog(AppLocalSettings::Key savedAs, std::vector<SortType> sortTypes);

    // They stand side by side under one parent.
    virtual std::vector<Row> MakeRows() = 0;
    virtual void OnButtonCancel() { Close(); }

    void Initialize() override;

private:
    void OnButtonSortType();
    void OnButtonSortOrder();
    void Sort();

    AppLocalSettings::Key savedAs;
    std::vector<SortType> sortTypes;
    PickerSort sort;
    std::vector<Row> rows;
    Parts parts;
};

} // namespace orvane
