#pragma once

#include <optional>
#include <string>
#include <vector>

namespace orvane {

struct master_resource_version {
    std::string key;
    std::string path;
    int version = 0;
};

// The paths and versions of archives, by the names they are registered with.
class AssetsVersionManager {
public:
    // Replaces the table. Of two records with one key the first counts, and the second is logged.
    static void Setup(const std::vector<master_resource_version>& resources);

    static std::optional<master_resource_version> GetResourceInfo(const std::string& key);
    // 0 for an unknown key.
    static int GetResourceVersion(const std::string& key);
    static std::optional<std::string> GetResourcePath(const std::string& key);
};

} // namespace orvane
