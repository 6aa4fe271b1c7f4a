#include "game/waiting/storage/FileJob.h"

#include "engine/data/Files.h"

namespace orvane {

FileJob FileJob::Read(std::filesystem::path file) {
    return FileJob([file = std::move(file)] { return Files::Read(file); });
}

FileJob FileJob::Write(std::filesystem::path file, std::string bytes) {
    return FileJob([file = std::move(file), bytes = std::move(bytes)]() -> Result {
        if (auto written = Files::Write(file, bytes); !written) return std::unexpected(written.error());
        return {};
    });
}

} // namespace orvane
