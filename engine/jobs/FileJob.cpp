/*
 * Makes jobs of reading and writing files; each task owns its path and bytes, so the caller's may
 * go.
 */
#include "engine/jobs/FileJob.h"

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

void FileJob::Remove(const std::filesystem::path& file) {
    // Hiding happens at once, in the caller; only the removal is left to a job. If hiding fails,
    // no job is made.
    if (const auto hidden = Files::Hide(file))
        Job<bool>(Workplace::Files, [file = *hidden] { return Files::Remove(file); });
}

} // namespace orvane
