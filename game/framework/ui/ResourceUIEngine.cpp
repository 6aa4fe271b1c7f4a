/*
 * Loads a user interface's template from a named asset; FinishToLoad is reached only if
 * TakeTemplate accepts the asset, and nothing is awaited on the way.
 */
#include "game/framework/ui/ResourceUIEngine.h"

#include "engine/base/Log.h"

namespace orvane {

static const Resource::Class<ResourceUIEngine> uiResource(Resource::TypeName::UIEngine);

Task<> ResourceUIEngine::Setup(NamedAsset asset) {
    if (TakeTemplate(asset)) FinishToLoad();
    co_return;
}

void ResourceUIEngine::Dispose() {
    Log::Warn("{}: disposal is not implemented; the template stays loaded", Name());
}

} // namespace orvane
