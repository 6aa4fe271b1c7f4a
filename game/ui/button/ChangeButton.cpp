/*
 * Runs a button with two looks, A at index 0 and B at index 1, each with its own click callback,
 * image, label and label colour. The setters for images and labels store both looks and then apply
 * the current one again, so a change shows at once.
 */
#include "game/ui/button/ChangeButton.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace {
const auto changeButtonElement = ElementType::Part<ChangeButton>("ChangeButton");
} // namespace

void ChangeButton::SetOnClickEvent(ClickCallBack a, ClickCallBack b) {
    looks[0].click = std::move(a);
    looks[1].click = std::move(b);
}

void ChangeButton::SetButtonImage(SpritePtr a, SpritePtr b) {
    looks[0].image = std::move(a);
    looks[1].image = std::move(b);
    Change(current);
}

void ChangeButton::SetLabelText(const Caption& a, const Caption& b) {
    looks[0].label = a;
    looks[1].label = b;
    Change(current);
}

void ChangeButton::Change(ChangeType type) {
    current = type;
    const Look& look = CurrentLook();
    // A look replaces only the parts it has. If B has an image and A has none, B's image stays
    // after switching back to A.
    if (look.image) SetButtonImage(look.image);
    if (look.label) SetLabelText(*look.label);
    if (const Handle<Text> text = FindLabel(); text && look.labelColor) Recolor(*text, *look.labelColor);
}

void ChangeButton::Read(const Attributes& attributes) {
    Button::Read(attributes);
    switches = attributes.Bool("switches", switches);
    for (Look& look : looks) {
        const std::string which = &look == &looks[0] ? "A" : "B";
        look.image = Sprite::Named(attributes.String("sprite" + which));
        if (attributes.Has("label" + which)) look.label = Markup(attributes.String("label" + which));
        if (attributes.Has("labelColor" + which)) look.labelColor = attributes.GetColor("labelColor" + which);
    }
    Change(current);
}

void ChangeButton::OnClickAccepted() {
    CurrentLook().click(*this);
    // The callback may destroy the button, hence the test that follows. It runs before the switch:
    // a click on look A calls A's callback, then shows B.
    if (!switches || IsDestroyed()) return;
    Change(current == ChangeType::TypeA ? ChangeType::TypeB : ChangeType::TypeA);
    afterChange(*this);
}

} // namespace orvane
