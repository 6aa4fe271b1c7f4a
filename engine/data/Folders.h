#pragma once

#include <filesystem>

namespace orvane {

// Where the program keeps its files: `Service<Folders>()`. Tests point the first two at their own folder.
struct Folders {
    Folders(); // The user's folders, as the desktop names them.

    // Keeps all that is written below one folder. Call it before anything is stored.
    void KeepIn(const std::filesystem::path& folder);

    // What the build has packed, beside the executable: "packaged" for the client, the rest for the sample server.
    static std::filesystem::path Content();

    std::filesystem::path persistent; // Settings and saved state.
    std::filesystem::path cache;      // Downloads, which can be fetched again.
    std::filesystem::path packaged;   // What comes with the program, such as "ab/builtin/atlas.ab". Read only.
};

} // namespace orvane
