#pragma once

#include "game/framework/resource/TemplateResource.h"
#include "game/framework/ui/Sprite.h"

namespace orvane {

// The resource type "SpriteEngine": a template whose root has animation states.
class ResourceSpriteEngine final : public TemplateResource {
public:
    using TemplateResource::TemplateResource;
};

class SpriteEngineHandle final : public kernel::SpriteHandle {
public:
    explicit SpriteEngineHandle(const ResourceSpriteEngine& resource) : copy(resource.Instantiate()) {}

    Handle<Node> Transform() const override { return copy; }
    // A new one at each call.
    Shared<kernel::SpriteAnimation> Animation() const override;
    void Show() override { copy->SetActive(true); }
    void Hide() override { copy->SetActive(false); }

private:
    Handle<Node> copy;
};

using SpriteEngineDriver = kernel::PlainDriver<kernel::SpriteHandle, SpriteEngineHandle, ResourceSpriteEngine,
                                               Resource::TypeName::SpriteEngine>;

} // namespace orvane
