/*
 * Turns each log line of the main thread into an entry with its call stack and local time, and
 * stores it in a shared container. The container signals its listeners whenever it gains an entry
 * or is emptied.
 */
#include "game/waiting/debug/LoggerStackJumper.h"

#include "engine/base/Clock.h"
#include "engine/base/Services.h"

#include <backtrace.h>
#include <boost/core/demangle.hpp>

#include <ctime>

namespace orvane {
namespace {

using Frames = std::vector<StackFrameInfo>;

void IgnoreError(void*, const char*, int) {}

int AddFrame(void* frames, std::uintptr_t, const char* file, int line, const char* function) {
    // Frames without a file name are left out; one without a function name is kept with an empty
    // one.
    if (file) static_cast<Frames*>(frames)->push_back({file, function ? boost::core::demangle(function) : "", line});
    // Zero tells libbacktrace to go on to the next frame.
    return 0;
}

bool IsOfTheLog(const StackFrameInfo& frame) {
    return frame.fileName.ends_with("engine/base/Log.h") || frame.fileName.ends_with("engine/base/Log.cpp");
}

// From the caller of the log outwards.
Frames CallStack() {
    // Made once, because libbacktrace has no way to free a state. It is made for a single thread,
    // which holds because `Keep` turns other threads away first.
    static backtrace_state* const symbols = backtrace_create_state(nullptr, false, IgnoreError, nullptr);
    Frames frames;
    backtrace_full(symbols, 0, AddFrame, IgnoreError, &frames);
    const auto log = std::ranges::find_if(frames, IsOfTheLog);
    // Drops everything up to the end of the first run of log frames: helper, Log.cpp, Log.h, game
    // becomes just game. Without a log frame the stack stays whole.
    if (log != frames.end()) frames.erase(frames.begin(), std::find_if_not(log, frames.end(), IsOfTheLog));
    return frames;
}

std::string TimeStamp() {
    const std::int64_t milliseconds = std::llround(Clock::UnixTime() * 1000);
    const std::time_t seconds = milliseconds / 1000;
    std::tm local{};
    localtime_r(&seconds, &local);
    return fmt::format("{}:{}:{}:{}", local.tm_hour, local.tm_min, local.tm_sec, milliseconds % 1000);
}

} // namespace

void LoggerStackJumper::Container::Add(const StackLog& log) {
    // Stored before the signal, so a listener already finds the entry in the container.
    logs.push_back(log);
    OnLogAdded.Fire(log);
}

void LoggerStackJumper::Container::Clear() {
    logs.clear();
    OnLogsCleared.Fire();
}

LoggerStackJumper::LoggerStackJumper() : container(Service<Container>()) {}

void LoggerStackJumper::Keep(LogType type, std::string_view text) const {
    // The main thread is the one that constructed this logger.
    if (std::this_thread::get_id() != mainThread || !container) return;
    container->Add({type, std::string(text), CallStack(), TimeStamp()});
}

} // namespace orvane
