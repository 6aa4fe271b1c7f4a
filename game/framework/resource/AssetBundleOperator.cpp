/*
 * Opens an archive and hands out its assets by name, logging what cannot be had. An archive that
 * fails to open becomes a null pointer, which the methods here test before they use it.
 */
#include "game/framework/resource/AssetBundleOperator.h"

#include "engine/base/Log.h"
#include "engine/base/Owner.h"

namespace orvane {
namespace {

std::shared_ptr<const AssetArchive> Open(std::string bytes, std::string name) {
    auto archive = AssetArchive::Open(std::move(bytes), std::move(name));
    if (!archive) Log::Warn("{}", archive.error());
    return archive.value_or(nullptr);
}

} // namespace

AssetBundleOperator::AssetBundleOperator(std::shared_ptr<const AssetArchive> archive, bool isDependencies)
    : assets(std::move(archive)), holdsBundle(isDependencies && assets) {}

AssetBundleOperator::AssetBundleOperator(std::string bytes, std::string name, bool isDependencies)
    : AssetBundleOperator(Open(std::move(bytes), std::move(name)), isDependencies) {}

std::vector<std::string> AssetBundleOperator::Names() const {
    return assets ? assets->Names() : std::vector<std::string>();
}

void AssetBundleOperator::LoadAllAssets(bool dispose) {
    // Damage is logged and nothing more, so the bundle is let go below whether or not the archive
    // is whole.
    if (assets)
        if (const auto whole = assets->Verify(); !whole) Log::Error("{}", whole.error());
    if (dispose) DisposeAssetBundle();
}

std::shared_ptr<const void> AssetBundleOperator::GetAsset(std::string_view name, const AssetType& type,
                                                          const std::type_info& id) const {
    if (!assets) return nullptr;
    if (auto asset = assets->Get(name, type)) return asset;

    const std::string& bundle = assets->Path();
    if (!assets->Has(name))
        Log::Error("AssetBundleOperator.GetAsset: {}というアセットバンドルには、\"{}\"というアセットは無いよ", bundle,
                   name);
    Log::Warn("AssetBundleOperator.GetAsset: {}:{}は<{}>型ではありません", bundle, name, TypeName(id));
    return nullptr;
}

} // namespace orvane
