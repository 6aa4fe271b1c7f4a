/*
 * Makes a live copy of a template and plays animation states by name through the animator found on
 * it.
 */
#include "game/framework/ui/ModelEngineHandle.h"

#include "engine/ui/Animator.h"

namespace orvane {
namespace {

const Resource::Class<ResourceModelEngine> modelResource(Resource::TypeName::ModelEngine);

class ModelEngineAnimation final : public kernel::ModelAnimation {
public:
    // The animator is looked up once, here, and kept for later calls.
    explicit ModelEngineAnimation(const Node& node) : animator(node.Get<Animator>()) {}

    void Play(std::string_view name) override { animator->Play(name); }

private:
    Handle<Animator> animator;
};

} // namespace

ModelEngineHandle::ModelEngineHandle(const ResourceModelEngine& resource)
    : copy(resource.Instantiate()), animation(MakeShared<ModelEngineAnimation>(*copy)) {}

} // namespace orvane
