/*
 * Gives the game access to files and folders through handles. The static functions of File check
 * or create paths and hand out the handles; a file handle wraps one binary stream and works on it
 * with positions and lengths that fit an int. Stream failures surface as `std::system_error` with
 * the path in the message, whereas the functions that delete files or make directories report
 * failure by returning false.
 */
#include "game/waiting/storage/File.h"

#include "engine/base/Log.h"
#include "engine/data/Files.h"

#include <fstream>
#include <limits>

namespace orvane {
namespace {

// A folder of the file system.
class DirectoryStorageHandle final : public kernel::DirectoryHandle {
public:
    explicit DirectoryStorageHandle(std::filesystem::path folder) : folder(std::move(folder)) {}

    std::vector<std::string> GetFiles() const override;
    std::vector<std::string> GetFilesAllDirectories() const override;
    bool IsExist() const override;

private:
    std::filesystem::path folder;
};

// An open file of the file system.
class FileStorageHandle final : public kernel::FileHandle {
public:
    FileStorageHandle(std::filesystem::path file, std::ios::openmode mode);

    std::string ReadAll() override;
    std::string Read(int count) override;
    // Works from the path, so the position of the open stream plays no part and does not move.
    FileJob ReadAsyncAll() override { return FileJob::Read(file); }

    using FileHandle::Write;
    int Write(std::string_view bytes) override;

    int SeekHead(int offset) override;
    // The offset counts back from the end: with 100 bytes, an offset of 10 leads to position 90.
    int SeekTail(int offset) override { return SeekHead(GetLength() - offset); }
    // Counts from the tracked position, not the stream's own. After Read(4) from the start and
    // then ReadAll, a move by 2 leads to 6.
    int SeekMove(int offset) override { return SeekHead(seekPointer + offset); }

    void Close() override { stream.close(); }
    int GetLength() const override;

private:
    std::string ReadUpTo(int count);
    void Check(std::string_view action);

    // Must stay declared before the stream, which is opened with it in the constructor.
    std::filesystem::path file;
    std::fstream stream;
    int seekPointer = 0; // Follows the seeks and `Read` alone.
};

} // namespace

std::vector<std::string> DirectoryStorageHandle::GetFiles() const {
    std::vector<std::string> names;
    std::error_code ignored;
    // A folder that cannot be opened yields an empty list, because the error code keeps the
    // iterator from throwing on construction.
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
        if (entry.is_regular_file(ignored)) names.push_back(entry.path().filename());
    return names;
}

std::vector<std::string> DirectoryStorageHandle::GetFilesAllDirectories() const {
    std::vector<std::string> paths = Files::List(folder);
    // A folder given without a closing separator gets one in front of each path, so that folder
    // and path can simply be joined: "data" gives "/a.txt", but "data/" gives "a.txt".
    if (folder.has_filename())
        for (std::string& path : paths) path.insert(0, "/");
    return paths;
}

bool DirectoryStorageHandle::IsExist() const {
    std::error_code ignored;
    return std::filesystem::is_directory(folder, ignored);
}

FileStorageHandle::FileStorageHandle(std::filesystem::path path, std::ios::openmode mode)
    : file(std::move(path)), stream(file, mode | std::ios::binary) {
    Check("open");
}

std::string FileStorageHandle::ReadAll() {
    // Reads from the current position, so the length is an upper bound: at position 40 of 100 the
    // result has 60 bytes.
    return ReadUpTo(GetLength());
}

std::string FileStorageHandle::Read(int count) {
    std::string bytes = ReadUpTo(count);
    seekPointer += static_cast<int>(bytes.size());
    return bytes;
}

int FileStorageHandle::Write(std::string_view bytes) {
    // Flushing brings a failed write to light before the check, and lets GetLength, which asks the
    // file system, count the new bytes.
    stream.write(bytes.data(), std::ssize(bytes)).flush();
    Check("write");
    return static_cast<int>(bytes.size());
}

int FileStorageHandle::SeekHead(int offset) {
    stream.seekg(offset);
    Check("seek in");
    // Reached only if the seek succeeded, so a failed one leaves the tracked position as it was.
    return seekPointer = offset;
}

int FileStorageHandle::GetLength() const {
    const auto length = std::filesystem::file_size(file);
    if (length > std::numeric_limits<int>::max())
        throw std::system_error(std::make_error_code(std::errc::file_too_large), file.string());
    return static_cast<int>(length);
}

std::string FileStorageHandle::ReadUpTo(int count) {
    std::string bytes(count, '\0');
    // A short read keeps just what arrived: asked for 10 bytes with 4 left, the string shrinks to
    // 4.
    bytes.resize(stream.read(bytes.data(), count).gcount());
    // Reaching the end also sets the fail state, which Check would take for an error and which
    // would block later reads.
    if (stream.eof()) stream.clear();
    Check("read");
    return bytes;
}

void FileStorageHandle::Check(std::string_view action) {
    if (stream) return;
    // Saved first, since later calls may overwrite it. Clearing the stream then leaves the handle
    // usable for a caller that catches the exception.
    const int error = errno;
    stream.clear();
    throw std::system_error(error, std::generic_category(), fmt::format("Cannot {} {}", action, file.string()));
}

} // namespace orvane

namespace orvane::kernel {

namespace fs = std::filesystem;

std::unique_ptr<FileHandle> File::Create(const fs::path& file) {
    return std::make_unique<FileStorageHandle>(file, std::ios::in | std::ios::out | std::ios::trunc);
}

std::unique_ptr<FileHandle> File::OpenRead(const fs::path& file) {
    return IsExists(file) ? std::make_unique<FileStorageHandle>(file, std::ios::in) : nullptr;
}

std::unique_ptr<FileHandle> File::OpenWrite(const fs::path& file) {
    // Opening for both reading and writing keeps the existing content but does not create a file,
    // hence the other branch. Writing starts at the beginning, over the old bytes.
    return IsExists(file) ? std::make_unique<FileStorageHandle>(file, std::ios::in | std::ios::out) : Create(file);
}

bool File::IsExists(const fs::path& file) {
    std::error_code ignored;
    return fs::is_regular_file(file, ignored);
}

bool File::DeleteFile(const fs::path& file) {
    std::error_code error;
    fs::remove(file, error);
    // A file that was not there counts as deleted, since removing nothing is no error.
    return !error;
}

bool File::MakeDirectory(const fs::path& directory) {
    std::error_code error;
    fs::create_directories(directory, error);
    if (error) Log::Error("MakeDirectory : {}", directory.string());
    return !error;
}

bool File::RecursiveMakeDirectory(const fs::path& file) {
    // Makes the folders that lead to the file, not the file: "a/b/c.txt" creates "a/b".
    return MakeDirectory(file.parent_path());
}

std::unique_ptr<DirectoryHandle> File::GetDirectory(const fs::path& directory) {
    // The folder need not exist; IsExist on the handle tells.
    return std::make_unique<DirectoryStorageHandle>(directory);
}

} // namespace orvane::kernel
