/*
 * Runs a program through a shell and a pipe, with `timeout` to end it if it hangs. The first line
 * of the output is the process id, which the constructor consumes; the rest is left for the
 * caller.
 */
#include "tests/support/Program.h"

#include "engine/data/Folders.h"

#include <fmt/format.h>

#include <csignal>
#include <stdexcept>

namespace orvane::test {

Program::Program(const std::filesystem::path& path, const std::string& arguments) {
    // The shell prints its own id, and exec keeps that id for `timeout`.
    output = popen(fmt::format("echo $$; export SDL_VIDEODRIVER=offscreen ALSOFT_DRIVERS=null; exec timeout {} '{}' {}",
                               patience, (Folders::Content().parent_path() / path).string(), arguments)
                       .c_str(),
                   "r");
    if (!output || std::fscanf(output, "%d", &process) != 1) throw std::runtime_error("cannot run " + path.string());
}

Program::~Program() {
    if (!output) return;
    kill(process, SIGTERM);
    pclose(output);
}

void Program::Kill() {
    // The minus addresses the process group that `timeout` leads, so the program itself dies too.
    kill(-process, SIGKILL);
    Wait();
}

int Program::Wait() {
    // Clears the pointer, so the destructor does not close it twice.
    return pclose(std::exchange(output, nullptr));
}

} // namespace orvane::test
