#pragma once

#include "game/framework/ui/UI.h"

namespace orvane::UIEngine {

// Serves the kernel's user interfaces with the engine's templates and widgets.
class Driver final : public kernel::UIDriver {
public:
    std::string_view Name() const override { return "UIEngine"; }

    // The resource is a loaded `ResourceUIEngine`.
    Shared<kernel::UIHandle> Create(const Resource& resource) override;
    // The first active node of that name; in the second form one that also carries that `Tag`.
    Shared<kernel::UIWidget> FindRoot(std::string_view name) override;
    Shared<kernel::UIWidget> FindRoot(std::string_view name, std::string_view tag) override;
};

} // namespace orvane::UIEngine
