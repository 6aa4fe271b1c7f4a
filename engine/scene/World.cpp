/*
 * Drives the frame of a node tree and decides when its components start, update, get laid out and
 * are freed. Step takes input, starts the waiting components, updates them phase by phase, resumes
 * routines, settles the layout and draws. The work lists hold raw pointers, so destroyed
 * components stay in memory until FreeDestroyed has taken them off those lists at the end of the
 * frame. Loading a scene empties the scene and the unplaced nodes and leaves the overlays
 * standing.
 */
#include "engine/scene/World.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Scheduler.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/Template.h"

namespace orvane {

namespace {

// Layouts that keep resizing each other would otherwise never let the frame end.
constexpr int maxLayoutRounds = 32;

// What is destroyed may leave new nodes behind. They go too, though not for ever.
void DestroyAllBelow(std::initializer_list<Node*> tops) {
    constexpr int maxRounds = 8;
    for (int round = 0; round < maxRounds && std::ranges::any_of(tops, &Node::ChildCount); ++round)
        for (Node* top : tops) top->DestroyChildren();
}

int DepthOf(const Node& node) {
    return node.Parent() ? DepthOf(*node.Parent()) + 1 : 0;
}

// Depth first, a node before what lies below it. A node that has the right name but does not lead
// to an active `rest` does not end the search: for "menu/ok", a first "menu" without an "ok" is
// passed over and a later one can still match.
Handle<Node> FindActiveBelow(const Node& node, std::string_view name, std::string_view rest) {
    for (Node* child : node.Children()) {
        if (!child->IsActive()) continue;
        if (child->Name() == name) {
            const Handle<Node> found = rest.empty() ? Handle(child) : child->Find(rest);
            if (found && found->IsActiveInTree()) return found;
        }
        if (const Handle<Node> found = FindActiveBelow(*child, name, rest)) return found;
    }
    return nullptr;
}

} // namespace

World::World() : root(new Node("Root")), unplaced(new Node("Unplaced")), scratch(new Node("Missing")) {
    current = this;
    scratch->SetActive(false);
    root->SetSize(canvasSize);
    unplaced->SetSize(canvasSize);
    scene = &root->AddChild("Scene");
    overlays = &root->AddChild("Overlays");
    scene->SetPlacement(Placement::Filling());
    overlays->SetPlacement(Placement::Filling());
}

World::~World() {
    MakeCurrent(this);
    DestroyAllBelow({scene, unplaced.get(), overlays});
    // The roots outlive the services; a component that was added to one of them must not.
    for (const Node* top : {root.get(), unplaced.get()})
        for (const Handle<Component>& component : top->GetAllBelow<Component>())
            if (component) component->Destroy();
    Service<Scheduler>().StopAll();
    FreeDestroyed();
    // Declared before the roots, the services would otherwise be destroyed after them.
    services.reset();
    current = nullptr;
}

void World::MakeCurrent(World* world) {
    current = world;
    Services::SetCurrent(world ? &*world->services : nullptr);
}

void World::Step(const std::function<void()>& draw) {
    // 1. The clock moves and input arrives.
    Clock::Advance();
    InputDue.Fire();

    // 2. New components start.
    StartComponents();

    // 3. Updates, phase by phase.
    UpdateComponents();

    // 4. Routines.
    Service<Scheduler>().ResumeRoutines();

    // 5. Nothing is drawn before it has started and has its place.
    StartComponents();
    UpdateLayout();
    // What resumes here finds the layout settled, but it may add components or ask for layouts
    // itself. Both steps are therefore repeated before the picture is drawn.
    Service<Scheduler>().ResumeAtEndOfFrame();
    StartComponents();
    UpdateLayout();

    // 6. The picture.
    if (draw) draw();

    // 7. What was destroyed is freed.
    FreeDestroyed();
}

Handle<Node> World::FindActive(std::string_view path) const {
    // "menu/list/ok" splits into "menu" and "list/ok". Without a slash the whole path is the name
    // and `rest` is empty.
    const std::size_t slash = path.find('/');
    const std::string_view name = path.substr(0, slash);
    const std::string_view rest = slash == path.npos ? std::string_view() : path.substr(slash + 1);
    const Handle<Node> placed = FindActiveBelow(*root, name, rest);
    return placed ? placed : FindActiveBelow(*unplaced, name, rest);
}

bool World::HasScene(std::string_view name) const {
    return AssetLibrary::Find<Template>(name) != nullptr;
}

bool World::LoadScene(std::string_view name) {
    const auto next = AssetLibrary::Find<Template>(name);
    if (!next) {
        Log::Error("there is no scene named {}", name);
        return false;
    }
    std::string nextName(name); // The old scene may own the text behind `name`.
    DestroyAllBelow({scene, unplaced.get()});
    sceneName = std::move(nextName);
    next->Instantiate(*scene);
    SceneLoaded.Fire();
    return true;
}

Node& World::ScratchNode() {
    return scratch->AddChild("Part");
}

void World::StartComponents() {
    // Goes by index, because OnStart may append to the list and move its storage. What is appended
    // starts in this same pass.
    for (std::size_t index = 0; index < starting.size(); ++index) {
        Component& component = *starting[index];
        // An inactive component leaves the list with `started` still false, so it can be listed
        // again later. The flag is set before OnStart runs, so a second entry for the same
        // component does nothing.
        if (!component.active || std::exchange(component.started, true)) continue;
        ListForUpdate(component);
        Guard::Run(component, [&] { component.OnStart(); });
    }
    starting.clear();
}

void World::ListForUpdate(Component& component) {
    if (!component.WantsUpdate() || std::exchange(component.listedForUpdate, true)) return;
    updating[static_cast<std::size_t>(component.phase)].push_back(&component);
}

void World::UpdateComponents() {
    for (auto& phase : updating) {
        // The count is taken beforehand: a component that joins this phase during the pass waits
        // for the next frame, while one that joins a later phase is still updated in this one.
        for (std::size_t index = 0, count = phase.size(); index < count; ++index) {
            Component& component = *phase[index];
            if (component.WantsUpdate()) Guard::Run(component, [&] { component.OnUpdate(); });
        }
        // Removal waits until the pass is over, so that the indices hold. The flag must change
        // together with the list, or ListForUpdate would refuse a component that is no longer in
        // it.
        std::erase_if(phase, [](Component* component) {
            component->listedForUpdate = component->WantsUpdate();
            return !component->listedForUpdate;
        });
    }
}

void World::RunLayouts() {
    for (int round = 0; !layoutRequests.empty(); ++round) {
        std::vector<std::pair<int, Component*>> byDepth;
        for (Component* component : std::exchange(layoutRequests, {}))
            byDepth.emplace_back(DepthOf(component->GetNode()), component);
        // The deepest go first, so a component is laid out after those on the nodes below it.
        // Requests made meanwhile form the next round.
        std::ranges::stable_sort(byDepth, std::greater(), &std::pair<int, Component*>::first);

        for (const auto& [depth, component] : byDepth) {
            component->listedForLayout = false;
            if (component->IsDestroyed()) continue;
            // Rounds 0 to 31 run layouts. Round 32 only logs and drops its requests, which leaves
            // the list empty and ends the loop.
            if (round == maxLayoutRounds) {
                Log::ErrorOnce(component->Describe() + ": the layout does not settle");
                continue;
            }
            layingOut = component;
            Guard::Run(*component, [&] { component->OnLayout(); });
            layingOut = nullptr;
        }
    }
}

void World::FreeDestroyed() {
    scratch->DestroyChildren();
    while (!destroyed.empty()) {
        const auto isDestroyed = [](const Component* component) { return component->IsDestroyed(); };
        std::erase_if(starting, isDestroyed);
        std::erase_if(layoutRequests, isDestroyed);
        for (auto& phase : updating) std::erase_if(phase, isDestroyed);
        // The batch is moved out first, so that destructors append to a fresh list. The next round
        // clears the work lists again before it frees those.
        std::exchange(destroyed, {}).clear(); // A destructor may destroy more.
    }
}

} // namespace orvane
