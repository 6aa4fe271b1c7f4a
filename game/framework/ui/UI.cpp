/*
 * Connects the static UI calls to the engine's driver. The driver's header is included here and
 * not in UI.h, which keeps callers independent of it.
 */
#include "game/framework/ui/UI.h"

#include "game/framework/ui/UIEngineDriver.h"

namespace orvane::kernel {

Shared<UIHandle> UI::Create(const Resource& resource) {
    return UIEngine::Driver().Create(resource);
}

Shared<UIWidget> UI::FindRoot(std::string_view name) {
    return UIEngine::Driver().FindRoot(name);
}

Shared<UIWidget> UI::FindRoot(std::string_view name, std::string_view tag) {
    return UIEngine::Driver().FindRoot(name, tag);
}

} // namespace orvane::kernel
