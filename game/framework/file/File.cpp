/*
 * Opens, creates and deletes files and folders through standard file system calls. Path operations
 * report failure by their result, whereas opening a stream can throw from the handle's
 * constructor.
 */
#include "game/framework/file/File.h"

#include "engine/base/Log.h"
#include "game/framework/file/DirectoryStorageHandle.h"
#include "game/framework/file/FileStorageHandle.h"

namespace orvane::kernel {

namespace fs = std::filesystem;

std::unique_ptr<FileHandle> File::Create(const fs::path& file) {
    // Truncation empties a file that is already there.
    return std::make_unique<FileStorageHandle>(file, std::ios::in | std::ios::out | std::ios::trunc);
}

std::unique_ptr<FileHandle> File::OpenRead(const fs::path& file) {
    // A folder at this path also gives null, since only regular files count.
    return IsExists(file) ? std::make_unique<FileStorageHandle>(file, std::ios::in) : nullptr;
}

std::unique_ptr<FileHandle> File::OpenWrite(const fs::path& file) {
    // An existing file keeps its contents: writing 3 bytes over 10 leaves the last 7.
    return IsExists(file) ? std::make_unique<FileStorageHandle>(file, std::ios::in | std::ios::out) : Create(file);
}

bool File::IsExists(const fs::path& file) {
    std::error_code ignored;
    return fs::is_regular_file(file, ignored);
}

bool File::DeleteFile(const fs::path& file) {
    std::error_code error;
    fs::remove(file, error);
    // Removing a file that does not exist is no error, so it returns true.
    return !error;
}

bool File::MakeDirectory(const fs::path& directory) {
    std::error_code error;
    fs::create_directories(directory, error);
    if (error) Log::Error("MakeDirectory : {}", directory.string());
    return !error;
}

bool File::RecursiveMakeDirectory(const fs::path& file) {
    return MakeDirectory(file.parent_path());
}

std::unique_ptr<DirectoryHandle> File::GetDirectory(const fs::path& directory) {
    return std::make_unique<DirectoryStorageHandle>(directory);
}

} // namespace orvane::kernel
