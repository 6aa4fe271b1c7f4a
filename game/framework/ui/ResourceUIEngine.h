#pragma once

#include "game/framework/resource/TemplateResource.h"

namespace orvane {

// The resource type "UIEngine": the template of a user interface.
class ResourceUIEngine final : public TemplateResource {
public:
    using TemplateResource::Setup;
    using TemplateResource::TemplateResource;

    Task<> Setup(NamedAsset asset) override;
    void Dispose() override;
};

} // namespace orvane
