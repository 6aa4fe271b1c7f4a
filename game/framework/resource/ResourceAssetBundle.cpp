#include "game/framework/resource/ResourceAssetBundle.h"

#include "engine/base/Log.h"

namespace orvane {

static const Resource::Class<ResourceAssetBundle> assetBundleResource(Resource::TypeName::AssetBundle);

Task<> ResourceAssetBundle::Setup(std::string bytes) {
    if (!isExpansion)
        FinishToLoad();
    else if (const AssetBundleOperator opened(std::move(bytes), Name()); opened.IsAvailable())
        Adopt(opened.Assets());
    co_return;
}

void ResourceAssetBundle::OpenFile(const std::filesystem::path& file) {
    auto archive = AssetArchive::OpenFile(file, Name());
    if (!archive) return Log::Warn("{}", archive.error());
    Adopt(std::move(*archive));
}

void ResourceAssetBundle::Adopt(std::shared_ptr<const AssetArchive> archive) {
    bundle.emplace(std::move(archive), isDependencies);
    FinishToLoad();
}

void ResourceAssetBundle::Dispose() {
    FinalDispose();
    if (bundle) bundle->Dispose();
}

Shared<Resource> ResourceAssetBundle::GetResource(std::string name, std::string assetName, TypeName type) const {
    Shared<Resource> resource = Create(std::move(name), assetName, ToString(type));
    if (resource) resource->Load(NamedAsset{Assets(), std::move(assetName)});
    return resource;
}

std::optional<std::vector<std::string>> ResourceAssetBundle::GetAllAssetNames() const {
    return bundle ? std::optional(bundle->Names()) : std::nullopt;
}

void ResourceAssetBundle::LoadAllAssets(bool dispose) {
    if (bundle) bundle->LoadAllAssets(dispose);
}

void ResourceAssetBundle::WarnOfMissing(std::string_view assetName, const std::type_info& type) const {
    Log::Warn("ResourceAssetBundle.GetAsset(): An Asset({}) not exists in AssetBundle({}) with type <{}>", assetName,
              Name(), orvane::TypeName(type));
}

} // namespace orvane
