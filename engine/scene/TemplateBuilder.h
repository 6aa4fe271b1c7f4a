#pragma once

#include "engine/scene/Node.h"

#include <vector>

namespace orvane {

struct Attribute;

// One instantiation: makes all nodes and components, resolves the aliases, lets each component read its attributes,
// and only then wakes them.
class TemplateBuilder {
public:
    // A copy looks for the parts outside itself around its original first.
    explicit TemplateBuilder(Node* originalParent = nullptr) : originalParent(originalParent) {}

    Node& Build(const std::shared_ptr<const Element>& element, Node& parent);

    // For `Attributes`.
    Handle<Node> Resolve(Node& from, std::string_view path, const Attribute& attribute) const;
    Component* AddAndRead(const Element& element, Node& node);

private:
    struct Made {
        Component* component;
        const Element* element;
    };
    struct WantedAlias {
        Node* node;
        const Element* element;
    };

    Node& MakeNode(const std::shared_ptr<const Element>& element, Node& parent, int useDepth);
    void MakeChildren(const Element& element, Node& node, int useDepth);
    Component* MakeComponent(const Element& element, Node& node);
    void Read(Made made);
    void AddAlias(WantedAlias alias) const;
    static std::shared_ptr<const Element> Expand(const Element& use, int useDepth);

    Node* originalParent;
    Node* root = nullptr;
    std::vector<Made> made;
    std::vector<WantedAlias> aliases;
};

} // namespace orvane
