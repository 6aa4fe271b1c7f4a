#pragma once

#include "engine/base/Logger.h"

#include <cstdio>

namespace orvane {

// Writes the log to the terminal, with warnings and errors marked as such.
class LoggerConsole final : public Log::Logger {
public:
    explicit LoggerConsole(std::FILE* stream = stderr) : stream(stream) {}

    void Trace(std::string_view text) override { Print("", text); }
    void Debug(std::string_view text) override { Print("", text); }
    void Info(std::string_view text) override { Print("", text); }
    void Warn(std::string_view text) override { Print("warning: ", text); }
    void Error(std::string_view text) override { Print("error: ", text); }
    void Fatal(std::string_view text) override { Print("error: ", text); }

private:
    // A terminal that has gone away is no reason to throw.
    void Print(std::string_view mark, std::string_view text) const {
        std::fputs(fmt::format("{}{}\n", mark, text).c_str(), stream);
    }

    std::FILE* stream;
};

} // namespace orvane
