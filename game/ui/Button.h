#pragma once

#include "engine/base/Color.h"
#include "engine/ui/TapArea.h"
#include "game/ui/Caption.h"

#include <optional>

namespace orvane {

class Image;
class Sprite;
class Text;

// The button of every screen: `<Button>`. It dips while pressed, clicks with a sound, dims when it is not
// interactable, and knows long presses. It ignores the player while the input is held, and of all buttons only one
// acts in a frame. A button that nobody listens to stays silent.
class Button : public TapArea {
public:
    using ClickCallBack = Callback<Button&>;
    enum class SelectionState { Normal, Pressed, Disabled };

    // Beside `Clicked`, one listener that the next call replaces: for buttons whose meaning changes.
    void SetOnClickEvent(ClickCallBack callback) { onClick = std::move(callback); }
    void SetOnClickEvent(const Owner* owner, std::function<void()> action);

    // The long press comes once a press, or at every counted frame when there is a repeat as well. Neither of them
    // cancels the click.
    void SetOnLongClickEvent(ClickCallBack callback) { onLongClick = std::move(callback); }
    void SetOnLongClickLoopEvent(ClickCallBack callback) { onRepeat = std::move(callback); }

    // The label is its first active text; the background is its own image, or the one named "Bg".
    virtual void SetLabelText(const Caption& text);
    void SetButtonImage(std::shared_ptr<const Sprite> sprite);
    void SetButtonImage(std::string_view spriteName);
    // Needs a child named "Badge". The empty text hides it.
    void SetBadgeText(std::string_view text);
    // An invisible button takes no touches but keeps its place in a layout.
    void SetVisible(bool visible);

    // For a button that the holder of the input waits for.
    void SetActsWhileHeld(bool value) { actsWhileHeld = value; }
    // While it is dimmed, its child "Disabled" shows, if it has one.
    void SetInteractable(bool value) override;
    // The next two take effect at the next `SetInteractable`.
    void SetTextColorNoChangeInteractable(bool keepColors) { neverDimmed = keepColors; }
    void SetTargetColorList(const std::vector<Handle<Drawable>>& graphics);

    // The empty cue is silence.
    void SetOnClickSe(std::string cue) { clickCue = std::move(cue); }
    void SetOnClickSeCueSheet(std::string sheet) { cueSheet = std::move(sheet); }
    void SetEnableButtonAnimation(bool enabled) { dipsWhenPressed = enabled; }

    // No caller yet.
    void SetLongPressTime(float seconds) { longPressSeconds = seconds; }
    void SetLongPressEventTime(float seconds) { repeatSeconds = sinceRepeat = seconds; }
    bool IsPress() const { return IsPressed(); }
    SelectionState GetSelectionState() const;
    void ClearTargetColorList() { colorTargets.reset(); }

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnDisable() override;
    bool Contains(Vec2 point) const override;
    void OnPointerDown(const PointerInfo& pointer) override;
    void OnPointerUp(const PointerInfo& pointer) override;
    void OnPointerClick(const PointerInfo& pointer) override;

protected:
    // Runs after the listeners, for every click that the locks let through.
    virtual void OnClickAccepted() {}
    virtual bool HasListener() const { return onClick || Clicked.HasListeners(); }

    Handle<Text> FindLabel();
    // Gives one of its graphics another undimmed colour.
    void Recolor(Drawable& graphic, Color color);

private:
    // An image or a text that dims with the button, and its colour when it does not.
    struct ColorTarget {
        Handle<Drawable> graphic;
        Color color;
    };

    bool IsHeld() const;
    void EndPress();
    void CountLongPress();
    void SetDip(float value);
    void ApplyColors();
    Handle<Image> FindBackground() const;

    Handle<Text> label;
    ClickCallBack onClick;
    ClickCallBack onLongClick;
    ClickCallBack onRepeat;
    std::optional<std::string> clickCue; // Unset: the common ones.
    std::optional<std::string> cueSheet;
    std::optional<std::vector<ColorTarget>> colorTargets; // Gathered when it first dims.
    std::optional<ColorTarget> tinted;                    // The background, during a press.

    bool actsWhileHeld = false;
    bool neverDimmed = false;
    bool dipsWhenPressed = true;
    bool longPressArmed = true;
    float longPressSeconds = 0.5f;
    float repeatSeconds = 0.05f;
    float heldSeconds = 0;
    float sinceRepeat = 0.05f;
    float dip = 0; // From 0, at rest, to 1, pressed in.
    Vec2 restScale{1, 1};
};

using CommonButtonBase = Button;

} // namespace orvane
