/*
 * Reads, replaces, renames and lists whole files. A write goes to a draft beside its target, and a
 * rename puts it in place only once its bytes are on disk. Drafts and hidden files carry a marker
 * in their names, by which `List` leaves them out and `RemoveUnfinished` deletes them.
 */
#include "engine/data/Files.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <memory>

#include <fcntl.h>
#include <unistd.h>

namespace orvane {
namespace {

namespace fs = std::filesystem;
using Stream = std::unique_ptr<std::FILE, decltype([](std::FILE* stream) { std::fclose(stream); })>;

// Marks a file that is still being written or removed, unless that was cut short.
constexpr std::string_view unfinished = ".unfinished-";

// The default reads errno at each call, so nothing that may change errno can come between the
// failure and this.
std::unexpected<std::string> Failure(const fs::path& file, std::error_code error = {errno, std::generic_category()}) {
    return std::unexpected(fmt::format("{}: {}", file.string(), error.message()));
}

// Searches the last step of the path only: a marker in a folder's name does not count for the
// files in it.
bool IsUnfinished(const std::string& file) {
    return file.find(unfinished, file.rfind('/') + 1) != file.npos;
}

// As `List` gives them.
std::vector<std::string> AllBelow(const fs::path& folder) {
    std::vector<std::string> files;
    // Joining with "" ends the folder in a slash, so below "/a/b" 5 characters are cut and
    // "/a/b/c/d" becomes "c/d".
    const std::size_t relative = (folder / "").native().size();
    std::error_code error;
    for (fs::recursive_directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
        if (entry->is_regular_file(error)) files.push_back(entry->path().native().substr(relative));
    std::ranges::sort(files);
    return files;
}

bool WriteToDisk(std::FILE* stream, std::string_view bytes) {
    if (!bytes.empty() && std::fwrite(bytes.data(), 1, bytes.size(), stream) != bytes.size()) return false;
    // fflush hands the stream's buffer to the system, and fdatasync then waits for the disk. The
    // other way round, the last bytes could miss the disk.
    return std::fflush(stream) == 0 && fdatasync(fileno(stream)) == 0;
}

} // namespace

std::expected<std::string, std::string> Files::Read(const fs::path& file) {
    std::error_code error;
    const auto size = fs::file_size(file, error);
    if (error) return Failure(file, error);
    const Stream stream(std::fopen(file.c_str(), "rb"));
    if (!stream) return Failure(file);
    std::string bytes(size, '\0');
    // A file that shrank since its size was taken is an error, not a text padded with zeros.
    if (std::fread(bytes.data(), 1, size, stream.get()) != size)
        return Failure(file, make_error_code(std::errc::io_error));
    return bytes;
}

std::expected<void, std::string> Files::Write(const fs::path& file, std::string_view bytes) {
    std::error_code error;
    if (file.has_parent_path()) fs::create_directories(file.parent_path(), error);
    if (error) return Failure(file, error);

    // The draft is in the target's own folder because a rename cannot cross file systems. mkstemp
    // turns the six X into an ending that is not in use.
    std::string draft = fmt::format("{}{}XXXXXX", file.string(), unfinished);
    const int descriptor = mkstemp(draft.data());
    if (descriptor < 0) return Failure(file);
    const Stream stream(fdopen(descriptor, "wb"));
    if (stream && WriteToDisk(stream.get(), bytes) && std::rename(draft.c_str(), file.c_str()) == 0) return {};

    // The message is made before `Remove`, whose own calls may change errno.
    auto failure = Failure(file);
    Remove(draft);
    return failure;
}

bool Files::Save(const fs::path& file, std::string_view bytes) {
    const auto written = Write(file, bytes);
    if (!written) Log::Error("{}", written.error());
    return written.has_value();
}

void Files::SyncFolderOf(const fs::path& file) {
    const int folder = open(file.parent_path().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return;
    // A rename is a change to the folder, so it is the folder that must reach the disk.
    fsync(folder); // Some disks know no such thing, and nobody can help that.
    close(folder);
}

std::expected<fs::path, std::string> Files::SetAside(const fs::path& file) {
    std::error_code error;
    fs::path kept = file.string() + ".damaged";
    // Counts up to the first free name: beside "x.damaged" and "x.damaged2", "x" becomes
    // "x.damaged3".
    for (int number = 2; fs::exists(kept, error); ++number) kept = fmt::format("{}.damaged{}", file.string(), number);
    fs::rename(file, kept, error);
    if (error) return Failure(file, error);
    return kept;
}

bool Files::Exists(const fs::path& file) {
    std::error_code error;
    return fs::is_regular_file(file, error);
}

bool Files::Remove(const fs::path& path) {
    std::error_code error;
    // A path that does not exist is no error here, so removing it gives true.
    fs::remove_all(path, error);
    return !error;
}

std::optional<fs::path> Files::Hide(const fs::path& file) {
    // The name is fixed, so hiding another file from the same path replaces the one hidden before.
    const fs::path hidden = fmt::format("{}{}removed", file.string(), unfinished);
    std::error_code error;
    fs::rename(file, hidden, error);
    return error ? std::nullopt : std::optional(hidden);
}

std::vector<std::string> Files::List(const fs::path& folder) {
    std::vector<std::string> files = AllBelow(folder);
    std::erase_if(files, IsUnfinished);
    return files;
}

std::vector<std::string> Files::RemoveUnfinished(const fs::path& folder) {
    std::vector<std::string> files = AllBelow(folder);
    for (const std::string& file : files)
        if (IsUnfinished(file)) Remove(folder / file);
    std::erase_if(files, IsUnfinished);
    return files;
}

std::optional<fs::path> Files::Below(const fs::path& folder, std::string_view relative) {
    if (relative.empty() || relative.contains('\0') || relative.contains('\\')) return std::nullopt;
    const fs::path path(relative);
    // Compares whole steps: "a/../b" is refused, while "a..b/c" passes.
    if (path.has_root_path() || std::find(path.begin(), path.end(), "..") != path.end()) return std::nullopt;
    return folder / path;
}

} // namespace orvane
