#pragma once

#include "engine/base/Callback.h"
#include "game/waiting/storage/FileJob.h"

#include <string_view>

namespace orvane {

// Whole files in the persistent folder, by their path below it. An error names the file.
class FileStorage {
public:
    using CryptFunction = std::function<std::string(std::string)>;
    using Written = std::expected<void, std::string>;
    using Content = std::expected<std::string, std::string>;
    // Called on the main thread, in a later frame. A write brings no bytes.
    using Completion = Callback<const FileJob::Result&>;

    // Replaces the file at once: a crash leaves the old one or the new one.
    static Written WriteFile(std::string_view path, std::string_view bytes);
    static Content ReadFile(std::string_view path);
    // Through `crypt`; an empty one is an error, so that nothing is stored in the clear by mistake.
    static Written WriteFile(std::string_view path, std::string bytes, const CryptFunction& crypt);
    static Content ReadFile(std::string_view path, const CryptFunction& crypt);

    static FileJob WriteFileAsync(std::string_view path, std::string bytes, Completion onDone = {});
    static FileJob ReadFileAsync(std::string_view path, Completion onDone = {});

    // True when the file is gone afterwards.
    static bool DeleteFile(std::string_view path);
};

} // namespace orvane
