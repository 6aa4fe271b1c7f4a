#pragma once

#include <memory>
#include <string_view>

namespace orvane {

// Finds assets by bare name in the archives that are open.
//
// An asset type says which files are its own and how to read one:
//
//     static constexpr std::string_view extension = ".xml";
//     static std::expected<std::shared_ptr<const Template>, std::string> Decode(const AssetFile& file);
class AssetLibrary {
public:
    // Null when no open archive has an asset of that name and type.
    template <class T> static std::shared_ptr<const T> Find(std::string_view) { return nullptr; }
};

} // namespace orvane
