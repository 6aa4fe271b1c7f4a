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

// A tab bar: `<TabGroup>`. Of the tabs below its node exactly one looks selected, and that one cannot be pressed.
class CommonTabGroupController : public Component {
public:
    // With the index of the tab that the player has chosen.
    Signal<int> Changed;

    const std::vector<Handle<CommonTabButton>>& TabList() const { return tabs; }
    int SelectedIndex() const { return selectedIndex; }
    // Neither tells anybody.
    void Select(int index);

    // No caller yet.
    void SetInitialSelectedButtonIndex(int index) { Select(index); }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    std::vector<Handle<CommonTabButton>> tabs;
    int selectedIndex = 0;
};

} // namespace orvane
