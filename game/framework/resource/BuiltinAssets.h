#pragma once

#include "game/framework/resource/Resource.h"

namespace orvane {

// The assets that are there from the start and never need loading, by their path in "ab/builtin/resources.ab", such as
// "ConnectConfig/connect".
class BuiltinAssets {
public:
    static constexpr std::string_view archivePath = "ab/builtin/resources.ab";

    // Without an archive when there is none of that path.
    static NamedAsset Find(std::string_view path);
    template <class T> static std::shared_ptr<const T> Get(std::string_view path) { return Find(path).Get<T>(); }
};

} // namespace orvane
