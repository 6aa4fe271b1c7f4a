#pragma once

#include "game/framework/resource/AssetBundleOperator.h"
#include "game/framework/resource/Resource.h"

namespace orvane {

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
    // A new resource, set up from one asset of this bundle.
    Shared<Resource> GetResource(std::string name, std::string assetName, TypeName type) const;

    // Nothing before the set-up.
    std::optional<std::vector<std::string>> GetAllAssetNames() const;
    std::shared_ptr<const AssetArchive> Assets() const { return bundle ? bundle->Assets() : nullptr; }
    void LoadAllAssets(bool dispose);

private:
    void WarnOfMissing(std::string_view assetName, const std::type_info& type) const;

    std::optional<AssetBundleOperator> bundle;
    bool isDependencies = false;
    bool isExpansion = true;
};

} // namespace orvane
