#pragma once

#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace orvane::sample {

// Lets the calls of one member follow one another, so that many at once keep nobody else waiting longer than one.
class Turns {
public:
    // It lasts until nobody has it any more.
    using Turn = std::shared_ptr<const void>;

    // Waits for the former calls with that token. Null when too many are waiting already.
    Turn Take(const std::string& token) {
        constexpr int mostInLine = 32;
        std::unique_lock lock(mutex);
        Line& line = lines[token];
        if (line.length >= mostInLine) return nullptr;
        ++line.length;
        isOver.wait(lock, [&] { return !line.isServed; });
        line.isServed = true;
        return {&line, [this, token](const void*) { End(token); }};
    }

private:
    struct Line {
        int length = 0; // With whoever is served.
        bool isServed = false;
    };

    void End(const std::string& token) {
        const std::lock_guard lock(mutex);
        const auto line = lines.find(token);
        line->second.isServed = false;
        if (--line->second.length == 0) lines.erase(line);
        isOver.notify_all();
    }

    std::mutex mutex;
    std::condition_variable isOver;
    std::map<std::string, Line> lines; // By their tokens.
};

} // namespace orvane::sample
