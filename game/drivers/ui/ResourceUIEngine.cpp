/*
 * Gets the template from an opened asset bundle or from a named asset. Both setups go through
 * Take, which calls FinishToLoad only when the asset yields a template.
 */
#include "game/drivers/ui/ResourceUIEngine.h"

#include "engine/base/Log.h"

namespace orvane {

Task<> ResourceUIEngine::Setup(std::string bytes) {
    if (OpenAssetBundle(std::move(bytes))) Take({AssetBundle(), AssetName()});
    co_return;
}

Task<> ResourceUIEngine::Setup(NamedAsset asset) {
    Take(asset);
    co_return;
}

void ResourceUIEngine::Dispose() {
    Log::Warn("{}: disposal is not implemented; the template stays loaded", Name());
}

void ResourceUIEngine::Take(const NamedAsset& asset) {
    uiObject = asset.Get<Template>();
    if (uiObject)
        FinishToLoad();
    else
        Log::Error("{} holds no template {}", Name(), asset.name);
}

} // namespace orvane
