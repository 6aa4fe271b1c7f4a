#pragma once

#include <expected>
#include <filesystem>
#include <memory>
#include <string>

namespace orvane {

// A read or write of a whole file, done off the main thread, in the order in which the jobs were begun. Poll it once a
// frame; in tests it is done by the next step. Dropping it does not stop it, and the program ends only after it.
class FileJob {
public:
    // The bytes read (none for a write), or what went wrong.
    using Result = std::expected<std::string, std::string>;

    static FileJob Read(std::filesystem::path file);
    // Replaces the file at once, as `Files::Write` does.
    static FileJob Write(std::filesystem::path file, std::string bytes);

    bool IsDone() const;
    // Waits for the end if need be. The bytes may be moved out.
    Result& Wait() const;

    struct State;

private:
    explicit FileJob(std::shared_ptr<State> state) : state(std::move(state)) {}

    std::shared_ptr<State> state;
};

} // namespace orvane
