#pragma once

#include "engine/scene/Template.h"
#include "game/framework/kernel/Resource.h"

namespace orvane {

// The template of a user interface, as a resource.
class ResourceUIEngine final : public Resource {
public:
    using Resource::Resource;

    Shared<const Template> UIObject() const { return uiObject; }

    Task<> Setup(std::string bytes) override;
    Task<> Setup(NamedAsset asset) override;
    void Dispose() override;

private:
    void Take(const NamedAsset& asset);

    Shared<const Template> uiObject;
};

} // namespace orvane
