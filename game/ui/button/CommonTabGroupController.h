#pragma once

#include "game/ui/button/CommonTabButton.h"

namespace orvane {

// A tab bar: `<TabGroup>`. Of the tabs below its node exactly one looks selected, and that one cannot be pressed.
class CommonTabGroupController : public Component {
public:
    // With the index of the tab that the player has chosen.
    Signal<int> Changed;

    const std::vector<Handle<CommonTabButton>>& TabList() const { return tabs; }
    int SelectedIndex() const { return selectedIndex; }
    // Neither tells anybody.
    void Select(int index);
    void SetInitialSelectedButtonIndex(int index) { Select(index); }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    std::vector<Handle<CommonTabButton>> tabs;
    int selectedIndex = 0;
};

} // namespace orvane
