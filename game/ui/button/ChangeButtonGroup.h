#pragma once

#include "engine/draw/Sprite.h"
#include "game/ui/Button.h"

#include <array>

namespace orvane {

// A button with two looks, each with its own image, label and callback: `<ChangeButton>`. A click runs the callback of
// the present look, then switches to the other. What a look was never given stays as it is.
class ChangeButton : public Button {
public:
    enum class ChangeType { TypeA, TypeB };

    using Button::SetButtonImage;
    using Button::SetLabelText;
    using Button::SetOnClickEvent;

    void SetOnClickEvent(ClickCallBack a, ClickCallBack b);
    void SetButtonImage(SpritePtr a, SpritePtr b);
    void SetButtonImage(std::string_view a, std::string_view b) { SetButtonImage(Sprite::Named(a), Sprite::Named(b)); }
    void SetLabelText(const Caption& a, const Caption& b);
    // Runs after a click has switched the look.
    void SetOnClickEventAfterCallBack(ClickCallBack callback) { afterChange = std::move(callback); }

    ChangeType NowChangeType() const { return current; }
    void Change(ChangeType type);

    void Read(const Attributes& attributes) override;

protected:
    void OnClickAccepted() override;
    bool HasListener() const override { return switches || Button::HasListener() || CurrentLook().click; }

private:
    struct Look {
        SpritePtr image;
        std::optional<Caption> label;
        std::optional<Color> labelColor;
        ClickCallBack click;
    };

    const Look& CurrentLook() const { return looks[current == ChangeType::TypeB]; }

    std::array<Look, 2> looks;
    ChangeType current = ChangeType::TypeA;
    ClickCallBack afterChange;
    bool switches = true;
};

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
