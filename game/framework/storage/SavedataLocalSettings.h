#pragma once

#include <expected>
#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// The settings kept on the device. They lie in the engine's key-value store with hashed names and encrypted values.
class SavedataLocalSettings {
public:
    static void SetString(std::string_view name, std::string_view value);

    // A damaged value is logged as a warning and reads as absent.
    static std::optional<std::string> GetString(std::string_view name);

    static void Delete(std::string_view name);
    // Begins to write the store to disk.
    static void Save();

    // No caller yet.
    static void SetInt(std::string_view name, int value);
    static void SetFloat(std::string_view name, float value);
    // The error is "Has Not Key", "Decrypt Failed" or "Parse Failed".
    static std::expected<int, std::string> GetInt(std::string_view name);
    static std::expected<float, std::string> GetFloat(std::string_view name);
    // Empties the whole key-value store, also of what others wrote there.
    static void DeleteAll();
};

} // namespace orvane
