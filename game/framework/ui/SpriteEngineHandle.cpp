/*
 * Plays the animation states of a sprite's copy through the Animator on its root node. Each object
 * made here holds just a handle to that component, so several made for one copy steer the same
 * playback.
 */
#include "game/framework/ui/SpriteEngineHandle.h"

#include "engine/ui/Animator.h"

namespace orvane {
namespace {

const Resource::Class<ResourceSpriteEngine> spriteResource(Resource::TypeName::SpriteEngine);

class SpriteEngineAnimation final : public kernel::SpriteAnimation {
public:
    explicit SpriteEngineAnimation(const Node& node) : animator(node.Get<Animator>()) {}

    void Play(std::string_view name) override { animator->Play(name); }
    void Play(std::string_view name, bool) override { Play(name); } // The state itself says whether it loops.
    // Normalized time counts passes: 0.4 lies in the first one, 1.3 in a loop's second, which no
    // longer counts as playing.
    bool IsPlaying() const override { return animator->NormalizedTime() < 1; }
    void Pause() override { animator->SetSpeed(0); }
    void Resume() override { animator->SetSpeed(1); }

private:
    Handle<Animator> animator;
};

} // namespace

Shared<kernel::SpriteAnimation> SpriteEngineHandle::Animation() const {
    return MakeShared<SpriteEngineAnimation>(*copy);
}

} // namespace orvane
