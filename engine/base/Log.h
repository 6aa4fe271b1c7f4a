#pragma once

#include <fmt/format.h>

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace orvane {

enum class LogLevel { Trace, Debug, Info, Warn, Error, Fatal };

// The one log of the program. A line goes to every sink; without sinks nothing is heard.
// Any thread may write. An error means that something needs mending: it fails a test that does not expect it.
class Log {
public:
    template <class... Args> static void Trace(fmt::format_string<const Args&...> text, const Args&... args) {
        WriteFormatted(LogLevel::Trace, text, fmt::make_format_args(args...));
    }
    template <class... Args> static void Debug(fmt::format_string<const Args&...> text, const Args&... args) {
        WriteFormatted(LogLevel::Debug, text, fmt::make_format_args(args...));
    }
    template <class... Args> static void Info(fmt::format_string<const Args&...> text, const Args&... args) {
        WriteFormatted(LogLevel::Info, text, fmt::make_format_args(args...));
    }
    template <class... Args> static void Warn(fmt::format_string<const Args&...> text, const Args&... args) {
        WriteFormatted(LogLevel::Warn, text, fmt::make_format_args(args...));
    }
    template <class... Args> static void Error(fmt::format_string<const Args&...> text, const Args&... args) {
        WriteFormatted(LogLevel::Error, text, fmt::make_format_args(args...));
    }
    template <class... Args> static void Fatal(fmt::format_string<const Args&...> text, const Args&... args) {
        WriteFormatted(LogLevel::Fatal, text, fmt::make_format_args(args...));
    }

    // For faults that would otherwise be reported at every frame: the same text is logged once in a run.
    static void ErrorOnce(const std::string& text);

    static void Write(LogLevel level, std::string_view text);

    // Filters rewrite each line, in the order in which they were added; loggers are sinks. Both are kept to the end of
    // the run, unless another of that name replaces them; without a name, that of the class counts. See Logger.h.
    class Filter;
    class Logger;
    static void AddFilter(std::shared_ptr<Filter> filter, std::string name = {});
    static void AddLogger(std::shared_ptr<Logger> logger, std::string name = {});

private:
    static void WriteFormatted(LogLevel level, fmt::string_view text, fmt::format_args args);
};

// Hears every line of the log for as long as it lives.
class LogSink {
public:
    using Listener = std::function<void(LogLevel, std::string_view)>;

    explicit LogSink(Listener listener);
    ~LogSink();
    LogSink(const LogSink&) = delete;
    LogSink& operator=(const LogSink&) = delete;

private:
    friend Log;
    Listener listener;
};

} // namespace orvane
