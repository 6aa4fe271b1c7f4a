#include "engine/data/Folders.h"

#include <cstdlib>

namespace orvane {
namespace {

namespace fs = std::filesystem;

fs::path UserFolder(const char* variable, const char* belowHome) {
    if (const char* named = std::getenv(variable); named && *named) return fs::path(named) / "orvane";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / belowHome / "orvane";
}

} // namespace

Folders::Folders()
    : persistent(UserFolder("XDG_DATA_HOME", ".local/share")),
      cache(UserFolder("XDG_CACHE_HOME", ".cache")),
      packaged(Content() / "packaged") {}

void Folders::KeepIn(const fs::path& folder) {
    persistent = folder / "data";
    cache = folder / "cache";
}

fs::path Folders::Content() {
    return fs::read_symlink("/proc/self/exe").parent_path() / "content";
}

} // namespace orvane
