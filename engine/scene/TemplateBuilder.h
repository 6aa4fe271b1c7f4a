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
    explicit TemplateBuilder(const Node* original = nullptr) : original(original) {}

    Node& Build(const std::shared_ptr<const Element>& element, Node& parent);

    // For `Attributes`.
    Handle<Node> Resolve(Node& from, std::string_view path, const Attribute& attribute);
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

    Node& MakeNode(const std::shared_ptr<const Element>& element, Node& parent);
    void MakeChildren(const Element& element, Node& node);
    void MakeParts(std::span<const std::shared_ptr<const Element>> elements, Node& node);
    bool HasRoomFor(const Element& element);
    Component* MakeComponent(const Element& element, Node& node);
    void Read(Made made);
    void AddAlias(WantedAlias alias);
    Node* ScopeAround(const Node& scope) const;
    Handle<Node> InCopy(const Node& partOfOriginal) const;
    std::shared_ptr<const Element> Expand(const Element& use) const;

    const Node* original;
    Node* root = nullptr;
    std::size_t weight = 0;                // Of all that was made and sought.
    std::size_t room = 0;                  // How much `weight` may be.
    std::vector<const Element*> templates; // In which the part that is being made was written, the outermost first.
    std::vector<Made> made;
    std::vector<WantedAlias> aliases;
};

} // namespace orvane
