#pragma once

#include "engine/base/Routine.h"

#include <expected>
#include <string>
#include <vector>

namespace orvane {

// One archive on the asset server.
struct ResourceVersionData {
    std::string file; // Below the platform's folder.
    int size = 0;
    std::string md5;
    int version = 0;
};

// The asset server's "resource_version.json".
struct ResourceVersionList {
    // From the asset server, or why it cannot be had.
    static Task<std::expected<ResourceVersionList, std::string>> Fetch();

    std::vector<ResourceVersionData> files;
};

} // namespace orvane
