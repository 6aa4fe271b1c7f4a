#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "game/media/assets/LoadedAssets.h"

namespace orvane {

class ResourceAssetBundle;

// Where screens get their archives and assets. An archive is loaded once however many use it, and freed when the last
// of them lets go.
//
//     assets = co_await AppAssetManager::Load({PathConstant::Quest::Path, iconPath});
//     Instantiate("Quest", GetNode());
class AppAssetManager {
public:
    // Waits for these archives alone, and not at all when they are loaded. A failed download is no end: the app-wide
    // dialog offers the retry, and the way back to the title stops the routine at its `co_await`. An archive that
    // cannot be had at all is logged and has no assets. Empty paths are passed over.
    static Task<LoadedAssets> Load(std::vector<std::string> paths);
    static Task<LoadedAssets> Load(std::initializer_list<std::string_view> paths);
    static Task<LoadedAssets> Load(std::string_view path) { return Load({path}); }
    // Holds them for the rest of the run.
    static void Keep(const LoadedAssets& assets);

    // By its bare name, from the archive that was loaded first, else by its path among the built-in assets. Null when
    // there is none of that type.
    template <class T> static std::shared_ptr<const T> GetAsset(std::string_view assetName) {
        return std::static_pointer_cast<const T>(FindAsset(assetName, assetType<T>));
    }
    // A catalog is known by the name it was registered with; any loaded archive also by its path.
    template <class T> static std::shared_ptr<const T> GetAsset(std::string_view catalog, std::string_view assetName) {
        return std::static_pointer_cast<const T>(FindAsset(catalog, assetName, assetType<T>));
    }
    // Nothing while the catalog is not loaded.
    static std::optional<std::vector<std::string>> GetAssetNames(std::string_view catalog);

    // Named catalogs, for archives that no one object owns: register, `LoadAll`, wait for `IsLoaded`, release. Each
    // registration of a name counts, and needs its own release; all that are not preserved go with the scene. A screen
    // has no use for them: it calls `Load` and holds what it gets.
    enum class LoadSource {
        AssetBundle, // The path is that of an archive.
        Resources,   // The path is that of a built-in asset, which `GetAsset` then finds under the catalog's name.
    };
    static void RegisterCatalog(std::string name, std::string path, LoadSource source = LoadSource::AssetBundle);
    // Preserved: it outlasts `ReleaseAssets()`.
    static void RegisterCatalog(std::string name, std::string path, std::string category, LoadSource source);
    static void RegisterCatalog(std::string name, std::string path, bool preserve, std::string category,
                                LoadSource source);

    static void LoadAll();
    // No named catalog is still loading.
    static bool IsLoaded();

    static void ReleaseAssets(std::string_view category);
    // All that are not preserved. Every scene does this as it ends.
    static void ReleaseAssets();

    // No caller yet.
    static void LoadCategoryAll(std::string_view category);
    static void ReleaseAssetBundle(std::string_view name);
    // Frees the name, but `GetAsset` with this catalog still finds its assets.
    static void RemoveAssetBundle(std::string_view name);
    // Also while it is still loading.
    static Shared<ResourceAssetBundle> GetAssetBundle(std::string_view catalog);
    // For a bundle that was loaded elsewhere. Throws when the name is taken.
    static void RegisterCommonAssetBundle(std::string name, Shared<ResourceAssetBundle> bundle);
    // Forgets the registrations whose load has not begun.
    static void ResetCatalogs();
    // It is no longer preserved.
    static void RemoveReservedAsset(std::string_view name);
    // The names of the catalogs that are loaded or loading, and of all assets in loaded archives.
    static std::vector<std::string> RegisterAssetBundleList();
    static std::vector<std::string> RegisterAssetList();

private:
    static std::shared_ptr<const void> FindAsset(std::string_view name, const AssetType& type);
    static std::shared_ptr<const void> FindAsset(std::string_view catalog, std::string_view name,
                                                 const AssetType& type);
    static std::shared_ptr<const AssetArchive> FindArchive(std::string_view catalog);
};

} // namespace orvane
