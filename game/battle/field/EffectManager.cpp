/*
 * Turns an effect's name into a node in the scene and keeps a list of what is playing. A name is
 * resolved through a table of templates, which fills itself on first use; the new node is then
 * placed, started and entered in the list. Each update moves the entries that have played out from
 * the list, calls their callbacks and destroys their nodes. Pausing holds that update back as
 * well, so callbacks wait until the release. A layer needs its parent before effects can be added
 * to it.
 */
#include "game/battle/field/EffectManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Template.h"

namespace orvane {

void EffectManager::AddLayer(EffectLayer layer, Node& parent) {
    if (Handle<Node>& slot = layers.at(std::to_underlying(layer)); !slot) slot = parent;
}

// The layer must have been given its parent by `AddLayer`, because the handle is followed without
// a check.
Node& EffectManager::LayerNode(EffectLayer layer) const {
    return *layers.at(std::to_underlying(layer));
}

// A template that is not found is stored all the same, as null; it is `AddEffect` that reports it,
// at each attempt to play the name.
void EffectManager::PreLoad(std::string name, std::string_view templateName, std::string part) {
    if (!library.try_emplace(std::move(name), AssetLibrary::Find<Template>(templateName), std::move(part)).second)
        Log::Warn("既に登録されている名前です");
}

void EffectManager::Remove(const std::string& name) {
    if (library.erase(name) == 0) Log::Warn("登録されていないエフェクトを削除しようとしました。");
}

Handle<Node> EffectManager::AddEffect(std::string_view name, EffectLayer layer, Vec3 position, Callback<> onEnd,
                                      bool isFlip) {
    return AddEffect(name, LayerNode(layer), position, std::move(onEnd), isFlip);
}

Handle<Node> EffectManager::AddEffect(std::string_view name, Node& parent, Vec3 position, Callback<> onEnd,
                                      bool isFlip) {
    if (name.starts_with('/')) {
        Log::Warn("パスのアタマに/を入れないで:{}", name);
        name.remove_prefix(1);
    }
    const Handle<Node> effect = Build(name, parent);
    if (!effect) {
        Log::Error("指定されたエフェクトが登録されていません:{}", name);
        // An entry without a node counts as played out, so the next `OnUpdate` that is not paused
        // calls it back.
        if (onEnd) live.push_back({.onEnd = std::move(onEnd)});
        return nullptr;
    }
    effect->SetLocalPosition(position.XY());
    effect->SetZ(position.z);
    // Multiplied, so that the template's own scale survives: (2, 2) becomes (-2, 2).
    if (isFlip) effect->SetScale(effect->Scale() * Vec2{-1, 1});
    Watch(*effect, std::move(onEnd));
    return effect;
}

Handle<Node> EffectManager::Build(std::string_view name, Node& parent) {
    auto known = library.find(name);
    // An unknown name is taken for that of a whole template. The result is kept even when it is
    // null, so the library is not asked again until the name is removed.
    if (known == library.end()) known = library.emplace(name, Source{AssetLibrary::Find<Template>(name), {}}).first;
    const auto& [source, partName] = known->second;
    if (!source) return nullptr;

    Node& whole = source->Instantiate(parent);
    if (partName.empty()) return whole;
    const Handle<Node> part = whole.Find(partName);
    // The part has to move out first, or it would go down with the rest of the template. When it
    // is not found, the caller gets an empty handle, as for a missing template.
    if (part) part->SetParent(parent);
    whole.Destroy();
    return part;
}

void EffectManager::Watch(Node& effect, Callback<> onEnd) {
    auto particles = effect.GetAllBelow<ParticleSystem>();
    // Left alone they would be born a frame after the blow, the number and the sound that they belong to.
    for (const auto& system : particles)
        if (system->IsActive()) system->Advance(Clock::DeltaTime());

    // With particles present, they alone decide when the effect is over, and the skeleton is not
    // started from here.
    const Handle<Skeleton> skeleton = particles.empty() ? effect.Get<Skeleton>() : nullptr;
    if (skeleton && !skeleton->Data().animations.empty()) {
        skeleton->Play(skeleton->Data().animations.front().name, false);
        // Destroying the node empties the handle in `live`, by which `OnUpdate` notices the end
        // and calls `onEnd`.
        skeleton->Completed.Connect(&effect, [&effect](std::string_view) { effect.Destroy(); });
    }
    if (isPaused) Pace::Set(effect, 0);
    live.push_back({effect, std::move(particles), std::move(onEnd)});
}

void EffectManager::DestroyEffect(Handle<Node> effect) {
    if (!effect) return;
    // The entry goes before the node does; left in the list, its empty handle would pass for a
    // natural end and call `onEnd`.
    std::erase_if(live, [&](const Live& each) { return each.node == effect; });
    effect->Destroy();
}

void EffectManager::DestroyEffectTree(const Node& parent) {
    // Walks a copy, because `DestroyEffect` erases from `live`.
    for (const Live& each : std::vector(live))
        if (each.node && each.node->Parent() == &parent) DestroyEffect(each.node);
}

void EffectManager::SetPaused(bool value) {
    isPaused = value;
    for (const Live& each : live)
        if (each.node) Pace::Set(*each.node, isPaused ? 0 : 1);
}

bool EffectManager::HasPlayedOut(const Live& effect) {
    if (!effect.node) return true;
    // A node without particles stays until someone destroys it. Particle systems that are already
    // gone count as finished.
    return !effect.particles.empty() &&
           std::ranges::none_of(effect.particles, [](const auto& system) { return system && system->IsBusy(); });
}

// The callbacks may add and destroy effects, so they come after the walk.
void EffectManager::OnUpdate() {
    if (isPaused) return;
    std::vector<Live> ended;
    std::erase_if(live, [&](Live& each) {
        if (!HasPlayedOut(each)) return false;
        ended.push_back(std::move(each));
        return true;
    });
    for (const Live& each : ended) {
        each.onEnd();
        // Tested after the callback, which may have destroyed the node itself.
        if (each.node) each.node->Destroy();
    }
}

void ChangeColorParticleSystemInChildren(const Node& effect, Color color) {
    for (const auto& system : effect.GetAllBelow<ParticleSystem>()) system->SetStartColor(color);
}

} // namespace orvane
