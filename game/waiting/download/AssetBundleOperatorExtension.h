#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// Where an authoring tool would hand out assets that are not packed yet: `Service<AssetBundleOperatorExtension>()`.
// The client has no such source, so it never finds one, and the loader does not ask it.
struct AssetBundleOperatorExtension {
    template <class T> std::shared_ptr<const T> LoadAsset(std::string_view /*path*/, std::string_view /*name*/) const {
        return nullptr;
    }

    bool isEnable = true;
    std::optional<std::map<std::string, std::map<std::string, std::string>>> info;
};

} // namespace orvane
