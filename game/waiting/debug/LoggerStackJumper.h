#pragma once

#include "engine/base/Logger.h"
#include "engine/base/Signal.h"

#include <thread>
#include <vector>

namespace orvane {

struct StackFrameInfo {
    std::string ToString() const { return fmt::format("{}, Line: {}; File {}", methodName, lineNumber, fileName); }

    std::string fileName;
    std::string methodName;
    int lineNumber = 0;
};

struct StackLog {
    enum class LogType { Log, Warning, Error };

    std::string ToString() const { return fmt::format("[{}] {}", timeStamp, message); }

    LogType stackLogType = LogType::Log;
    std::string message;
    std::vector<StackFrameInfo> frameList; // Innermost first. Empty in a build without line tables.
    std::string timeStamp;                 // Hour, minute, second and millisecond: "9:5:3:7".
};

// Keeps the main thread's lines in memory, each with the calls that led to it, for a viewer on the device.
class LoggerStackJumper final : public Log::Logger {
public:
    using LogType = StackLog::LogType;

    // All entries of the run: `Service<LoggerStackJumper::Container>()`.
    class Container : public Owner {
    public:
        const StackLog& GetLog(int index) const { return logs.at(index); }
        int GetLength() const { return static_cast<int>(logs.size()); }
        void Add(const StackLog& log);
        void Clear();

        Signal<const StackLog&> OnLogAdded;
        Signal<> OnLogsCleared;

    private:
        std::vector<StackLog> logs;
    };

    LoggerStackJumper();

    void Trace(std::string_view text) override { Keep(LogType::Log, text); }
    void Debug(std::string_view text) override { Keep(LogType::Log, text); }
    void Info(std::string_view text) override { Keep(LogType::Log, text); }
    void Warn(std::string_view text) override { Keep(LogType::Warning, text); }
    void Error(std::string_view text) override { Keep(LogType::Error, text); }
    void Fatal(std::string_view text) override { Keep(LogType::Error, text); }

private:
    void Keep(LogType type, std::string_view text) const;

    Handle<Container> container;
    std::thread::id mainThread = std::this_thread::get_id();
};

} // namespace orvane
