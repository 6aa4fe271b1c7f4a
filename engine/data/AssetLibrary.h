#pragma once

#include "engine/data/AssetArchive.h"

namespace orvane {

// Finds assets by bare name in the archives that are mounted. The archive that was mounted first wins.
class AssetLibrary {
public:
    // While one lives, `Find` looks into that archive before all others. So a template finds its own pictures.
    class Preference {
    public:
        explicit Preference(const std::weak_ptr<const AssetArchive>& archive);
        ~Preference();
        Preference(const Preference&) = delete;
        Preference& operator=(const Preference&) = delete;

    private:
        std::shared_ptr<const AssetArchive> former;
    };

    // An archive that is mounted twice must be unmounted twice.
    static void Mount(std::shared_ptr<const AssetArchive> archive);
    static void Unmount(const AssetArchive& archive);
    // Mounts one that comes with the program, such as "ab/builtin/atlas.ab", unless it is mounted. Null, and logged,
    // when it cannot be opened.
    static std::shared_ptr<const AssetArchive> MountPackaged(std::string_view path);

    // Null when no mounted archive has an asset of that name and type.
    template <class T> static std::shared_ptr<const T> Find(std::string_view name) {
        return std::static_pointer_cast<const T>(Find(name, assetType<T>));
    }
    static std::shared_ptr<const void> Find(std::string_view name, const AssetType& type);
    // Also true of a damaged one, which `Find` does not give.
    template <class T> static bool Has(std::string_view name) { return Has(name, assetType<T>); }
    static bool Has(std::string_view name, const AssetType& type);
    // Null when none of that path is mounted.
    static std::shared_ptr<const AssetArchive> FindArchive(std::string_view path);
};

} // namespace orvane
