#pragma once

#include "engine/data/AssetArchive.h"
#include "game/framework/resource/Resource.h"

#include <typeinfo>

namespace orvane {

// Takes assets out of an archive by name, and says so in the log when one is not there.
// Opening is done at once and assets are decoded at their first use, so no two decodes ever overlap.
// No caller yet but to open the archive and hand it on: `AppAssetManager` takes the assets out itself.
class AssetBundleOperator {
public:
    explicit AssetBundleOperator(std::shared_ptr<const AssetArchive> archive, bool isDependencies = false);
    // Bytes that are no archive are logged as a warning and leave it unavailable.
    AssetBundleOperator(std::string bytes, std::string name, bool isDependencies = false);

    bool IsAvailable() const { return assets != nullptr; }
    std::vector<std::string> Names() const;
    // All assets, also after `Dispose`.
    const std::shared_ptr<const AssetArchive>& Assets() const { return assets; }

    template <class T> std::shared_ptr<const T> GetAsset(std::string_view name) const {
        return std::static_pointer_cast<const T>(GetAsset(name, assetType<T>, typeid(T)));
    }

    // These need the bundle itself, which only a dependency of other bundles keeps. A sub-asset lies in the folder
    // that has the main asset's name.
    std::shared_ptr<const AssetArchive> AssetBundle() const { return holdsBundle ? assets : nullptr; }
    bool HasAsset(std::string_view name) const { return holdsBundle && assets->Has(name); }
    template <class T> std::shared_ptr<const T> GetAssetWithSubAsset(std::string main, std::string_view name) const {
        return holdsBundle ? assets->Get<T>(main.append("/").append(name)) : nullptr;
    }

    // Unpacks every file now, and logs one that is damaged.
    void LoadAllAssets(bool dispose);
    // Lets go of the bundle; `GetAsset` still works.
    void DisposeAssetBundle() { holdsBundle = false; }
    void Dispose() { DisposeAssetBundle(); }

private:
    std::shared_ptr<const void> GetAsset(std::string_view name, const AssetType& type, const std::type_info& id) const;

    std::shared_ptr<const AssetArchive> assets;
    bool holdsBundle;
};

// The resource type "AssetBundle": an archive whose assets are taken by name and type.
class ResourceAssetBundle : public Resource {
public:
    using Resource::Resource;
    using Resource::Setup;

    // Before the set-up.
    void SetDependencies() { isDependencies = true; }
    // Without expansion the resource counts as loaded once its bytes have come, and has no assets.
    void SetExpansion(bool value) { isExpansion = value; }
    bool IsExpansion() const { return isExpansion; }

    Task<> Setup(std::string bytes) override;
    // In place of a set-up, for a file on the device, which is not read before its assets are asked for.
    void OpenFile(const std::filesystem::path& file);
    // In place of a set-up, for an archive that is open already.
    void Adopt(std::shared_ptr<const AssetArchive> archive);
    void Dispose() override;

    // Nothing before the set-up.
    std::shared_ptr<const AssetArchive> Assets() const { return bundle ? bundle->Assets() : nullptr; }

    // No caller yet.
    std::optional<std::vector<std::string>> GetAllAssetNames() const;
    // A new resource, set up from one asset of this bundle.
    Shared<Resource> GetResource(std::string name, std::string assetName, TypeName type) const;
    // Null before the set-up, and, with lines in the log, when there is no such asset.
    template <class T> std::shared_ptr<const T> GetAsset(std::string_view assetName) const {
        if (!bundle) return nullptr;
        auto asset = bundle->GetAsset<T>(assetName);
        if (!asset) WarnOfMissing(assetName, typeid(T));
        return asset;
    }
    template <class T> std::shared_ptr<const T> GetSprite(std::string mainName, std::string_view name) const {
        return bundle ? bundle->GetAssetWithSubAsset<T>(std::move(mainName), name) : nullptr;
    }
    void LoadAllAssets(bool dispose);

private:
    void WarnOfMissing(std::string_view assetName, const std::type_info& type) const;

    std::optional<AssetBundleOperator> bundle;
    bool isDependencies = false;
    bool isExpansion = true;
};

} // namespace orvane
