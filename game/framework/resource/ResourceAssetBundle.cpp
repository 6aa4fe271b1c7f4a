/*
 * Opens archives as resources of type "AssetBundle" and takes assets out of them. Bytes, a file on
 * the device and an archive that is open already all end in `Adopt`, which creates the operator
 * and marks the resource loaded. A failed open never gets there, so the resource stays
 * unavailable. Without expansion the resource is marked loaded with no operator at all, and the
 * methods that need one return nothing.
 */
#include "game/framework/resource/ResourceAssetBundle.h"

#include "engine/base/Log.h"
#include "engine/base/Owner.h"

namespace orvane {
namespace {

const Resource::Class<ResourceAssetBundle> assetBundleResource(Resource::TypeName::AssetBundle);

std::shared_ptr<const AssetArchive> Open(std::string bytes, std::string name) {
    auto archive = AssetArchive::Open(std::move(bytes), std::move(name));
    if (!archive) Log::Warn("{}", archive.error());
    return archive.value_or(nullptr);
}

} // namespace

// `assets` is declared before `holdsBundle`, so it is set when the second initializer tests it. A
// dependency whose archive did not open therefore holds nothing, and `HasAsset` can use `assets`
// without a null test.
AssetBundleOperator::AssetBundleOperator(std::shared_ptr<const AssetArchive> archive, bool isDependencies)
    : assets(std::move(archive)), holdsBundle(isDependencies && assets) {}

AssetBundleOperator::AssetBundleOperator(std::string bytes, std::string name, bool isDependencies)
    : AssetBundleOperator(Open(std::move(bytes), std::move(name)), isDependencies) {}

std::vector<std::string> AssetBundleOperator::Names() const {
    return assets ? assets->Names() : std::vector<std::string>();
}

void AssetBundleOperator::LoadAllAssets(bool dispose) {
    if (assets)
        if (const auto whole = assets->Verify(); !whole) Log::Error("{}", whole.error());
    if (dispose) DisposeAssetBundle();
}

std::shared_ptr<const void> AssetBundleOperator::GetAsset(std::string_view name, const AssetType& type,
                                                          const std::type_info& id) const {
    if (!assets) return nullptr;
    if (auto asset = assets->Get(name, type)) return asset;

    const std::string& bundle = assets->Path();
    // `Get` gives null both for a missing name and for another type; `Has` tells the two apart.
    if (!assets->Has(name))
        Log::Error("AssetBundleOperator.GetAsset: {}というアセットバンドルには、\"{}\"というアセットは無いよ", bundle,
                   name);
    Log::Warn("AssetBundleOperator.GetAsset: {}:{}は<{}>型ではありません", bundle, name, TypeName(id));
    return nullptr;
}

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
    // `isDependencies` is read only here, so `SetDependencies` has no effect on a bundle adopted
    // earlier. A second call replaces the former operator.
    bundle.emplace(std::move(archive), isDependencies);
    FinishToLoad();
}

void ResourceAssetBundle::Dispose() {
    FinalDispose();
    if (bundle) bundle->Dispose();
}

Shared<Resource> ResourceAssetBundle::GetResource(std::string name, std::string assetName, TypeName type) const {
    // `assetName` is copied here because the next line still moves it into the `NamedAsset`. The
    // resource is returned even if its set-up failed, so null only means that no class serves the
    // type.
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
