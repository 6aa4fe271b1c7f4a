#pragma once

#include <string>
#include <vector>

namespace orvane {

struct AssetBundleInfo {
    std::string path;
    int version = 0;
};

// The built-in text "AssetBundleList": every archive of the game.
struct AssetBundleList {
    std::vector<AssetBundleInfo> ablist;
};

} // namespace orvane
