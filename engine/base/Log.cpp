#include "engine/base/Log.h"

#include "engine/base/Services.h"

#include <mutex>
#include <unordered_set>
#include <vector>

namespace orvane {

namespace {

// Not a service: the log outlives worlds and serves every thread.
struct Sinks {
    std::recursive_mutex mutex;
    std::vector<const LogSink*> all;
};

Sinks& TheSinks() {
    static Sinks sinks;
    return sinks;
}

struct ReportedErrors {
    std::unordered_set<std::string> texts;
};

} // namespace

void Log::ErrorOnce(const std::string& text) {
    if (Service<ReportedErrors>().texts.insert(text).second) Write(LogLevel::Error, text);
}

void Log::Write(LogLevel level, std::string_view text) {
    const std::lock_guard lock(TheSinks().mutex);
    for (const LogSink* sink : TheSinks().all) sink->listener(level, text);
}

void Log::WriteFormatted(LogLevel level, fmt::string_view text, fmt::format_args args) {
    Write(level, fmt::vformat(text, args));
}

LogSink::LogSink(Listener listener) : listener(std::move(listener)) {
    const std::lock_guard lock(TheSinks().mutex);
    TheSinks().all.push_back(this);
}

LogSink::~LogSink() {
    const std::lock_guard lock(TheSinks().mutex);
    std::erase(TheSinks().all, this);
}

} // namespace orvane
