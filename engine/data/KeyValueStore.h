#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// Small texts that outlive the run, in one file of the persistent folder. Changes are written by `Save` and at the end
// of the run; a crash leaves what was saved last.
class KeyValueStore {
public:
    static std::optional<std::string> Get(std::string_view key);
    static bool Has(std::string_view key);

    // Keys and values are UTF-8.
    static void Set(std::string_view key, std::string value);
    static void Delete(std::string_view key);
    static void DeleteAll();

    // False, and logged, when the file could not be written.
    static bool Save();
};

} // namespace orvane
