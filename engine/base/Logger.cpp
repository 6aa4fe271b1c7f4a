/*
 * Sends a line to the virtual function for its level, so that subclasses override only the levels
 * they care about.
 */
#include "engine/base/Logger.h"

namespace orvane {

std::string Log::Filter::Apply(LogLevel level, std::string text) {
    // Indexed by the value of `LogLevel`, so the order must match it: `Warn` is 3 and picks the
    // fourth entry.
    static constexpr std::array byLevel{&Filter::Trace, &Filter::Debug, &Filter::Info,
                                        &Filter::Warn,  &Filter::Error, &Filter::Fatal};
    return (this->*byLevel[static_cast<std::size_t>(level)])(std::move(text));
}

void Log::Logger::Write(LogLevel level, std::string_view text) {
    static constexpr std::array byLevel{&Logger::Trace, &Logger::Debug, &Logger::Info,
                                        &Logger::Warn,  &Logger::Error, &Logger::Fatal};
    (this->*byLevel[static_cast<std::size_t>(level)])(text);
}

} // namespace orvane
