#pragma once

#include "engine/jobs/Job.h"

#include <expected>
#include <filesystem>
#include <string>

namespace orvane {

// Work on a whole file. The result is the bytes read (none for a write), or what went wrong.
class FileJob : public Job<std::expected<std::string, std::string>> {
public:
    using Result = std::expected<std::string, std::string>;

    static FileJob Read(std::filesystem::path file);
    // Replaces the file at once, as `Files::Write` does.
    static FileJob Write(std::filesystem::path file, std::string bytes);

private:
    explicit FileJob(std::function<Result()> work) : Job(Workplace::Files, std::move(work)) {}
};

} // namespace orvane
