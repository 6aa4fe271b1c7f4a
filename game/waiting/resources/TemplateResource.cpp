/*
 * Loads one template from an archive and makes copies of it on request. Raw bytes are first opened
 * as an archive and then take the same path as an asset that was handed over. The archive is kept
 * along with the template because building a copy needs it mounted.
 */
#include "game/waiting/resources/TemplateResource.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"

namespace orvane {
namespace {

// Keeps an archive mounted for one scope, so it is unmounted even when building a copy throws.
class Mounting {
public:
    explicit Mounting(std::shared_ptr<const AssetArchive> archive) : archive(archive) { AssetLibrary::Mount(archive); }
    ~Mounting() { AssetLibrary::Unmount(*archive); }

private:
    std::shared_ptr<const AssetArchive> archive;
};

} // namespace

Task<> TemplateResource::Setup(std::string bytes) {
    // The inner call is virtual, so a type that overrides the asset form also handles raw bytes.
    if (OpenAssetBundle(std::move(bytes))) co_await Setup(NamedAsset{AssetBundle(), AssetName()});
}

Task<> TemplateResource::Setup(NamedAsset asset) {
    SetAssetBundle(asset.archive);
    object = asset.Get<Template>();
    FinishToLoad();
    co_return;
}

bool TemplateResource::TakeTemplate(const NamedAsset& asset) {
    SetAssetBundle(asset.archive);
    object = asset.Get<Template>();
    if (!object) Log::Error("{} holds no template {}", Name(), asset.name);
    return object != nullptr;
}

void TemplateResource::Dispose() {
    ForgetObject();
    FinalDispose();
}

Node& TemplateResource::Instantiate() const {
    if (!object) throw std::logic_error("The resource " + Name() + " holds no template");
    // While it is built, its parts find the sprites that came with it by their names.
    const Mounting mounting(AssetBundle());
    return object->Instantiate();
}

} // namespace orvane
