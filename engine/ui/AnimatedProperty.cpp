/*
 * Carries values between nodes, template attributes and the one Vec4 form in which animations
 * calculate, so that the same easing works for every property. Numbers that a property does not
 * need are ignored when it is set. A node without the drawable or image that a property belongs to
 * yields a default and ignores being set.
 */
#include "engine/ui/AnimatedProperty.h"

#include "engine/scene/Attributes.h"
#include "engine/ui/Image.h"

namespace orvane {

namespace {

Vec4 Widened(Vec2 pair, float z = 0) {
    return {pair.x, pair.y, z};
}

Vec4 Widened(Color color) {
    return {color.r, color.g, color.b, color.a};
}

} // namespace

Vec4 GetProperty(const Node& node, AnimatedProperty property) {
    switch (property) {
    case AnimatedProperty::Position: return Widened(node.Position());
    case AnimatedProperty::LocalPosition: return Widened(node.LocalPosition(), node.Z());
    case AnimatedProperty::Scale: return Widened(node.Scale(), 1);
    case AnimatedProperty::Rotation: return {node.Rotation().x, node.Rotation().y, node.Rotation().z};
    case AnimatedProperty::Size: return Widened(node.Size());
    case AnimatedProperty::Opacity: return {node.Opacity()};
    case AnimatedProperty::Color: return Widened(node.Get<Drawable>() ? node.Get<Drawable>()->GetColor() : Color{});
    case AnimatedProperty::Fill: return {node.Get<Image>() ? node.Get<Image>()->FillAmount() : 1};
    case AnimatedProperty::Active: return {node.IsActive() ? 1.f : 0.f};
    }
    return {};
}

void SetProperty(Node& node, AnimatedProperty property, Vec4 value) {
    switch (property) {
    case AnimatedProperty::Position: return node.SetPosition({value.x, value.y});
    case AnimatedProperty::Scale: return node.SetScale({value.x, value.y});
    case AnimatedProperty::Rotation: return node.SetRotation({value.x, value.y, value.z});
    case AnimatedProperty::Size: return node.SetSize({value.x, value.y});
    // Kept within 0 and 1 even if a curve or a template goes beyond.
    case AnimatedProperty::Opacity: return node.SetOpacity(std::clamp(value.x, 0.f, 1.f));
    // A value that moves evenly from 0 to 1 shows the node just after half of its time; exactly
    // 0.5 still hides it.
    case AnimatedProperty::Active: return node.SetActive(value.x > 0.5f);
    case AnimatedProperty::LocalPosition:
        node.SetLocalPosition({value.x, value.y});
        node.SetZ(value.z);
        return;
    case AnimatedProperty::Color:
        if (const auto drawable = node.Get<Drawable>()) drawable->SetColor({value.x, value.y, value.z, value.w});
        return;
    case AnimatedProperty::Fill:
        if (const auto image = node.Get<Image>()) image->SetFillAmount(value.x);
        return;
    }
}

// A missing attribute is reported, but reading goes on and yields a fallback, such as 1 and 1 for
// a scale. The caller gets a usable value either way.
Vec4 ReadProperty(const Attributes& attributes, std::string_view name, AnimatedProperty property) {
    if (!attributes.Has(name)) attributes.Report(name, "is missing");
    switch (property) {
    case AnimatedProperty::Position:
    case AnimatedProperty::Size: return Widened(attributes.Vector(name));
    case AnimatedProperty::Scale: return Widened(attributes.Vector(name, {1, 1}), 1);
    case AnimatedProperty::Color: return Widened(attributes.GetColor(name));
    case AnimatedProperty::Opacity:
    case AnimatedProperty::Fill:
    case AnimatedProperty::Active: return {attributes.Float(name)};
    case AnimatedProperty::LocalPosition:
    case AnimatedProperty::Rotation:
        // Three numbers are taken as x, y and z. Otherwise a rotation is a single angle about z,
        // so "90" turns the node in the plane, and a position is a pair with z at 0.
        if (const auto n = attributes.Numbers(name); n.size() == 3) return {n[0], n[1], n[2]};
        return property == AnimatedProperty::Rotation ? Vec4{.z = attributes.Float(name)}
                                                      : Widened(attributes.Vector(name));
    }
    return {};
}

Ease ReadEase(const Attributes& attributes) {
    // Without the attribute the curve is Linear and nothing is logged; an unknown name is logged
    // and becomes Linear too.
    const std::optional<Ease> ease = ParseEase(attributes.String("ease", "Linear"));
    if (!ease) attributes.Report("ease", "names no curve");
    return ease.value_or(Ease::Linear);
}

} // namespace orvane
