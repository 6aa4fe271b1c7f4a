#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Color.h"
#include "engine/scene/Node.h"

#include <array>
#include <map>

namespace orvane {

class ParticleSystem;
class Template;

enum class EffectLayer {
    Back,         // On the field, behind the units.
    Front,        // On the field, before them.
    Canvas,       // Among the HUD.
    EffectCanvas, // Over the HUD.
};

// Plays the effects of one battle by the names of their templates, and removes each when it has played out: when its
// particles have died or, without any, when its skeleton's first animation has ended. Others stay until destroyed.
//
//     effects.AddEffect("Heal", slot, {0, 0, -10});
//     aura = effects.AddEffect("ChargeAura", EffectLayer::Back);
//     effects.DestroyEffect(aura);
class EffectManager : public Component {
public:
    // A layer keeps its first parent.
    void AddLayer(EffectLayer layer, Node& parent);
    Node& LayerNode(EffectLayer layer) const;
    // Names an effect that is a part of another template. A name that is taken keeps its first meaning.
    void PreLoad(std::string name, std::string_view templateName, std::string part);

    // It shows in this very frame. A missing effect is logged and gives an empty handle; its `onEnd` comes all the
    // same, at the next update, so that nobody waits for ever.
    Handle<Node> AddEffect(std::string_view name, Node& parent, Vec3 position = {}, Callback<> onEnd = nullptr,
                           bool isFlip = false);
    Handle<Node> AddEffect(std::string_view name, EffectLayer layer, Vec3 position = {}, Callback<> onEnd = nullptr,
                           bool isFlip = false);

    // Without calling its `onEnd`. An empty handle is passed over.
    void DestroyEffect(Handle<Node> effect);

    // Stops their particles, skeletons, animators and tweens; also those of effects that are added meanwhile.
    void PauseAll() { SetPaused(true); }
    void PauseRelease() { SetPaused(false); }

    // No caller yet.
    void DestroyEffectTree(const Node& parent); // All that were added under that parent.
    int LiveCount() const { return static_cast<int>(live.size()); }
    // Each frees names for another meaning. Effects that are playing go on.
    void Remove(const std::string& name);
    void RemoveAll() { library.clear(); }

    void OnUpdate() override;

private:
    struct Source {
        std::shared_ptr<const Template> whole;
        std::string part; // Empty: all of it.
    };
    struct Live {
        Handle<Node> node;
        std::vector<Handle<ParticleSystem>> particles;
        Callback<> onEnd;
    };

    Handle<Node> Build(std::string_view name, Node& parent);
    void Watch(Node& effect, Callback<> onEnd);
    void SetPaused(bool value);
    static bool HasPlayedOut(const Live& effect);

    std::map<std::string, Source, std::less<>> library;
    std::array<Handle<Node>, 4> layers;
    std::vector<Live> live;
    bool isPaused = false;
};

// Gives all particles at and below a node another start colour.
void ChangeColorParticleSystemInChildren(const Node& effect, Color color);

} // namespace orvane
