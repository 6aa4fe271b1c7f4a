#pragma once

#include <expected>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orvane {

// Whole files, read and written at once. Errors name the file. Any thread may call these.
class Files {
public:
    static std::expected<std::string, std::string> Read(const std::filesystem::path& file);
    // Makes the folders on the way. After a crash the file is either the old one or the new one, never a part.
    static std::expected<void, std::string> Write(const std::filesystem::path& file, std::string_view bytes);
    // The same for a caller who only asks whether it worked. What failed is in the log.
    static bool Save(const std::filesystem::path& file, std::string_view bytes);
    // For a file that was just written: no crash brings the old one back any more.
    static void SyncFolderOf(const std::filesystem::path& file);

    // Renames a file that cannot be used, before a new one takes its place: to "<name>.damaged", or with a number after
    // that. Gives the new path.
    static std::expected<std::filesystem::path, std::string> SetAside(const std::filesystem::path& file);

    static bool Exists(const std::filesystem::path& file);
    // A file, or a folder with all in it. False when something stays.
    static bool Remove(const std::filesystem::path& path);
    // Renames a file that is to be removed, so that it counts as unfinished. Gives the new path; none if there is no
    // file.
    static std::optional<std::filesystem::path> Hide(const std::filesystem::path& file);
    // All files below a folder, as sorted relative paths with "/".
    static std::vector<std::string> List(const std::filesystem::path& folder);
    // Removes what killed programs left below a folder; `List` does not show it. Gives the other files, as that does.
    // Not while anyone writes there.
    static std::vector<std::string> RemoveUnfinished(const std::filesystem::path& folder);

    // Joins a path that came from outside. Nothing when it is empty, absolute or has a ".." step.
    static std::optional<std::filesystem::path> Below(const std::filesystem::path& folder, std::string_view relative);
};

} // namespace orvane
