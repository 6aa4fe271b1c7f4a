#include "engine/data/Folders.h"

#include <cstdlib>

#include <pwd.h>
#include <unistd.h>

namespace orvane {
namespace {

namespace fs = std::filesystem;

// A service or a bare desktop entry may start the game without the variable; the system still knows the user.
fs::path Home() {
    if (const char* named = std::getenv("HOME"); named && *named) return named;
    const passwd* user = getpwuid(getuid());
    return user && user->pw_dir ? user->pw_dir : ".";
}

fs::path UserFolder(const char* variable, const char* belowHome) {
    if (const char* named = std::getenv(variable); named && *named) return fs::path(named) / "orvane";
    return Home() / belowHome / "orvane";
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
