#pragma once

#include <filesystem>

namespace orvane {

// Keeps a folder for one program: two would overwrite each other's files. The system lets go of it when the program
// ends, however that comes.
class FolderLock {
public:
    // Makes the folder, and waits a moment for a program that is just ending.
    explicit FolderLock(const std::filesystem::path& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    // Another program has the folder. Where the disk knows no locks, nobody can tell.
    bool IsTakenByAnother() const { return isTaken; }
    bool CanWrite() const { return file >= 0; }

private:
    int file;
    bool isTaken = false;
};

} // namespace orvane
