/*
 * Turns touches into clicks, long presses and repeats, and draws the pressed and the dimmed look.
 * A press starts in OnPointerDown, is carried on by OnUpdate, which runs only while the button is
 * pressed or still rising, and ends in EndPress. Clicks, long presses and repeats share one lock
 * per frame and give way to the input lock. Pressing and dimming both write the background's
 * colour, so a press has to be undone before the colours are dimmed.
 */
#include "game/ui/Button.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/Graphics.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {

const auto buttonElement = ElementType::Part<Button>("Button");

constexpr float dimming = 0.46875f;
constexpr Color pressTint = Color::FromHex(0xD8DEE8);
constexpr float dipSeconds = 0.06f;

// The scale falls evenly with the dip: 1 at rest, 0.98 at a dip of 0.5, 0.96 when fully pressed
// in.
float ScaleAt(float dip) {
    return Lerp(1.f, 0.96f, dip);
}

void AddBackground(Node& button) {
    Node& background = button.AddChild("Bg");
    background.SetPlacement(Placement::Filling());
    background.MoveToBack();
    background.Add<Image>();
}

// White with an edge, which reads on any ground.
void AddLabel(Node& button) {
    Node& label = button.AddChild("Text");
    label.SetPlacement(Placement::Filling());
    Text& text = label.Add<Text>();
    text.SetStyle({.size = 28, .weight = FontWeight::ExtraBold, .shrinkTo = 15, .outline = 2.5f});
    text.SetColor({});
}

void PlayClick(const std::optional<std::string>& sheet, std::string_view cue) {
    constexpr auto group = "CommonButtonBase";
    if (cue.empty()) return;
    if (sheet)
        AppSound::Play({.sheet = *sheet, .cue = cue, .group = group});
    else
        AppSound::PlaySe(cue, group);
}

// Of all buttons only one acts in a frame.
class ClickLock {
public:
    // Nothing has to release the lock: it lapses by itself as soon as the frame count moves past
    // the stored one.
    bool IsSet() const { return frame == Clock::FrameCount(); }
    void Set() { frame = Clock::FrameCount(); }

private:
    std::int64_t frame = -1;
};

} // namespace

void Button::SetOnClickEvent(const Owner* owner, std::function<void()> action) {
    // An empty action must leave `onClick` empty. Wrapped in the lambda it would count as a
    // listener in HasListener, and the click would then call an empty function.
    onClick = action ? ClickCallBack(owner, [action = std::move(action)](Button&) { action(); }) : nullptr;
}

Button::SelectionState Button::GetSelectionState() const {
    if (!IsInteractable()) return SelectionState::Disabled;
    return IsPressed() ? SelectionState::Pressed : SelectionState::Normal;
}

void Button::SetLabelText(const Caption& text) {
    if (FindLabel()) label->SetText(text);
}

void Button::SetButtonImage(SpritePtr sprite) {
    if (const Handle<Image> background = FindBackground())
        background->SetSprite(std::move(sprite));
    else
        Log::Warn("ボタンのベースイメージ(Bg)画像がありません。");
}

void Button::SetButtonImage(std::string_view spriteName) {
    SetButtonImage(Sprite::Named(spriteName));
}

void Button::SetBadgeText(std::string_view text) {
    if (const Handle<Node> badge = GetNode().Child("Badge")) CommonBadgeBase::Create(*badge, text);
}

void Button::SetVisible(bool visible) {
    if (const Handle<Image> image = FirstShown<Image>(GetNode())) image->SetEnabled(visible);
    if (FindLabel()) label->SetEnabled(visible);
    // Opacity is used here because ApplyColors decides whether this node is active and would
    // otherwise show it again on a hidden button.
    if (const Handle<Node> greyLook = GetNode().Child("Disabled")) greyLook->SetOpacity(visible ? 1 : 0);
    if (const Handle<Node> badge = GetNode().Child("Badge")) badge->SetActive(visible);
    SetEnabled(visible);
}

void Button::SetInteractable(bool value) {
    // The press ends before the colours are applied. Otherwise ApplyColors could gather the
    // background's pressed tint as its undimmed colour.
    if (!value) EndPress();
    TapArea::SetInteractable(value);
    ApplyColors();
}

void Button::SetTargetColorList(const std::vector<Handle<Drawable>>& graphics) {
    colorTargets.emplace();
    // The present colour of each graphic is stored as its undimmed one, so the list has to be set
    // while the graphics are not dimmed. Null handles are dropped.
    for (const Handle<Drawable>& graphic : graphics)
        if (graphic) colorTargets->push_back({graphic, graphic->GetColor()});
}

void Button::Read(const Attributes& attributes) {
    TapArea::Read(attributes);
    Node& node = GetNode();
    if (attributes.Has("sprite")) {
        // The background has to exist first, because SetButtonImage only logs a warning when there
        // is none.
        if (!FindBackground()) AddBackground(node);
        SetButtonImage(attributes.String("sprite"));
    }
    if (attributes.Has("icon"))
        if (const Handle<Image> icon = node.Find<Image>("Icon")) icon->SetSprite(attributes.String("icon"));
    if (attributes.Has("label")) {
        if (!FindLabel()) AddLabel(node);
        SetLabelText(Markup(attributes.String("label")));
    }
    if (attributes.Has("sound")) clickCue = attributes.String("sound");
    dipsWhenPressed = attributes.Bool("dips", dipsWhenPressed);
    // The attribute says the opposite of the field, hence two negations. When it is absent, a
    // `neverDimmed` of false goes in as true and comes back as false, so the field keeps its
    // value.
    neverDimmed = !attributes.Bool("dims", !neverDimmed);
}

void Button::OnCreate() {
    SetUpdating(false);
}

void Button::OnStart() {
    if (!IsInteractable()) ApplyColors();
}

void Button::OnUpdate() {
    const float step = Clock::RealDeltaTime() / dipSeconds;
    // The step is a share of the whole dip: a frame of 0.015 seconds moves it by 0.25, so it is
    // complete after four frames. A released button rises at the same rate, and updates stop only
    // once it is back at 0.
    SetDip(std::clamp(dip + (IsPressed() && dipsWhenPressed ? step : -step), 0.f, 1.f));
    if (IsPressed())
        CountLongPress();
    else if (dip == 0)
        SetUpdating(false);
}

void Button::OnDisable() {
    TapArea::OnDisable();
    EndPress();
    SetDip(0);
}

// It catches touches over its resting size, so that a press at the very edge is not lost as it dips.
bool Button::Contains(Vec2 point) const {
    // In the measure of a button shrunk to 0.96, a touch on the resting edge at 50 lies at about
    // 52.08. Multiplying by the scale brings it back to 50.
    return TapArea::Contains(point * ScaleAt(dip));
}

void Button::OnPointerDown(const PointerInfo& pointer) {
    if (IsHeld() || !IsInteractable()) return;
    longPressArmed = true;
    SetUpdating(true);
    // Without the test of `tinted`, a second press before the first has ended would store the
    // tinted colour as the resting one.
    if (const Handle<Image> background = FindBackground(); background && dipsWhenPressed && !tinted) {
        tinted = {background, background->GetColor()};
        background->SetColor(tinted->color * pressTint);
    }
    TapArea::OnPointerDown(pointer);
}

void Button::OnPointerUp(const PointerInfo& pointer) {
    EndPress();
    sinceRepeat = 0;
    TapArea::OnPointerUp(pointer);
}

void Button::OnPointerClick(const PointerInfo& pointer) {
    ClickLock& clickLock = Service<ClickLock>();
    // All refusals come before the lock and the sound, so a refused click stays silent and does
    // not use up the frame for other buttons.
    if (!IsInteractable() || IsHeld() || clickLock.IsSet() || !HasListener()) return;
    clickLock.Set();

    PlayClick(cueSheet, clickCue.value_or(std::string(AppSound::se_ui_kettei)));
    TapArea::OnPointerClick(pointer);
    // A listener may destroy the button, so each further step asks again before it touches it.
    if (!IsDestroyed()) onClick(*this);
    if (!IsDestroyed()) OnClickAccepted();
}

void Button::Recolor(Drawable& graphic, Color color) {
    graphic.SetColor(color);
    if (!colorTargets) return;
    // Once colours are gathered, the stored one must change too, or the next ApplyColors would
    // bring back the old colour. ApplyColors then also dims the new one if the button is dimmed.
    for (ColorTarget& target : *colorTargets)
        if (target.graphic.Get() == &graphic) target.color = color;
    ApplyColors();
}

bool Button::IsHeld() const {
    return InputLock::IsLock() && !actsWhileHeld;
}

void Button::EndPress() {
    heldSeconds = 0;
    longPressArmed = false;
    // A colour that a screen has set meanwhile stays.
    if (tinted && tinted->graphic && tinted->graphic->GetColor() == tinted->color * pressTint)
        tinted->graphic->SetColor(tinted->color);
    tinted.reset();
}

void Button::CountLongPress() {
    ClickLock& clickLock = Service<ClickLock>();
    // Frames in which the input is held or some button has already acted are not counted, so they
    // lengthen the press that is needed.
    if (!longPressArmed || IsHeld() || clickLock.IsSet()) return;
    heldSeconds += Clock::DeltaTime();
    if (heldSeconds < longPressSeconds) return;

    sinceRepeat += Clock::DeltaTime();
    // With a repeat the press stays armed and this point is reached again in every counted frame.
    // Without one it disarms itself, so the long press comes once.
    longPressArmed = bool(onRepeat);
    if (onLongClick) {
        clickLock.Set();
        onLongClick(*this);
    }
    if (onRepeat && sinceRepeat >= repeatSeconds && !IsDestroyed()) {
        sinceRepeat = 0;
        clickLock.Set();
        onRepeat(*this);
    }
}

void Button::SetDip(float value) {
    if (value == dip) return;
    Node& node = GetNode();
    // Whoever else has scaled the button meanwhile has given it its new resting scale.
    if (node.Scale() != restScale * ScaleAt(dip)) restScale = node.Scale();
    // The comparison above needs the old dip, so it is replaced only now. A button resting at 2
    // stands at 1.92 when pressed in; if it is found at 1.5 instead, 1.5 becomes its resting
    // scale.
    dip = value;
    node.SetScale(restScale * ScaleAt(dip));
}

void Button::ApplyColors() {
    const bool dimmed = !IsInteractable() && !neverDimmed;
    const Handle<Node> greyLook = GetNode().Child("Disabled");
    if (greyLook) greyLook->SetActive(false); // Hidden, it is not gathered for dimming.
    // Gathered only once, while the graphics still have their undimmed colours. Later calls paint
    // from the stored colours, so dimming twice does not darken twice.
    if (dimmed && !colorTargets) SetTargetColorList(ShownGraphics(GetNode()));
    if (greyLook) greyLook->SetActive(dimmed);
    if (!colorTargets) return;
    for (const auto& [graphic, color] : *colorTargets)
        if (graphic) graphic->SetColor(dimmed ? color * Color{dimming, dimming, dimming} : color);
}

// Keeps the text it finds and searches again only when that handle is empty. Texts inside the
// badge are passed over, or SetLabelText could overwrite the badge's number.
Handle<Text> Button::FindLabel() {
    if (label) return label;
    const Handle<Node> badge = GetNode().Child("Badge");
    for (const Handle<Drawable>& graphic : ShownGraphics(GetNode()))
        if (auto* text = dynamic_cast<Text*>(graphic.Get()); text && !(badge && text->GetNode().IsInside(*badge)))
            return label = text;
    return nullptr;
}

// The button's own image goes first. A badge has a child named "Bg" as well, its bubble, which
// must not be taken for the button's background.
Handle<Image> Button::FindBackground() const {
    if (const Handle<Image> own = GetNode().Get<Image>()) return own;
    const Handle<Node> badge = GetNode().Child("Badge");
    const Handle<Image> image = GetNode().Find<Image>("Bg");
    return image && badge && image->GetNode().IsInside(*badge) ? nullptr : image;
}

} // namespace orvane
