/*
 * Answers a component's questions about its template element. A typed getter looks its attribute
 * up through Find, which also marks it as read, then returns the parsed value or the fallback.
 * Float, Vector and Numbers reuse what Attribute took apart when it was built, while Part and
 * AddTo hand the work back to the TemplateBuilder. The object holds bare pointers to builder,
 * element and node, so it must not outlive them.
 */
#include "engine/scene/Attributes.h"

#include "engine/base/Log.h"
#include "engine/base/Parsing.h"
#include "engine/scene/Element.h"
#include "engine/scene/TemplateBuilder.h"

namespace orvane {

const Attribute* Attributes::Find(std::string_view name) const {
    return element->Find(name);
}

std::string_view Attributes::Tag() const {
    return element->tag;
}

bool Attributes::Has(std::string_view name) const {
    return Find(name) != nullptr;
}

std::string Attributes::String(std::string_view name, std::string_view fallback) const {
    const Attribute* attribute = Find(name);
    return attribute ? attribute->text : std::string(fallback);
}

bool Attributes::Bool(std::string_view name, bool fallback) const {
    const Attribute* attribute = Find(name);
    return attribute ? attribute->AsBool(fallback) : fallback;
}

// Parses the text again instead of using the numbers kept as floats: a float cannot hold 16777217,
// which would come back as 16777216.
int Attributes::Int(std::string_view name, int fallback) const {
    const Attribute* attribute = Find(name);
    if (!attribute) return fallback;
    if (const auto value = ParseNumber<int>(attribute->text)) return *value;
    attribute->Report("must be a whole number");
    return fallback;
}

float Attributes::Float(std::string_view name, float fallback) const {
    const Attribute* attribute = Find(name);
    return attribute ? attribute->AsFloat(fallback) : fallback;
}

Vec2 Attributes::Vector(std::string_view name, Vec2 fallback) const {
    const Attribute* attribute = Find(name);
    return attribute ? attribute->AsVector(fallback) : fallback;
}

std::span<const float> Attributes::Numbers(std::string_view name) const {
    const Attribute* attribute = Find(name);
    if (!attribute) return {};
    // The span looks into the attribute's own vector and lasts no longer than the attribute. An
    // empty text passes here as no numbers at all, without a report.
    if (attribute->word.empty() && attribute->wordAndNumbersOnly) return attribute->numbers;
    attribute->Report("must be numbers");
    return {};
}

Color Attributes::GetColor(std::string_view name, Color fallback) const {
    const Attribute* attribute = Find(name);
    if (!attribute) return fallback;
    const std::optional<Color> color = Color::Parse(attribute->text);
    if (!color) attribute->Report("must be #RRGGBB or #RRGGBBAA");
    return color.value_or(fallback);
}

Handle<Node> Attributes::Part(std::string_view name) const {
    const Attribute* attribute = Find(name);
    return attribute ? builder->Resolve(*node, attribute->text, *attribute) : nullptr;
}

std::vector<Attributes> Attributes::Children() const {
    std::vector<Attributes> children;
    // A child keeps this node, so a Part asked of it is sought from the same place.
    for (const auto& child : element->children) children.push_back({*builder, *child, *node});
    return children;
}

Handle<Component> Attributes::AddTo(Node& target) const {
    return builder->AddAndRead(*element, target);
}

void Attributes::Report(std::string_view name, std::string_view problem) const {
    // An absent attribute has no place of its own, so the element's place and tag stand in.
    if (const Attribute* attribute = Find(name))
        attribute->Report(problem);
    else
        Log::ErrorOnce(fmt::format("{}: <{}> {} {}", element->place, element->tag, name, problem));
}

} // namespace orvane
