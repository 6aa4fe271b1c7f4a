#pragma once

#include "game/ui/button/ChangeButton.h"

namespace orvane {

// Makes the two-state buttons that are its node's children one choice: `<ChangeButtonGroup>`. The chosen one shows
// look B and cannot be pressed.
class ChangeButtonGroup : public Component {
public:
    // Gathers the children anew; it has done so once when it was made.
    void Initialize();
    const std::vector<Handle<ChangeButton>>& Group() const { return group; }

    int NowSelectButtonIdx() const { return selected; }
    // Tells nobody.
    void SetSelectButton(int index);
    // Runs after the player has chosen another.
    void SetOnChangeCallBack(Callback<> callback) { onChange = std::move(callback); }

    // Whether the chosen button dims, from the next choice on.
    bool EnableChangeColor() const { return dimsChosen; }
    void SetEnableChangeColor(bool dims) { dimsChosen = dims; }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    std::vector<Handle<ChangeButton>> group;
    Callback<> onChange;
    int selected = 0;
    bool dimsChosen = true;
    bool selectsAtFirst = false;
};

} // namespace orvane
