/*
 * Lists a folder's files, directly or through Files::List, and tells whether the folder exists.
 */
#include "game/framework/file/DirectoryStorageHandle.h"

#include "engine/data/Files.h"

namespace orvane {

std::vector<std::string> DirectoryStorageHandle::GetFiles() const {
    std::vector<std::string> names;
    std::error_code ignored;
    // A folder that cannot be opened gives an empty list, not an exception.
    for (const auto& entry : std::filesystem::directory_iterator(folder, ignored))
        if (entry.is_regular_file(ignored)) names.push_back(entry.path().filename());
    return names;
}

std::vector<std::string> DirectoryStorageHandle::GetFilesAllDirectories() const {
    std::vector<std::string> paths = Files::List(folder);
    // "data/save" has a filename, so its paths gain a leading "/"; "data/save/" has none.
    if (folder.has_filename())
        for (std::string& path : paths) path.insert(0, "/");
    return paths;
}

bool DirectoryStorageHandle::IsExist() const {
    std::error_code ignored;
    return std::filesystem::is_directory(folder, ignored);
}

} // namespace orvane
