#pragma once

#include "engine/base/Routine.h"

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace orvane {

// Small texts that outlive the run, in one file of the persistent folder. Changes are written by `Save` and at the end
// of the run; a crash leaves what had reached the disk by then. A file that cannot be read is set aside, never
// replaced.
class KeyValueStore {
public:
    static std::optional<std::string> Get(std::string_view key);
    static bool Has(std::string_view key);

    // Keys and values are UTF-8.
    static void Set(std::string_view key, std::string value);
    static void Delete(std::string_view key);
    static void DeleteAll();

    // Begins to write what has changed; no frame waits for the disk. Saves that come while it is at work become one.
    static void Save();
    static bool IsSaving();
    // Saves, and ends once that is on the disk: for what must outlive a crash before the next step is taken. False, and
    // logged, when the file could not be written.
    static Task<bool> Saved();

    // Where the file lies that could not be read when this run began. Only the first call gives it, since the player is
    // told once; otherwise it is empty.
    static std::filesystem::path TakeSetAsideFile();
};

} // namespace orvane
