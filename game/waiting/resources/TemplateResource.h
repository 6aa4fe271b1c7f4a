#pragma once

#include "engine/scene/Template.h"
#include "game/framework/resource/Resource.h"

namespace orvane {

// A resource that is one template: the one of its asset name in an archive's bytes, or the asset that it is given.
class TemplateResource : public Resource {
public:
    using Resource::Resource;

    Task<> Setup(std::string bytes) override;
    Task<> Setup(NamedAsset asset) override;
    void Dispose() override;

    // Null when the asset was no template.
    const std::shared_ptr<const Template>& Object() const { return object; }
    // A copy without a parent. Throws when there is no template.
    Node& Instantiate() const;

protected:
    // For the types that fail to load without a template. False, and logged, when the asset is none.
    bool TakeTemplate(const NamedAsset& asset);
    void ForgetObject() { object = nullptr; }

private:
    std::shared_ptr<const Template> object;
};

} // namespace orvane
