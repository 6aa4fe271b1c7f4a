/*
 * Hides the file at once, then removes it under its hidden name in a `Files` job.
 */
#include "engine/jobs/RemoveFile.h"

#include "engine/data/Files.h"
#include "engine/jobs/Job.h"

namespace orvane {

void RemoveFile(const std::filesystem::path& file) {
    if (const auto hidden = Files::Hide(file))
        Job<bool>(Workplace::Files, [file = *hidden] { return Files::Remove(file); });
}

} // namespace orvane
