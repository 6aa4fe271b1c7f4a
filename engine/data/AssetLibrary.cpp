/*
 * Looks assets up across the mounted archives, which sit in one shared service. Mounting files an
 * archive under each bare name it holds, so a lookup asks only the holders of that name, in
 * mounting order, after the preferred archive. The name index has raw pointers that the owning
 * list keeps alive, so the two must change together.
 */
#include "engine/data/AssetLibrary.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"

#include <algorithm>
#include <unordered_map>
#include <utility>

namespace orvane {
namespace {

// Being transparent lets `Find` search with a string_view, without building a std::string first.
struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};

// Both lists are in the order of mounting.
struct MountedArchives {
    std::vector<std::shared_ptr<const AssetArchive>> all;
    std::unordered_map<std::string, std::vector<const AssetArchive*>, TextHash, std::equal_to<>> byAssetName;
    std::shared_ptr<const AssetArchive> preferred;
};

// Takes out the youngest mounting, so that an older one keeps its rank.
template <class Pointer> void EraseLast(std::vector<Pointer>& list, const AssetArchive& archive) {
    // A reverse iterator's base lies one past its element, hence the std::next: in A, B, A this
    // erases the last A.
    const auto found =
        std::find_if(list.rbegin(), list.rend(), [&](const Pointer& held) { return &*held == &archive; });
    if (found != list.rend()) list.erase(std::next(found).base());
}

} // namespace

// The former archive is kept for the destructor, so nested preferences must end in reverse order.
// An expired archive gives null: no preference while this one lives.
AssetLibrary::Preference::Preference(const std::weak_ptr<const AssetArchive>& archive)
    : former(std::exchange(Service<MountedArchives>().preferred, archive.lock())) {}

AssetLibrary::Preference::~Preference() {
    Service<MountedArchives>().preferred = std::move(former);
}

void AssetLibrary::Mount(std::shared_ptr<const AssetArchive> archive) {
    auto& mounted = Service<MountedArchives>();
    for (const std::string& name : archive->Names()) mounted.byAssetName[name].push_back(archive.get());
    mounted.all.push_back(std::move(archive));
}

void AssetLibrary::Unmount(const AssetArchive& archive) {
    auto& mounted = Service<MountedArchives>();
    for (const std::string& name : archive.Names()) EraseLast(mounted.byAssetName[name], archive);
    // Comes last, as it may drop the last owner of `archive`, whose names are read above.
    EraseLast(mounted.all, archive);
}

std::shared_ptr<const AssetArchive> AssetLibrary::MountPackaged(std::string_view path) {
    if (auto mounted = FindArchive(path)) return mounted;
    const auto archive = AssetArchive::OpenPackaged(path);
    if (!archive) {
        Log::Error("{}", archive.error());
        return nullptr;
    }
    Mount(*archive);
    return *archive;
}

std::shared_ptr<const AssetArchive> AssetLibrary::FindArchive(std::string_view path) {
    for (const auto& archive : Service<MountedArchives>().all)
        if (archive->Path() == path) return archive;
    return nullptr;
}

bool AssetLibrary::Has(std::string_view name, const AssetType& type) {
    return std::ranges::any_of(Service<MountedArchives>().all,
                               [&](const auto& archive) { return archive->Has(name, type); });
}

std::shared_ptr<const void> AssetLibrary::Find(std::string_view name, const AssetType& type) {
    const auto& [all, byAssetName, preferred] = Service<MountedArchives>();
    if (auto own = preferred ? preferred->Get(name, type) : nullptr) return own;
    // "ui/panel" is filed under "panel". Without a slash, npos + 1 wraps to 0 and the whole name
    // stays.
    const auto holders = byAssetName.find(name.substr(name.rfind('/') + 1));
    if (holders == byAssetName.end()) return nullptr;
    // A holder may have the name under another type only, or fail to decode it; then the next one
    // is asked.
    for (const AssetArchive* archive : holders->second)
        if (auto asset = archive->Get(name, type)) return asset;
    return nullptr;
}

} // namespace orvane
