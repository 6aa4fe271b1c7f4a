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

    // Waits for the member's former calls, unless too many are waiting: then it is null. Those without a name, who are
    // anybody, have one line, which is never too long.
    Turn Take(const std::string& member) {
        constexpr unsigned mostOfAMember = 16, mostOfAll = 128;
        std::unique_lock lock(mutex);
        Line& line = lines[member];
        const unsigned before = line.come - line.gone;
        const bool isMember = !member.empty(), waits = isMember && before > 0;
        if (waits && (before == mostOfAMember || waiting == mostOfAll)) return nullptr;
        waiting += waits;
        const unsigned place = line.come++;
        line.isOver.wait(lock, [&] { return line.gone == place; });
        waiting -= waits;
        return {&line, [this, member](const void*) { End(member); }};
    }

private:
    struct Line {
        unsigned come = 0, gone = 0; // Calls.
        std::condition_variable isOver;
    };

    void End(const std::string& member) {
        const std::lock_guard lock(mutex);
        const auto line = lines.find(member);
        if (++line->second.gone == line->second.come)
            lines.erase(line);
        else
            line->second.isOver.notify_all();
    }

    std::mutex mutex;
    unsigned waiting = 0;              // Members' calls.
    std::map<std::string, Line> lines; // By their members.
};

} // namespace orvane::sample
