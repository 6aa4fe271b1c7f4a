/*
 * Passes each line through the filters, then to the sinks, then to the loggers, all under one
 * lock. The lists live in a static object, while a service that is created when a filter or logger
 * is first added empties those two lists when it is destroyed.
 */
#include "engine/base/Log.h"

#include "engine/base/Logger.h"
#include "engine/base/Owner.h"
#include "engine/base/Services.h"

#include <mutex>
#include <unordered_set>
#include <vector>

namespace orvane {

namespace {

template <class T> using Named = std::vector<std::pair<std::string, std::shared_ptr<T>>>;

// Not a service: the log outlives worlds and serves every thread.
struct Sinks {
    // Recursive, because a filter, sink or logger that writes to the log itself locks it again on
    // the same thread.
    std::recursive_mutex mutex;
    std::vector<const LogSink*> all;
    Named<Log::Filter> filters;
    Named<Log::Logger> loggers;
};

Sinks& TheSinks() {
    // Created at first use, so a `LogSink` built during static initialisation already finds it.
    static Sinks sinks;
    return sinks;
}

// A service, so that filters and loggers end with the world that added them.
struct Additions {
    ~Additions() {
        const std::lock_guard lock(TheSinks().mutex);
        TheSinks().filters.clear();
        TheSinks().loggers.clear();
    }

    template <class T> void Add(Named<T>& list, std::shared_ptr<T> item, std::string name) {
        // The item must not be null: it is dereferenced so that `typeid` sees its dynamic class
        // rather than `T`.
        const T& added = *item;
        if (name.empty()) name = TypeName(typeid(added));
        const std::lock_guard lock(TheSinks().mutex);
        const auto same = std::ranges::find(list, name, &Named<T>::value_type::first);
        if (same == list.end())
            list.emplace_back(std::move(name), std::move(item));
        else
            same->second = std::move(item);
    }
};

struct ReportedErrors {
    std::unordered_set<std::string> texts;
};

} // namespace

void Log::ErrorOnce(const std::string& text) {
    // `insert` reports true only for a text not seen before, so repeats stop here. Texts that
    // differ in a single number count as different.
    if (Service<ReportedErrors>().texts.insert(text).second) Write(LogLevel::Error, text);
}

void Log::Write(LogLevel level, std::string_view text) {
    const std::lock_guard lock(TheSinks().mutex);
    std::string filtered;
    // `text` ends up viewing `filtered`, which is declared outside the loop so that the view stays
    // valid for the next filter and for the sinks. Each filter gets its own copy, made before
    // `filtered` is overwritten.
    for (const auto& [name, filter] : TheSinks().filters) text = filtered = filter->Apply(level, std::string(text));
    for (const LogSink* sink : TheSinks().all) sink->listener(level, text);
    for (const auto& [name, logger] : TheSinks().loggers) logger->Write(level, text);
}

void Log::AddFilter(std::shared_ptr<Filter> filter, std::string name) {
    Service<Additions>().Add(TheSinks().filters, std::move(filter), std::move(name));
}

void Log::AddLogger(std::shared_ptr<Logger> logger, std::string name) {
    Service<Additions>().Add(TheSinks().loggers, std::move(logger), std::move(name));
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
