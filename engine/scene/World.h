#pragma once

#include "engine/base/Services.h"
#include "engine/base/Signal.h"
#include "engine/scene/Node.h"

#include <array>

namespace orvane {

// The canvas that every screen is laid out on, in units.
inline constexpr Vec2 canvasSize{1334, 750};

// One run of the program: the tree, the frame and all services. Every test gets its own.
class World {
public:
    World();
    ~World();

    static World& Current() { return *current; }
    // A process may hold several, as a test with several clients does; all calls go to the current one. Switch only
    // between steps, and to none before making another.
    static void MakeCurrent(World* world);

    // One frame. `draw` is called when the picture is ready to be drawn.
    void Step(const std::function<void()>& draw = {});

    // All that is drawn: first the scene, then the overlays, which survive scene changes. Each is as big as the canvas.
    Node& Root() const { return *root; }
    Node& Scene() const { return *scene; }
    Node& Overlays() const { return *overlays; }
    // Holds the nodes without a parent: alive until the scene ends, but not drawn.
    Node& Unplaced() const { return *unplaced; }
    // The first active node of that name or path, anywhere.
    Handle<Node> FindActive(std::string_view path) const;

    // A scene is a template of its own name in an open archive.
    bool HasScene(std::string_view name) const;
    // Destroys all but the overlays, then instantiates the scene. Without such a scene it logs and changes nothing.
    bool LoadScene(std::string_view name);
    const std::string& SceneName() const { return sceneName; }

    // Runs the layouts that were asked for. Reading a size or a position does this by itself.
    void UpdateLayout() {
        if (!layoutRequests.empty() && !layingOut) RunLayouts();
    }

    // Fires at the start of a frame, once the clock has moved: the moment to deliver input.
    Signal<> InputDue;
    // Tests fire this before a step. Whoever has work under way outside the frame (network, files, decoding) blocks
    // until it is done, so that an answer always comes in the next step.
    Signal<> Settling;
    // Fires after a scene was instantiated, before its components start.
    Signal<> SceneLoaded;

private:
    friend Component;
    friend Node;
    friend class PartBinding;

    static constexpr std::size_t phaseCount = static_cast<std::size_t>(UpdatePhase::Rest) + 1;

    Node& ScratchNode(); // Never active, and destroyed at the end of the frame.
    void StartComponents();
    void UpdateComponents();
    void RunLayouts();
    void FreeDestroyed();
    void ListForUpdate(Component& component);

    static inline World* current = nullptr;

    std::optional<Services> services{std::in_place}; // Ends before the tree's roots do.
    std::unique_ptr<Node> root;
    std::unique_ptr<Node> unplaced;
    std::unique_ptr<Node> scratch;
    Node* scene;
    Node* overlays;
    std::string sceneName;

    std::vector<Component*> starting;
    std::array<std::vector<Component*>, phaseCount> updating;
    std::vector<Component*> layoutRequests;
    Component* layingOut = nullptr;
    std::vector<std::unique_ptr<Owner>> destroyed;
};

} // namespace orvane
