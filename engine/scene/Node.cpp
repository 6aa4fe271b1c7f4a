/*
 * Keeps the tree of nodes, their components, their activity and their place. A node owns its
 * children through bare pointers, and Link and Unlink keep `parent` and `children` in agreement.
 * Activity and destruction spread down the tree in two passes: flags first, then callbacks. Size
 * is stored and refreshed downwards when a parent's size or the placement changes, whereas world
 * transforms are worked out at each call by walking up the parents. Reading a size or a position
 * first lets the World finish any layout that was asked for.
 */
#include "engine/scene/Node.h"

#include "engine/base/Log.h"
#include "engine/scene/PartSearch.h"
#include "engine/scene/TemplateBuilder.h"
#include "engine/scene/World.h"

#include <numbers>
#include <stdexcept>

namespace orvane {

namespace {

// "Start/Group/Text" gives "Start" and "Group/Text".
std::pair<std::string_view, std::string_view> SplitFirstName(std::string_view path) {
    const std::size_t slash = path.find('/');
    // Without a slash, substr(0, npos) is the whole path and the rest is empty, which Child takes
    // as the end of the search.
    return {path.substr(0, slash), slash == path.npos ? std::string_view() : path.substr(slash + 1)};
}

} // namespace

// A change of a subtree first sets all flags and lists whom it concerns. Only then does other people's code run, which
// so sees a tree that is whole, and may change it.
struct Node::Affected {
    void Add(Node& node) {
        nodes.push_back(&node);
        for (const auto& component : node.components) components.push_back(component.get());
    }

    std::vector<Node*> nodes;
    std::vector<Component*> components;
};

Node::~Node() {
    // A destroyed node has been unlinked before, so it is not deleted a second time through its
    // former parent.
    for (Node* child : children) delete child;
}

// Life

Node& Node::Create(std::string name) {
    return World::Current().Unplaced().AddChild(std::move(name));
}

Node& Node::AddChild(std::string childName) {
    if (IsDestroyed()) throw std::logic_error("added the child " + childName + " to the destroyed node " + name);
    Node& child = *new Node(std::move(childName));
    // A new child has no components yet, so the flag can be set directly with nobody to tell.
    child.activeInTree = activeInTree;
    Link(child);
    return child;
}

Node& Node::Copy() const {
    return Copy(parent ? *parent : World::Current().Unplaced());
}

Node& Node::Copy(Node& copyParent) const {
    if (element) return TemplateBuilder(this).Build(element, copyParent);
    Log::Error("{}: only a part of a template can be copied", Path());
    // A node built in code has no element to build from. The caller still gets a node, an empty
    // one of the same name.
    return copyParent.AddChild(name);
}

// The World takes ownership first, so the memory outlasts the callbacks. The whole subtree is
// marked as ended before Unlink, which already runs the parent's OnShapeChanged. All routines stop
// before the first OnDestroy, and components that were never created get none.
void Node::Destroy() {
    if (IsDestroyed()) return;
    World::Current().destroyed.emplace_back(this);
    Affected ended;
    EndTree(ended);
    Unlink();
    for (Node* node : ended.nodes) node->StopRoutines();
    for (Component* component : ended.components) component->StopRoutines();
    for (Component* component : ended.components)
        if (component->created) Guard::Run(*component, [&] { component->OnDestroy(); });
}

void Node::DestroyChildren() {
    // Walks a copy, because each Destroy takes the child out of `children`.
    for (Node* child : std::vector(children))
        if (child->parent == this) child->Destroy(); // An earlier one's `OnDestroy` may have moved it away.
}

// Only sets flags and collects, so no callback sees a half-ended subtree. Components go inactive
// here without an OnDisable.
void Node::EndTree(Affected& ended) {
    EndLife();
    activeInTree = false;
    for (const auto& component : components) component->End();
    ended.Add(*this);
    for (Node* child : children) child->EndTree(ended);
}

void Node::KeepAcrossScenes() {
    if (!IsInside(World::Current().Overlays())) SetParent(World::Current().Overlays());
}

std::string Node::Path() const {
    // The root's name is left out of the paths of the nodes below it.
    return parent && parent != &World::Current().Root() ? parent->Path() + "/" + name : name;
}

// Activity

void Node::SetActive(bool value) {
    if (std::exchange(active, value) == value) return;
    RefreshActivity();
    // The parent is told even if it is inactive itself, since the activity of its children is part
    // of its shape.
    if (parent) parent->ShapeChanged();
}

void Node::RefreshActivity() {
    if (IsDestroyed()) return;
    Affected affected;
    SpreadActivity(affected);
    for (Node* node : affected.nodes)
        if (!node->activeInTree) node->StopRoutines();
    for (Component* component : affected.components) {
        if (!component->node->activeInTree) component->StopRoutines();
        // Works from the state at this moment, not from the list: a component that an earlier
        // callback destroyed or switched back is skipped or left as it is.
        component->RefreshActivity();
    }
}

void Node::SpreadActivity(Affected& affected) {
    const bool wanted = active && (!parent || parent->activeInTree);
    // An unchanged result ends the descent, since the nodes below depend on this flag and their
    // own. Hiding a parent thus does not visit what lies under an already hidden child.
    if (std::exchange(activeInTree, wanted) == wanted) return;
    affected.Add(*this);
    for (Node* child : children) child->SpreadActivity(affected);
}

// The tree

void Node::SetParent(Node& newParent, Keep keep) {
    if (IsDestroyed()) return;
    // IsInside counts the node itself, so this also refuses a node as its own parent. Without the
    // check the tree could become a ring, and the walks up it would not end.
    if (newParent.IsDestroyed() || newParent.IsInside(*this))
        throw std::logic_error(Path() + " cannot be placed under " + newParent.Path());

    // Must be measured before Unlink, while the old parents still count. WorldTransform also
    // brings the layout up to date, so `size` is read after it.
    const Transform inWorld = keep == Keep::WorldPlace ? WorldTransform() : Transform();
    const float worldZ = WorldZ();
    const Vec2 oldSize = size;
    Unlink();
    newParent.Link(*this);
    RefreshSize();
    if (keep == Keep::WorldPlace) {
        const Transform local = newParent.WorldTransform().Inverse() * inWorld;
        // A mirrored result goes into the x scale as a minus sign, and the angle is taken from the
        // y axis alone. A y axis of (-2, 0) gives atan2(2, 0), so 90 degrees, and a y scale of 2.
        // The turns about x and y become 0, because LocalTransform had already folded them into
        // the scale.
        const float mirror = local.Determinant() < 0 ? -1 : 1;
        const float degrees = std::atan2(-local.yAxis.x, local.yAxis.y) * (180 / std::numbers::pi_v<float>);
        placement.rotation = {0, 0, degrees};
        placement.scale = {mirror * local.xAxis.Length(), local.yAxis.Length()};
        placement.z = worldZ - newParent.WorldZ();
        // Size and position are stored relative to the parent's anchors, so both must be worked
        // out anew against the new parent.
        SetSize(oldSize);
        SetLocalPosition(local.origin);
    }
    // Comes last, so that OnEnable and OnDisable find the node in its new place.
    RefreshActivity();
}

void Node::Link(Node& child) {
    child.parent = this;
    children.push_back(&child);
    ShapeChanged();
}

void Node::Unlink() {
    if (Node* former = std::exchange(parent, nullptr)) {
        std::erase(former->children, this);
        former->ShapeChanged();
    }
}

bool Node::IsInside(const Node& ancestor) const {
    return this == &ancestor || (parent && parent->IsInside(ancestor));
}

Node& Node::ChildAt(int index) const {
    if (index < 0 || index >= ChildCount()) throw std::out_of_range(fmt::format("{} has no child {}", Path(), index));
    return *children[index];
}

int Node::SiblingIndex() const {
    return parent ? static_cast<int>(std::ranges::find(parent->children, this) - parent->children.begin()) : 0;
}

void Node::SetSiblingIndex(int index) {
    if (!parent) return;
    // The node is itself a child, so the upper bound is at least 0. The index counts after the
    // removal: moving A to 2 in A, B, C leaves B, C and then gives B, C, A.
    index = std::clamp(index, 0, parent->ChildCount() - 1);
    if (index == SiblingIndex()) return;
    std::erase(parent->children, this);
    parent->children.insert(parent->children.begin() + index, this);
    parent->ShapeChanged();
}

void Node::MoveToFront() {
    if (parent) SetSiblingIndex(parent->ChildCount() - 1);
}

void Node::Visit(Search search, const std::function<void(const Node&)>& visit) const {
    // Tests the node's own flag, not the tree's, so a visit can start below a hidden parent. A
    // hidden node hides everything under it.
    if (search == Search::ActiveOnly && !active) return;
    visit(*this);
    for (const Node* child : children) child->Visit(search, visit);
}

// Finding parts

Handle<Node> Node::Find(std::string_view path) const {
    return path.empty() ? nullptr : PartSearch(path).Below(*this);
}

Handle<Node> Node::Child(std::string_view path) const {
    const auto [first, rest] = SplitFirstName(path);
    for (Node* child : children)
        if (child->name == first) return rest.empty() ? Handle(child) : child->Child(rest);
    // Reached when no direct child has the first name. Where siblings share a name, the first one
    // decides: the rest of the path is not tried in the others.
    return nullptr;
}

void Node::AddAlias(std::string alias, Node& target) {
    aliases.push_back({std::move(alias), target});
}

// Components

Component& Node::Adopt(std::unique_ptr<Component> component, bool hasUpdate) {
    if (IsDestroyed()) throw std::logic_error("added " + component->Describe() + " to the destroyed node " + name);
    // Attaching runs none of the component's life calls. Awaken does that later, which leaves room
    // to read attributes in between.
    component->node = this;
    component->hasUpdate = hasUpdate;
    return *components.emplace_back(std::move(component));
}

void Node::Awaken(Component& component) {
    // Create comes first because RefreshActivity ignores a component not yet created. If OnCreate
    // destroys the component, both later steps do nothing.
    component.Create();
    component.RefreshActivity();
}

// Place

const Placement& Node::GetPlacement() const {
    World::Current().UpdateLayout();
    return placement;
}

void Node::SetPlacement(const Placement& value) {
    placement = value;
    RefreshSize();
}

void Node::SetAnchors(Vec2 min, Vec2 max) {
    placement.anchorMin = min;
    placement.anchorMax = max;
    RefreshSize();
}

Vec2 Node::AnchorPoint() const {
    if (!parent) return {};
    // Where the anchors differ, the pivot picks the point between them. The result counts from the
    // parent's pivot: an anchor of 1 in a parent 200 wide with a pivot of 0.5 lies at (1 - 0.5) *
    // 200 = 100.
    const Vec2 anchor = placement.anchorMin + (placement.anchorMax - placement.anchorMin) * placement.pivot;
    return (anchor - parent->placement.pivot) * parent->size;
}

Vec2 Node::LocalPosition() const {
    World::Current().UpdateLayout();
    return AnchorPoint() + placement.position;
}

void Node::SetLocalPosition(Vec2 position) {
    World::Current().UpdateLayout();
    placement.position = position - AnchorPoint();
}

Vec2 Node::Size() const {
    World::Current().UpdateLayout();
    return size;
}

Vec2 Node::AnchorSpan() const {
    return parent ? (placement.anchorMax - placement.anchorMin) * parent->size : Vec2();
}

void Node::SetSize(Vec2 value) {
    // Only the difference to the anchors' span is stored. With anchors 0 and 1 in a parent 200
    // wide, a width of 160 becomes -40 and later follows the parent.
    placement.sizeDelta = value - AnchorSpan();
    RefreshSize();
}

void Node::RefreshSize() {
    const Vec2 wanted = AnchorSpan() + placement.sizeDelta;
    if (std::exchange(size, wanted) == wanted) return;
    // Children come first, so that OnShapeChanged finds their new sizes. The index is used because
    // such a callback may add or remove children, which would break an iterator.
    for (std::size_t index = 0; index < children.size(); ++index) children[index]->RefreshSize();
    ShapeChanged();
    if (parent) parent->ShapeChanged();
}

void Node::ShapeChanged() {
    // Goes by index for the same reason: a callback may add components, and the vector may then
    // move its storage.
    for (std::size_t index = 0; index < components.size(); ++index) {
        Component& component = *components[index];
        if (component.created && !component.IsDestroyed()) Guard::Run(component, [&] { component.OnShapeChanged(); });
    }
}

Rect Node::LocalRect() const {
    // The pivot is the origin: a size of 100 by 40 with the pivot (0.5, 0) reaches from (-50, 0)
    // to (50, 40).
    const Vec2 min = -(Size() * placement.pivot);
    return {min, min + size};
}

Transform Node::LocalTransform() const {
    Vec2 scale = placement.scale;
    if (placement.rotation.x != 0 || placement.rotation.y != 0) {
        constexpr float toRadians = std::numbers::pi_v<float> / 180;
        // A turn about the x or y axis shows only as a squeeze in the flat picture: 60 degrees
        // about y halves the width, as its cosine is 0.5.
        scale = scale * Vec2{std::cos(placement.rotation.y * toRadians), std::cos(placement.rotation.x * toRadians)};
    }
    return Transform::From(LocalPosition(), placement.rotation.z, scale);
}

Transform Node::WorldTransform() const {
    return parent ? parent->WorldTransform() * LocalTransform() : LocalTransform();
}

void Node::SetWorldPosition(Vec2 position) {
    SetLocalPosition(parent ? parent->WorldTransform().Inverse().Apply(position) : position);
}

float Node::WorldZ() const {
    // Depths simply add up along the parents; their scale does not affect them.
    return placement.z + (parent ? parent->WorldZ() : 0);
}

} // namespace orvane
