/*
 * Builds the nodes and components of an element tree in stages, because parts can refer to others
 * anywhere in it. Nodes and components are made first, then aliases are added, then components
 * read their attributes, and only then is each one created and its activity refreshed. Uses of
 * other templates are expanded on the way into merged elements, which the use keeps for the next
 * build. `weight` adds up the parts and the effort of searches; once it exceeds the room that the
 * census granted, no more parts are made and no more are sought.
 */
#include "engine/scene/TemplateBuilder.h"

#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Element.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/PartSearch.h"
#include "engine/scene/Template.h"

#include <algorithm>

namespace orvane {

namespace {

// Templates are downloaded, and a few small ones can use each other a million times, or a list can have a hundred large
// rows. So all parts that there are count together. The sample's screens have some thousand, a battle tens of
// thousands; uses lie within four others at most.
constexpr std::size_t mostWeight = 75'000;
constexpr std::size_t leastRoom = 2'000; // For each template, however full the screen is: one may be the way out.
constexpr std::size_t deepestUse = 16;
constexpr std::size_t soughtForAPart = 100; // To look at so many takes as long as to make one.

// What templates have made, by its tops.
class Census {
public:
    void Add(Node& top, std::size_t weight) {
        tops.push_back({top, weight});
        sum += weight;
    }
    std::size_t Room() {
        // Destroyed tops count until this cleans up. Up to half of the limit that does no harm, as
        // at least 37,500 are still granted.
        if (sum > mostWeight / 2 || tops.size() > longest) ForgetDestroyed();
        // A sum of 60,000 leaves 15,000, and one of 74,000 still grants 2,000. The inner `min`
        // keeps the unsigned difference from wrapping round.
        return std::max(mostWeight - std::min(sum, mostWeight), leastRoom);
    }

private:
    struct Top {
        Handle<Node> node;
        std::size_t weight;
    };

    void ForgetDestroyed() {
        std::erase_if(tops, [](const Top& top) { return !top.node; });
        // With 400 tops left, the next cleaning for length comes after 800, so its cost is spread
        // over many additions.
        longest = std::max(2 * tops.size(), longest);
        sum = 0;
        for (const Top& top : tops) sum += top.weight;
    }

    std::vector<Top> tops;
    std::size_t longest = 500; // Of the list, before it is looked through.
    std::size_t sum = 0;
};

std::shared_ptr<const Template> TemplateOf(const Element& use) {
    const AssetLibrary::Preference own(use.archive);
    const Attribute* name = use.Find("template");
    return name ? AssetLibrary::Find<Template>(name->text) : nullptr;
}

void Report(const Element& element, std::string_view problem) {
    Log::ErrorOnce(fmt::format("{}: <{}> {}", element.place, element.tag, problem));
}

} // namespace

Node& TemplateBuilder::Build(const std::shared_ptr<const Element>& element, Node& parent) {
    room = Service<Census>().Room();
    templates = {element.get()};
    root = &MakeNode(element, parent);
    // Entered before anything is read, so that a build started by a component's `Read` finds these
    // parts counted. What searches add to `weight` afterwards is not entered.
    Service<Census>().Add(*root, weight);
    // A target may come later in the template than its alias, so all nodes must exist. An alias
    // whose path leads through another finds only those added before it.
    for (const WantedAlias& alias : aliases) AddAlias(alias);
    // Those that are added while the others read have been read already.
    for (std::size_t index = 0, count = made.size(); index < count; ++index) Read(made[index]);
    for (const Made& each : made) each.component->Create();
    for (const Made& each : made) each.component->RefreshActivity();
    return *root;
}

Node& TemplateBuilder::MakeNode(const std::shared_ptr<const Element>& element, Node& parent) {
    Node& node = parent.AddChild(element->name);
    node.element = element;
    node.opacity = element->opacity;
    node.SetPlacement(element->placement);
    node.SetActive(element->active);

    Component* own = element->type ? MakeComponent(*element, node) : nullptr;
    MakeChildren(*element, node);
    // A part's own component is read after the parts below it, and before the behaviours that it carries.
    if (own) made.push_back({own, element.get()});
    // These are the children that `MakeParts` passed over in silence: they have a type but make no
    // node of their own.
    for (const auto& child : element->children)
        if (child->type && !child->makesNode)
            if (Component* behaviour = MakeComponent(*child, node)) made.push_back({behaviour, child.get()});
    return node;
}

void TemplateBuilder::MakeChildren(const Element& element, Node& node) {
    std::span children(element.children);
    // The template's children come first in a merged element. If it has three and the use adds
    // two, the first three are made with the template on the stack. The other two were written
    // outside it, so a use among them is not taken for a loop.
    if (const auto used = element.expandedFrom.lock()) {
        templates.push_back(used.get());
        MakeParts(children.first(used->children.size()), node);
        templates.pop_back();
        children = children.subspan(used->children.size());
    }
    MakeParts(children, node);
}

void TemplateBuilder::MakeParts(std::span<const std::shared_ptr<const Element>> elements, Node& node) {
    for (const auto& child : elements) {
        // The remaining siblings are given up too, since `weight` stays above `room` from then on.
        if (!HasRoomFor(*child)) return;
        if (child->makesNode) {
            MakeNode(child, node);
        } else if (child->tag == "Use") {
            const auto expansion = Expand(*child);
            if (expansion && HasRoomFor(*expansion)) MakeNode(expansion, node);
        } else if (child->tag == "Alias") {
            aliases.push_back({&node, child.get()});
        } else if (!child->type) {
            Report(*child, "is no known element");
        }
    }
}

// With a room of 2,000 and a weight of 1,990, an element of weight 20 is reported and left out.
// The weight stays at 2,010, so later calls fail at the first line without another message.
bool TemplateBuilder::HasRoomFor(const Element& element) {
    if (weight > room) return false; // That is known.
    weight += element.weight;
    if (weight > room) Report(element, fmt::format("is left out: there are {} parts already", mostWeight));
    return weight <= room;
}

Component* TemplateBuilder::MakeComponent(const Element& element, Node& node) {
    const AssetLibrary::Preference own(element.archive);
    Component* component = element.type->factory(node, Attributes(*this, element, node));
    if (component) component->enabled = element.enabled;
    return component;
}

// Taken by value, because reading can add to `made`, which may move its items.
void TemplateBuilder::Read(Made each) {
    Component& component = *each.component;
    // The read of another component may have destroyed it.
    if (component.IsDestroyed()) return;
    const AssetLibrary::Preference own(each.element->archive);
    Guard::Run(component, [&] { component.Read(Attributes(*this, *each.element, component.GetNode())); });
}

Component* TemplateBuilder::AddAndRead(const Element& element, Node& node) {
    if (!element.type) {
        Report(element, "is no known element");
        return nullptr;
    }
    Component* component = MakeComponent(element, node);
    // Read at once, as the loop in `Build` stops at the count it began with. The entry in `made`
    // is still needed for the later stages.
    if (component) Read(made.emplace_back(Made{component, &element}));
    return component;
}

void TemplateBuilder::AddAlias(WantedAlias alias) {
    const Attribute* name = alias.element->Find("name");
    const Attribute* to = alias.element->Find("to");
    if (!name || !to) return Report(*alias.element, "needs name and to");
    if (const Handle<Node> target = Resolve(*alias.node, to->text, *to)) alias.node->AddAlias(name->text, *target);
}

Handle<Node> TemplateBuilder::Resolve(Node& from, std::string_view path, const Attribute& attribute) {
    if (path == ".") return from;
    if (weight > room) {
        attribute.Report("is not sought: the template has too many parts that seek others");
        return nullptr;
    }
    PartSearch search(path);
    Handle<Node> part;
    // Goes outwards, so the nearest match wins. One `PartSearch` serves all scopes and skips what
    // the narrower ones covered.
    for (Node* scope = &from; scope && !part; scope = ScopeAround(*scope)) {
        part = search.Below(*scope);
        if (!part) part = search.At(*scope);
    }
    // Rounded down: 250 nodes looked at weigh as much as two parts, and fewer than 100 weigh
    // nothing.
    weight += search.Effort() / soughtForAPart;
    if (!part) {
        attribute.Report(fmt::format("names no part: {}", path));
        return nullptr;
    }
    // A path that begins outside a copy may end inside its original.
    const bool isOriginals = original && part->IsInside(*original) && !part->IsInside(*root);
    const Handle<Node> own = isOriginals ? InCopy(*part) : nullptr;
    return own ? own : part;
}

// A copy may stand under another parent, so beyond its root the search goes on around the
// original, where its paths were meant to lead.
Node* TemplateBuilder::ScopeAround(const Node& scope) const {
    return &scope == root && original && original->Parent() ? original->Parent() : scope.Parent();
}

// Climbs to the original and comes back down by name: its "Row/Label" becomes the copy's
// "Row/Label". The part must lie inside the original, or the climb would run past the top of the
// tree.
Handle<Node> TemplateBuilder::InCopy(const Node& partOfOriginal) const {
    if (&partOfOriginal == original) return root;
    const Handle<Node> parent = InCopy(*partOfOriginal.Parent());
    return parent ? parent->Child(partOfOriginal.Name()) : nullptr;
}

std::shared_ptr<const Element> TemplateBuilder::Expand(const Element& use) const {
    // The list begins with the element being built, so 17 entries mean 16 uses around this one.
    if (templates.size() > deepestUse) {
        Report(use, fmt::format("lies within {} others", deepestUse));
        return nullptr;
    }
    const auto used = TemplateOf(use);
    if (!used) {
        const Attribute* name = use.Find("template");
        // Of a damaged one its archive has said what is wrong.
        if (!name || !AssetLibrary::Has<Template>(name->text))
            Report(use, fmt::format("finds no template {}", name ? name->text : ""));
        return nullptr;
    }
    if (std::ranges::count(templates, used->root.get()) > 0) {
        Report(use, "leads back to itself");
        return nullptr;
    }
    // The merged element is reused only while the name still leads to the same root; another one
    // under that name is merged anew.
    if (use.expandedFrom.lock() == used->root) return use.expansion;

    // The attributes of the use stand before those of the template, and so override them.
    Element merged{.tag = used->root->tag, .place = use.place, .archive = use.archive, .attributes = use.attributes};
    const bool hasOwnSize = use.Find("size") != nullptr;
    for (const auto& attribute : used->root->attributes)
        if (!hasOwnSize || attribute->name != "fit") merged.attributes.push_back(attribute); // The first one counts.
    merged.children = used->root->children;
    // `MakeChildren` relies on this order to tell the two groups apart.
    merged.children.insert(merged.children.end(), use.children.begin(), use.children.end());
    merged.expandedFrom = used->root;
    merged.Prepare();

    use.expandedFrom = used->root;
    return use.expansion = std::make_shared<const Element>(std::move(merged));
}

} // namespace orvane
