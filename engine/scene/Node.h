#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Placement.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

struct Element;

enum class Keep { LocalPlace, WorldPlace };
enum class Search { ActiveOnly, All };

// One object of the scene: a name, an active flag, a rectangle in its parent's, children and components.
// The tree owns it. Keep a `Handle<Node>`; a plain reference lives no longer than the call.
class Node final : public Owner {
public:
    // A node without a parent lives until the scene ends, but is drawn only once it is placed.
    static Node& Create(std::string name);
    Node& AddChild(std::string name);
    // Instantiates this part's element again, pristine and without listeners: beside this one, or under `parent`.
    Node& Copy() const;
    Node& Copy(Node& parent) const;

    // Unlinks it at once, with all below it; the memory stays until the end of the frame.
    void Destroy();
    void DestroyChildren();
    // Moves it among the overlays: it survives scene changes and is drawn over the scene.
    void KeepAcrossScenes();

    const std::string& Name() const { return name; }
    void SetName(std::string value) { name = std::move(value); }
    std::string Path() const;
    std::string Describe() const override { return Path(); }

    // Deactivating ends the routines at and below it, and none starts there.
    void SetActive(bool value);
    bool IsActive() const { return active; }
    bool IsActiveInTree() const { return activeInTree; }

    // The tree. Later children are drawn over earlier ones.
    Node* Parent() const { return parent; }
    void SetParent(Node& newParent, Keep keep = Keep::LocalPlace);
    bool IsInside(const Node& ancestor) const; // Also true of the ancestor itself.
    int ChildCount() const { return static_cast<int>(children.size()); }
    Node& ChildAt(int index) const;
    // A view: copy it before a loop that adds, moves or destroys children.
    std::span<Node* const> Children() const { return children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void MoveToBack() { SetSiblingIndex(0); }
    void MoveToFront();

    // The part below this one with that name, or with that path of names ("Start/Group"), active or not. The
    // shallowest wins, then the first; aliases count as children. Empty when there is none.
    Handle<Node> Find(std::string_view path) const;
    template <class T> Handle<T> Find(std::string_view path) const {
        const Handle<Node> part = Find(path);
        return part ? part->Get<T>() : nullptr;
    }
    // Like `Find`, but each name is that of a direct child.
    Handle<Node> Child(std::string_view path) const;
    void AddAlias(std::string alias, Node& target);

    // Components.
    template <class T, class... Args> T& Add(Args&&... arguments) {
        T& component = Attach<T>(std::forward<Args>(arguments)...);
        Awaken(component);
        return component;
    }
    template <class T> T& GetOrAdd() {
        const Handle<T> component = Get<T>();
        return component ? *component : Add<T>();
    }
    template <class T> Handle<T> Get() const {
        for (const auto& component : components)
            if (auto* match = dynamic_cast<T*>(component.get())) return match;
        return nullptr;
    }
    template <class T> std::vector<Handle<T>> GetAll() const {
        std::vector<Handle<T>> all;
        Collect(all);
        return all;
    }
    // On this node and below it, in tree order.
    template <class T> std::vector<Handle<T>> GetAllBelow(Search search = Search::All) const {
        std::vector<Handle<T>> all;
        Visit(search, [&](const Node& node) { node.Collect(all); });
        return all;
    }
    template <class T> Handle<T> GetBelow(Search search = Search::All) const {
        Handle<T> first;
        Visit(search, [&](const Node& node) { first = first ? first : node.Get<T>(); });
        return first;
    }
    // On this node or the nearest above it.
    template <class T> Handle<T> GetAbove() const {
        const Handle<T> own = Get<T>();
        return own || !parent ? own : parent->GetAbove<T>();
    }
    std::span<const std::unique_ptr<Component>> Components() const { return components; }

    // Its place; see `Placement`. Reading a size or a position first brings the layout up to date.
    const Placement& GetPlacement() const;
    void SetPlacement(const Placement& value);
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return placement.pivot; }
    Vec2 Position() const { return GetPlacement().position; } // From its anchors.
    void SetPosition(Vec2 position) { placement.position = position; }
    Vec2 LocalPosition() const; // From its parent's pivot.
    void SetLocalPosition(Vec2 position);
    Vec2 Size() const;
    void SetSize(Vec2 value);
    Vec2 Scale() const { return placement.scale; }
    void SetScale(Vec2 scale) { placement.scale = scale; }
    void SetScale(float scale) { placement.scale = {scale, scale}; }
    Vec3 Rotation() const { return placement.rotation; }
    void SetRotation(Vec3 degrees) { placement.rotation = degrees; }
    void SetRotation(float degrees) { placement.rotation = {0, 0, degrees}; }
    float Z() const { return placement.z; }
    void SetZ(float z) { placement.z = z; }

    // The opacity of the group: it multiplies that of everything drawn at and below this node.
    float Opacity() const { return opacity; }
    void SetOpacity(float value) { opacity = value; }

    // Its rectangle around its own pivot, and the ways from there to the parent and to the world, whose origin is the
    // middle of the canvas.
    Rect LocalRect() const;
    Transform LocalTransform() const;
    Transform WorldTransform() const;
    Rect WorldRect() const { return WorldTransform().Bounds(LocalRect()); }
    Vec2 WorldPosition() const { return WorldTransform().origin; }
    void SetWorldPosition(Vec2 position);
    float WorldZ() const;

    // Adds a component without waking it. For the factories of template elements; everyone else calls `Add`.
    template <class T, class... Args> T& Attach(Args&&... arguments) {
        constexpr bool inheritsEmptyUpdate =
            requires { requires std::is_same_v<decltype(&T::OnUpdate), void (Component::*)()>; };
        return static_cast<T&>(Adopt(std::make_unique<T>(std::forward<Args>(arguments)...), !inheritsEmptyUpdate));
    }

    ~Node() override;

private:
    friend Component;
    friend World;
    friend class PartSearch;
    friend class TemplateBuilder;

    struct Affected;
    struct Alias {
        std::string name;
        Handle<Node> target;
    };

    explicit Node(std::string name) : name(std::move(name)) {}

    template <class T> void Collect(std::vector<Handle<T>>& all) const {
        for (const auto& component : components)
            if (auto* match = dynamic_cast<T*>(component.get())) all.emplace_back(match);
    }
    void Visit(Search search, const std::function<void(const Node&)>& visit) const;

    Component& Adopt(std::unique_ptr<Component> component, bool hasUpdate);
    static void Awaken(Component& component);
    void Link(Node& child);
    void Unlink();
    void RefreshActivity();
    void SpreadActivity(Affected& affected);
    void EndTree(Affected& ended);
    bool CanRunRoutines() const override { return activeInTree; }
    void RefreshSize();
    void ShapeChanged();
    Vec2 AnchorPoint() const;
    Vec2 AnchorSpan() const;

    std::string name;
    Node* parent = nullptr;
    std::vector<Node*> children; // Owned.
    std::vector<std::unique_ptr<Component>> components;
    std::vector<Alias> aliases;
    std::shared_ptr<const Element> element; // What it was made from, for `Copy`.
    Placement placement;
    Vec2 size;
    float opacity = 1;
    bool active = true;
    bool activeInTree = true;
};

} // namespace orvane
