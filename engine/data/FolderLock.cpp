/*
 * Takes an exclusive flock on a file named "lock" in the folder and holds it for as long as that
 * file stays open.
 */
#include "engine/data/FolderLock.h"

#include <cerrno>
#include <chrono>
#include <thread>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

namespace orvane {

FolderLock::FolderLock(const std::filesystem::path& folder) {
    using namespace std::chrono;
    constexpr seconds longestWait{1};
    std::error_code ignored; // Whoever writes there will hear of it.
    std::filesystem::create_directories(folder, ignored);
    file = open((folder / "lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);

    const auto deadline = steady_clock::now() + longestWait;
    while (file >= 0 && flock(file, LOCK_EX | LOCK_NB) != 0) {
        // Only a lock held elsewhere is waited for, with a try every 50 ms for about a second; any
        // other failure ends the wait as not taken.
        isTaken = errno == EWOULDBLOCK;
        if (!isTaken || steady_clock::now() > deadline) return;
        std::this_thread::sleep_for(milliseconds(50));
    }
    isTaken = false;
}

FolderLock::~FolderLock() {
    if (file >= 0) close(file);
}

} // namespace orvane
