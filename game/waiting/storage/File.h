#pragma once

#include "game/waiting/storage/FileJob.h"

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orvane::kernel {

// An open file; destroying it closes it. Failures of the file system throw `std::system_error`.
class FileHandle {
public:
    virtual ~FileHandle() = default;

    // From the current position; fewer bytes at the end of the file.
    virtual std::string ReadAll() = 0;
    virtual std::string Read(int count) = 0;
    // Reads the whole file on another thread. The handle may be closed meanwhile.
    virtual FileJob ReadAsyncAll() = 0;

    // Both return the number of bytes written.
    virtual int Write(std::string_view bytes) = 0;
    int Write(std::string_view bytes, int offset, int count) { return Write(bytes.substr(offset, count)); }

    // From the start, back from the end, and from where the last seek or `Read` left off. All return the new position.
    virtual int SeekHead(int offset) = 0;
    virtual int SeekTail(int offset) = 0;
    virtual int SeekMove(int offset) = 0;

    virtual void Close() = 0;
    virtual int GetLength() const = 0;
};

// A folder, which need not exist.
class DirectoryHandle {
public:
    virtual ~DirectoryHandle() = default;

    // The names of the files directly in it.
    virtual std::vector<std::string> GetFiles() const = 0;
    // The files of the whole tree, as "/sub/name"; as "sub/name" when the folder's path ends in a separator.
    virtual std::vector<std::string> GetFilesAllDirectories() const = 0;
    virtual bool IsExist() const = 0;
};

// The way to the file system.
class File {
public:
    static bool IsExists(const std::filesystem::path& file);
    // True when the file is gone afterwards.
    static bool DeleteFile(const std::filesystem::path& file);

    static bool MakeDirectory(const std::filesystem::path& directory);
    static std::unique_ptr<DirectoryHandle> GetDirectory(const std::filesystem::path& directory);

    // Empties an existing file.
    static std::unique_ptr<FileHandle> Create(const std::filesystem::path& file);
    // Null when there is no such file.
    static std::unique_ptr<FileHandle> OpenRead(const std::filesystem::path& file);
    // Keeps what an existing file holds.
    static std::unique_ptr<FileHandle> OpenWrite(const std::filesystem::path& file);
    // Makes the folder that is to hold `file`.
    static bool RecursiveMakeDirectory(const std::filesystem::path& file);
};

} // namespace orvane::kernel
