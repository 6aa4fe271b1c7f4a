#pragma once

#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/list/ListFilter.h"

namespace orvane {

// Where the player edits a list's filter. Only OK saves it. Each button of a row shows its part "On" or "Off".
class FilterDialog : public CommonDialogBase {
public:
    static FilterDialog& Open(std::unique_ptr<ListFilter> filter, Callback<> onSaved);

    FilterDialog(std::unique_ptr<ListFilter> filter, Callback<> onSaved)
        : filter(std::move(filter)), onSaved(std::move(onSaved)) {}

    struct Parts {
        Part<Button> reset{"ResetButton"};
        Part<Button> ok{"OkButton"};
    };

private:
    struct Switch {
        Part<Node> on;
        Part<Node> off;
        const bool& flag;
    };

    void Initialize() override;
    void AddSwitch(const std::string& name, const bool& flag, std::function<void()> change);
    void ShowSwitches();

    std::unique_ptr<ListFilter> filter;
    Callback<> onSaved;
    std::vector<Switch> switches;
};

} // namespace orvane
