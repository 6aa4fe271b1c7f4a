/*
 * Moves a component through its life and keeps the World's lists in step with it. Create must come
 * first, since RefreshActivity ignores a component that is not yet created. After that, a change
 * of `enabled` or of the node's activity goes through RefreshActivity, which calls OnEnable or
 * OnDisable.
 */
#include "engine/scene/Component.h"

#include "engine/scene/World.h"

namespace orvane {

void Component::SetEnabled(bool value) {
    enabled = value;
    RefreshActivity();
}

void Component::Destroy() {
    if (IsDestroyed()) return;
    auto& siblings = node->components;
    const auto own = std::ranges::find(siblings, this, &std::unique_ptr<Component>::get);
    // The World takes ownership before the erase, so `this` stays alive for the calls below.
    World::Current().destroyed.push_back(std::move(*own));
    siblings.erase(own);
    End();
    StopRoutines();
    if (created) Guard::Run(*this, [this] { OnDestroy(); });
}

std::string Component::Describe() const {
    return node ? node->Path() + " (" + Owner::Describe() + ")" : Owner::Describe();
}

void Component::SetUpdating(bool value) {
    updating = value;
    World::Current().ListForUpdate(*this);
}

void Component::RequestLayout() {
    World& world = World::Current();
    if (!node || IsDestroyed() || listedForLayout || world.layingOut == this) return;
    listedForLayout = true;
    world.layoutRequests.push_back(this);
}

bool Component::CanRunRoutines() const {
    return node && node->IsActiveInTree();
}

void Component::Create() {
    if (IsDestroyed()) return;
    created = true;
    Guard::Run(*this, [this] { OnCreate(); });
}

void Component::RefreshActivity() {
    if (!created || IsDestroyed()) return;
    const bool wanted = enabled && node->IsActiveInTree();
    // The new state is stored before any callback runs, and an unchanged one ends here, so
    // enabling an active component calls nothing.
    if (std::exchange(active, wanted) == wanted) return;
    if (active && !started) World::Current().starting.push_back(this);
    World::Current().ListForUpdate(*this);
    Guard::Run(*this, [this] { active ? OnEnable() : OnDisable(); });
}

void Component::End() {
    active = false;
    EndLife();
}

} // namespace orvane
