#pragma once

#include "engine/data/AssetArchive.h"

#include <typeinfo>

namespace orvane {

// Takes assets out of an archive by name, and says so in the log when one is not there.
// Opening is done at once and assets are decoded at their first use, so no two decodes ever overlap.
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

} // namespace orvane
