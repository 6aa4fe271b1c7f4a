#pragma once

#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace orvane::sample {

// Lets the calls of one member follow one another, in the order in which they came, so that many at once keep nobody
// else waiting longer than one.
class Turns {
public:
    // It lasts until nobody has it any more.
    using Turn = std::shared_ptr<const void>;

    // Waits for the former calls with that token, unless too many are waiting: then it is null. They keep their places
    // at the server for as long as the member reads an answer slowly. Those without a token, who are anybody, have one
    // line, which waits for no reader and is never too long.
    Turn Take(const std::string& token) {
        constexpr unsigned mostOfAMember = 16, mostOfAll = 128;
        std::unique_lock lock(mutex);
        Line& line = lines[token];
        const unsigned before = line.come - line.gone;
        const bool isMember = !token.empty(), waits = isMember && before > 0;
        if (waits && (before == mostOfAMember || waiting == mostOfAll)) return nullptr;
        waiting += waits;
        const unsigned place = line.come++;
        line.isOver.wait(lock, [&] { return line.gone == place; });
        waiting -= waits;
        return {&line, [this, token](const void*) { End(token); }};
    }

private:
    struct Line {
        unsigned come = 0, gone = 0; // Calls.
        std::condition_variable isOver;
    };

    void End(const std::string& token) {
        const std::lock_guard lock(mutex);
        const auto line = lines.find(token);
        if (++line->second.gone == line->second.come)
            lines.erase(line);
        else
            line->second.isOver.notify_all();
    }

    std::mutex mutex;
    unsigned waiting = 0;              // Members' calls.
    std::map<std::string, Line> lines; // By their tokens.
};

} // namespace orvane::sample
