#pragma once

#include <expected>
#include <string>
#include <vector>

namespace orvane {

struct AssetBundleInfo {
    std::string path;
    int version = 0;
};

// The built-in text "AssetBundleList": every archive of the game.
struct AssetBundleList {
    // In the list's order, or why it cannot be read.
    static std::expected<std::vector<std::string>, std::string> Paths();

    std::vector<AssetBundleInfo> ablist;
};

} // namespace orvane
