/*
 * Builds a dialog of on/off buttons over a filter that it owns and edits in place. Each button
 * changes the filter and then all switches are redrawn from the filter's own flags, so the dialog
 * keeps no second copy of the state. Reset changes just this filter; OK writes it out and tells
 * the opener.
 */
#include "game/ui/list/FilterDialog.h"

#include "game/data/text/Localization.h"

namespace orvane {

FilterDialog& FilterDialog::Open(std::unique_ptr<ListFilter> filter, Callback<> onSaved) {
    // Content and size are read before the filter is moved into the dialog.
    const DialogContent content = filter->TemplateName();
    const DialogSizeType size = filter->Rows().size() > 1 ? DialogSizeType::LARGE : DialogSizeType::SMALL;
    return OpenDialog<FilterDialog>(content, size, std::move(filter), std::move(onSaved));
}

void FilterDialog::Initialize() {
    SetText(Localization::GetText(Labels::KEY_WEAPON_40));
    for (std::size_t index = 0; index < filter->Rows().size(); ++index) {
        const FilterRow& row = filter->Rows()[index];
        AddSwitch(row.name + "All", row.all, [this, index] { filter->ChooseAll(index); });
        // The button's number is offset by the row's first: firstNumber 3 and choice 1 give the
        // suffix "4".
        for (std::size_t choice = 0; choice < row.choices.size(); ++choice)
            AddSwitch(row.name + std::to_string(row.firstNumber + choice), row.choices[choice].chosen,
                      [this, index, choice] { filter->Flip(index, choice); });
    }
    ShowSwitches();

    const auto parts = BindParts<Parts>(Front());
    SetButtonEvent(*parts.reset, {this, [this] {
                                      filter->Reset();
                                      ShowSwitches();
                                  }});
    SetButtonEvent(*parts.ok, {this, [this] {
                                   // Saving comes before the callback, so that an opener who reads
                                   // the saved filter again finds the new choice.
                                   filter->Save();
                                   FadeOut(DialogAnswer::Ok);
                                   onSaved();
                               }});
}

void FilterDialog::AddSwitch(const std::string& name, const bool& flag, std::function<void()> change) {
    const Part<Button> button(Front(), name);
    // The switch keeps a reference to the flag, which stays valid as long as the filter's record
    // does.
    switches.push_back({Part<Node>(button.GetNode(), "On"), Part<Node>(button.GetNode(), "Off"), flag});
    SetButtonEvent(*button, {this, [this, change = std::move(change)] {
                                 change();
                                 // One press can change several flags, as choosing "All" clears
                                 // the row's values, so every switch is shown again.
                                 ShowSwitches();
                             }});
}

void FilterDialog::ShowSwitches() {
    for (const Switch& one : switches) {
        one.on.SetActive(one.flag);
        one.off.SetActive(!one.flag);
    }
}

} // namespace orvane
