#pragma once

#include "game/waiting/storage/FileStorage.h"

#include <optional>

namespace orvane {

// Typed values in a JSON file of the persistent folder. A key holds one value of one type; asked for as another type,
// or absent, it reads as 0 or empty.
class SavedataStorage {
public:
    using CryptFunction = FileStorage::CryptFunction;

    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static void SetString(const std::string& key, std::string value);
    static int GetInt(const std::string& key);
    static float GetFloat(const std::string& key);
    static std::string GetString(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();

    // The name follows the folder's path directly, so it begins with "/". Without one, the file that was last named.
    // `crypt` is applied to the whole file. False, with a warning, when the file cannot be written or read.
    static bool Save(const std::optional<std::string>& fileName = {}, const CryptFunction& crypt = {});
    // Empties the store first. A missing file gives false without a warning.
    static bool Load(const std::string& fileName, const CryptFunction& crypt = {});
};

} // namespace orvane
