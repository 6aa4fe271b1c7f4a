#pragma once

#include "engine/base/Log.h"

namespace orvane {

// Rewrites lines before any sink hears them; see `Log::AddFilter`. Each level passes its text on as it is.
class Log::Filter {
public:
    virtual ~Filter() = default;

    virtual std::string Trace(std::string text) { return text; }
    virtual std::string Debug(std::string text) { return text; }
    virtual std::string Info(std::string text) { return text; }
    virtual std::string Warn(std::string text) { return text; }
    virtual std::string Error(std::string text) { return text; }
    virtual std::string Fatal(std::string text) { return text; }

    std::string Apply(LogLevel level, std::string text);
};

// A sink with a function for each level; see `Log::AddLogger`. Each does nothing.
class Log::Logger {
public:
    virtual ~Logger() = default;

    virtual void Trace(std::string_view) {}
    virtual void Debug(std::string_view) {}
    virtual void Info(std::string_view) {}
    virtual void Warn(std::string_view) {}
    virtual void Error(std::string_view) {}
    virtual void Fatal(std::string_view) {}

    void Write(LogLevel level, std::string_view text);
};

} // namespace orvane
