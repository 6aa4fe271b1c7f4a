/*
 * Declares a directory handle that holds a path and no open resource. Constructing one neither
 * checks that the folder exists nor creates it.
 */
#pragma once

#include "game/framework/file/File.h"

namespace orvane {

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

} // namespace orvane
