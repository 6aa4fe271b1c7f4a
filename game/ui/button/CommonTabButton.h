#pragma once

#include "game/ui/Button.h"

namespace orvane {

// A tab: `<Tab>`. Its child "Front" is the look of a tab that is not selected, drawn over that of a selected one. It
// neither dips nor dims, and changes its look only after a click that the locks let through.
class CommonTabButton : public Button {
public:
    CommonTabButton();

    // On both looks.
    void SetLabelText(const Caption& text) override;

    bool IsSelected() const;
    // Only the look.
    void SetVisibleNoneSelect(bool visible);

    // For its group: after the listeners of a click.
    Signal<> Chosen;

protected:
    void OnClickAccepted() override;
    bool HasListener() const override { return true; }
};

} // namespace orvane
