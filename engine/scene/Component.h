#pragma once

#include "engine/base/Handle.h"
#include "engine/base/Routine.h"

#include <cstdint>

namespace orvane {

class Attributes;
class Drawable;
class DrawScope;
class Node;
class World;

// When in a frame a component is updated. Within one phase, in the order in which they began to update.
enum class UpdatePhase : std::uint8_t {
    SceneSwitcher,
    Http,
    Resources,
    Sound,
    RequestErrors,
    Tutorial,
    LoadingCover,
    Tweens, // Gestures too.
    Skeletons,
    SceneController,
    Rest,
};

// Gives a node behaviour. It is made by `Node::Add` or by a template, and lives until it or its node is destroyed.
// The constructor cannot reach the node yet; `OnCreate` can.
class Component : public Owner {
public:
    explicit Component(UpdatePhase phase = UpdatePhase::Rest) : phase(phase) {}

    Node& GetNode() const { return *node; }

    // A disabled component is neither updated nor drawn; its routines go on.
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool value);
    // Enabled, and on a node that is active in the tree.
    bool IsActive() const { return active; }
    bool HasStarted() const { return started; }

    // Removes this component at once; its memory stays until the end of the frame.
    void Destroy();

    std::string Describe() const override;

    // Its life, in this order; the engine calls each behind the guard.
    virtual void Read(const Attributes&) {} // Only from a template. All its parts exist; those below have been read.
    virtual void OnCreate() {}              // At once, also on an inactive node. The whole template has been read.
    virtual void OnEnable() {}              // Each time it becomes active.
    virtual void OnStart() {}               // Once, in the first frame in which it is active, before any update.
    virtual void OnUpdate() {}              // Once a frame while it is active.
    virtual void OnDisable() {}             // Each time it stops being active, but not when it is destroyed.
    virtual void OnDestroy() {}             // At once. Handles to it are empty already; its node can still be read.

    // The node's size changed, or the number, order, activity or size of its children.
    virtual void OnShapeChanged() {}
    // The answer to `RequestLayout`.
    virtual void OnLayout() {}

    // Drawing asks every component in every frame, so it cannot afford a dynamic_cast.
    virtual Drawable* AsDrawable() { return nullptr; }
    virtual DrawScope* AsDrawScope() { return nullptr; }

protected:
    // A component with nothing to do turns its updates off and then costs nothing.
    void SetUpdating(bool value);
    // Asks for one call of `OnLayout` before anyone reads a size or a position, at the latest before the frame is
    // drawn. Deeper nodes come first. A request from inside the component's own `OnLayout` is ignored.
    void RequestLayout();

    bool CanRunRoutines() const override;

private:
    friend Node;
    friend World;
    friend class TemplateBuilder;

    void Create();
    void RefreshActivity();
    void End();
    bool WantsUpdate() const { return active && started && updating && hasUpdate; }

    Node* node = nullptr;
    UpdatePhase phase;
    bool enabled = true;
    bool created = false;
    bool active = false;
    bool started = false;
    bool hasUpdate = false;
    bool updating = true;
    bool listedForUpdate = false;
    bool listedForLayout = false;
};

} // namespace orvane
