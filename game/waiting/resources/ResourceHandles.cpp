/*
 * Connects the sprite, model and text resource types to the kernel's facades. Each type gets a
 * resource class and a driver, and the driver turns a loaded resource into a handle. Sprite and
 * model handles hold a node copied from the template and play animations through the Animator on
 * that node, while a text handle holds a string.
 */
#include "game/waiting/resources/ResourceHandles.h"

#include "engine/base/Utf8.h"
#include "engine/ui/Animator.h"
#include "game/framework/Boot.h"

namespace orvane {
namespace {

const Resource::Class<ResourceSpriteEngine> spriteResource(Resource::TypeName::SpriteEngine);
const Resource::Class<ResourceModelEngine> modelResource(Resource::TypeName::ModelEngine);
const Resource::Class<ResourceTextPlane> textResource(Resource::TypeName::TextPlane);
const Boot::Step resourceDrivers([] {
    kernel::Sprite::RegisterDriver(std::make_unique<SpriteEngineDriver>());
    kernel::Model::RegisterDriver(std::make_unique<ModelEngineDriver>());
    kernel::TextString::RegisterDriver(std::make_unique<TextPlaneDriver>());
});

class SpriteEngineAnimation final : public kernel::SpriteAnimation {
public:
    explicit SpriteEngineAnimation(const Node& node) : animator(node.Get<Animator>()) {}

    void Play(std::string_view name) override { animator->Play(name); }
    void Play(std::string_view name, bool) override { Play(name); } // The state itself says whether it loops.
    bool IsPlaying() const override { return animator->NormalizedTime() < 1; }
    void Pause() override { animator->SetSpeed(0); }
    void Resume() override { animator->SetSpeed(1); }

private:
    Handle<Animator> animator;
};

class ModelEngineAnimation final : public kernel::ModelAnimation {
public:
    explicit ModelEngineAnimation(const Node& node) : animator(node.Get<Animator>()) {}

    void Play(std::string_view name) override { animator->Play(name); }

private:
    Handle<Animator> animator;
};

} // namespace

Shared<kernel::SpriteAnimation> SpriteEngineHandle::Animation() const {
    return MakeShared<SpriteEngineAnimation>(*copy);
}

// The class declares the copy before the animation, so the node exists when the animation looks up
// its Animator.
ModelEngineHandle::ModelEngineHandle(const ResourceModelEngine& resource)
    : copy(resource.Instantiate()), animation(MakeShared<ModelEngineAnimation>(*copy)) {}

Task<> ResourceTextPlane::Setup(std::string bytes) {
    constexpr std::u32string_view space = U" \t\n\v\f\r\u0085\u00A0\u1680\u2000\u2001\u2002\u2003\u2004\u2005"
                                          U"\u2006\u2007\u2008\u2009\u200A\u2028\u2029\u202F\u205F\u3000\uFEFF";
    co_await NextFrame();
    std::u32string characters = utf8::Decode(bytes);
    // The tail goes first: in " a b " the last other character is at 3, so the cut starts at 4,
    // and then one character leaves the front. For text of white space alone, npos + 1 wraps to 0
    // and everything is erased.
    characters.erase(characters.find_last_not_of(space) + 1).erase(0, characters.find_first_not_of(space));
    text = utf8::Encode(characters);
    FinishToLoad();
}

void ResourceTextPlane::Dispose() {
    // Handles made earlier keep their text, since each copied it when it was built.
    text.clear();
    FinalDispose();
}

} // namespace orvane
