/*
 * Shows, hides and animates a scene copy of a template resource through the general model
 * interface. The handle gets its copy when constructed, and the driver alias ties interface,
 * handle and resource type together.
 */
#pragma once

#include "game/framework/resource/TemplateResource.h"
#include "game/framework/ui/Model.h"

namespace orvane {

// The resource type "ModelEngine": a template whose root has animation states.
class ResourceModelEngine final : public TemplateResource {
public:
    using TemplateResource::TemplateResource;

    void Dispose() override { ForgetObject(); }
};

class ModelEngineHandle final : public kernel::ModelHandle {
public:
    explicit ModelEngineHandle(const ResourceModelEngine& resource);

    Handle<Node> Transform() const override { return copy; }
    Shared<kernel::ModelAnimation> Animation() const override { return animation; }
    void Show() override { copy->SetActive(true); }
    void Hide() override { copy->SetActive(false); }

private:
    // Must stay declared above `animation`, which is built from it: members are initialised in
    // this order.
    Handle<Node> copy;
    Shared<kernel::ModelAnimation> animation;
};

using ModelEngineDriver =
    kernel::PlainDriver<kernel::ModelHandle, ModelEngineHandle, ResourceModelEngine, Resource::TypeName::ModelEngine>;

} // namespace orvane
