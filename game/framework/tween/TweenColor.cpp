/*
 * Writes a colour, held as red, green, blue and alpha in four numbers, to an image or a text. The
 * component is kept by handle and looked up again at a start when that is empty. One that is
 * missing is passed over, and the tween still runs to its end.
 */
#include "game/framework/tween/TweenColor.h"

#include "engine/scene/Attributes.h"
#include "engine/ui/AnimatedProperty.h"

namespace orvane {

Vec4 TweenColor::ReadValue(const Attributes& attributes, std::string_view name) const {
    return ReadProperty(attributes, name, AnimatedProperty::Color);
}

void TweenImage::Initialize(Image& target, Color start, Color end, const Tween::Param& parameters) {
    image = target;
    Configure(target.GetNode(), Value(start), Value(end), parameters);
}

void TweenImage::Read(const Attributes& attributes) {
    TweenValue::Read(attributes);
    image = TargetNode() ? TargetNode()->Get<Image>() : nullptr;
    targetObject = attributes.Part("object");
    InChildren = attributes.Bool("inChildren");
    if (!image && !targetObject) attributes.Report("kind", "needs an image to colour");
}

void TweenImage::Prepare(Node& target) {
    if (!image) image = target.Get<Image>();
    // The list is made at the first start and then kept, so what is added or switched on below
    // that node later is not coloured.
    if (others || !targetObject) return;
    others = targetObject->GetAllBelow<Drawable>(Search::ActiveOnly);
    // Resizing an empty list to 1 would add an empty handle, hence the check.
    if (!InChildren && !others->empty()) others->resize(1);
}

void TweenImage::Push(Node&, Vec4 value) {
    if (image) image->SetColor(ToColor(value));
    if (!others) return;
    for (const Handle<Drawable>& other : *others)
        if (other) other->SetColor(ToColor(value));
}

void TweenText::Initialize(Text& target, Color start, Color end, const Tween::Param& parameters) {
    text = target;
    Configure(target.GetNode(), Value(start), Value(end), parameters);
}

void TweenText::Read(const Attributes& attributes) {
    TweenValue::Read(attributes);
    if (TargetNode() && !TargetNode()->Get<Text>()) attributes.Report("kind", "needs a text to colour");
}

void TweenText::Prepare(Node& target) {
    if (!text) text = target.Get<Text>();
}

void TweenText::Push(Node&, Vec4 value) {
    if (text) text->SetColor(ToColor(value));
}

} // namespace orvane
