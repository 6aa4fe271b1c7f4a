#pragma once

#include <expected>
#include <filesystem>
#include <memory>
#include <string>

namespace orvane {

// Bytes that do not move, and whoever keeps them. Copies share them.
struct SharedBytes {
    static SharedBytes Of(std::string bytes);
    // Nothing is read before it is looked at. The file may be replaced or removed meanwhile, but not written into.
    static std::expected<SharedBytes, std::string> MapFile(const std::filesystem::path& file);

    std::string_view view;
    std::shared_ptr<const void> keeper;
};

} // namespace orvane
