#pragma once

#include "engine/scene/Attributes.h"
#include "engine/scene/Node.h"

#include <string_view>

namespace orvane {

// Makes a tag known to templates. One constant at the top of the component's source file does it:
//
//     const auto imageElement = ElementType::Part<Image>("Image");               // a node of its own, with an Image
//     const auto marqueeElement = ElementType::Behaviour<Marquee>("Marquee");   // a Marquee on the enclosing part
class ElementType {
public:
    // Puts the component on the node with `Node::Attach`; null when the attributes allow none.
    using Factory = Component* (*)(Node&, const Attributes&);

    template <class T> static ElementType Part(std::string_view tag) { return {tag, true, &Make<T>}; }
    template <class T> static ElementType Behaviour(std::string_view tag) { return {tag, false, &Make<T>}; }
    // For a tag whose class depends on its attributes.
    static ElementType Behaviour(std::string_view tag, Factory factory) { return {tag, false, factory}; }

    static const ElementType* Find(std::string_view tag);

    bool makesNode;
    Factory factory;

private:
    ElementType(std::string_view tag, bool makesNode, Factory factory);

    template <class T> static Component* Make(Node& node, const Attributes&) { return &node.Attach<T>(); }
};

} // namespace orvane
