#include "game/shell/flow/BuiltinResourceManager.h"

#include "engine/base/Services.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

struct BuiltinResources {
    bool loaded = false;
};

} // namespace

bool BuiltinResourceManager::IsDone() {
    return Service<BuiltinResources>().loaded;
}

Task<> BuiltinResourceManager::LoadResources() {
    using namespace PathConstant;
    // These two first, so that their names win over those of all later archives.
    AppAssetManager::Keep(co_await AppAssetManager::Load({BuiltIn::Font::Path, BuiltIn::Atlas::Path}));
    const LoadedAssets assets =
        co_await AppAssetManager::Load({BuiltIn::Bgm::Path, BuiltIn::SE::Path, BuiltIn::Loading::Path,
                                        BuiltIn::Dialog::Path, BuiltIn::DownloadDialog::Path});
    AppAssetManager::Keep(assets); // The dialogs find their frames by name from now on.

    AppSound::SetResourceBuiltin(BuiltIn::Bgm::Path, BuiltIn::SE::Path);
    if (const auto panel = assets.Get<Template>(BuiltIn::Loading::AssetPanel)) LayerController::InitLoadIllust(*panel);
    Service<BuiltinResources>().loaded = true;
}

} // namespace orvane
