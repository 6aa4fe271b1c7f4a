/*
 * Keeps one table of resource records in a shared service, filled by Setup and read by the
 * getters. The version and path getters both go through GetResourceInfo, so a key that is not in
 * the table is dealt with in one place.
 */
#include "game/waiting/download/AssetsVersionManager.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"

namespace orvane {
namespace {

struct AssetsVersions {
    std::map<std::string, master_resource_version> byKey;
};

} // namespace

void AssetsVersionManager::Setup(const std::vector<master_resource_version>& resources) {
    auto& table = Service<AssetsVersions>().byKey;
    // try_emplace does not overwrite, so without this the records of an earlier Setup would win
    // over the new ones.
    table.clear();
    for (const master_resource_version& resource : resources)
        if (!table.try_emplace(resource.key, resource).second) Log::Error("同じ登録名があります : {}", resource.key);
}

std::optional<master_resource_version> AssetsVersionManager::GetResourceInfo(const std::string& key) {
    const auto& table = Service<AssetsVersions>().byKey;
    const auto found = table.find(key);
    return found == table.end() ? std::nullopt : std::optional(found->second);
}

int AssetsVersionManager::GetResourceVersion(const std::string& key) {
    const auto info = GetResourceInfo(key);
    // A record whose own version is 0 looks the same as an unknown key here; GetResourceInfo tells
    // the two apart.
    return info ? info->version : 0;
}

std::optional<std::string> AssetsVersionManager::GetResourcePath(const std::string& key) {
    const auto info = GetResourceInfo(key);
    return info ? std::optional(info->path) : std::nullopt;
}

} // namespace orvane
