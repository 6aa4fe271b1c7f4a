#pragma once

#include "engine/base/Color.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Node.h"

#include <initializer_list>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

namespace orvane {

struct Attribute;
class TemplateBuilder;

// What a template's element says to its component, during `Component::Read`. An absent attribute gives the fallback;
// so does a malformed one, which is logged with its file and line.
//
//     void Gauge::Read(const Attributes& attributes) {
//         speed = attributes.Float("speed", speed);
//         fill = attributes.Part<Image>("fill");
//     }
class Attributes {
public:
    std::string_view Tag() const;
    bool Has(std::string_view name) const;

    std::string String(std::string_view name, std::string_view fallback = {}) const; // "\n" is a line break.
    bool Bool(std::string_view name, bool fallback = false) const;                   // "true" or "false"
    int Int(std::string_view name, int fallback = 0) const;
    float Float(std::string_view name, float fallback = 0) const;
    Vec2 Vector(std::string_view name, Vec2 fallback = {}) const; // "x y", or one number for both
    std::span<const float> Numbers(std::string_view name) const;  // any count, separated by spaces
    Color GetColor(std::string_view name, Color fallback = {}) const;

    // One of the given words.
    template <class T>
    T Choice(std::string_view name, std::initializer_list<std::pair<std::string_view, T>> choices, T fallback) const {
        if (!Has(name)) return fallback;
        const std::string word = String(name);
        for (const auto& [choice, value] : choices)
            if (choice == word) return value;
        Report(name, "is none of the known words");
        return fallback;
    }

    // The part that the attribute names: sought below this part, then below each part above it. "." is this part.
    Handle<Node> Part(std::string_view name) const;
    template <class T> Handle<T> Part(std::string_view name) const {
        const Handle<Node> part = Part(name);
        const Handle<T> component = part ? part->Get<T>() : nullptr;
        if (part && !component) Report(name, "names a part of another kind");
        return component;
    }

    // The elements inside a component's element are its own data, such as the tweens of a state.
    std::vector<Attributes> Children() const;
    // Adds the component that such an inner element describes to `node`, and reads it.
    Handle<Component> AddTo(Node& node) const;

    // Logs an error about an attribute, with file and line.
    void Report(std::string_view name, std::string_view problem) const;

private:
    friend TemplateBuilder;
    Attributes(TemplateBuilder& builder, const Element& element, Node& node)
        : builder(&builder), element(&element), node(&node) {}

    const Attribute* Find(std::string_view name) const;

    TemplateBuilder* builder;
    const Element* element;
    Node* node;
};

} // namespace orvane
