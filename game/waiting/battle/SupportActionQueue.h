#pragma once

#include <deque>

namespace orvane {

class SupportActionMember;

// Support actions that wait for their turn, each side's in a line of its own. A tapped one needs none: it starts at
// once.
class SupportActionQueue {
public:
    int Count(bool isEnemy) const { return static_cast<int>(lines[isEnemy].waiting.size()); }
    void Enqueue(bool isEnemy, SupportActionMember& member) { lines[isEnemy].waiting.push_back(&member); }
    // Makes the first in line the side's current member; null when nobody waits.
    SupportActionMember* Dequeue(bool isEnemy) {
        Line& line = lines[isEnemy];
        line.current = line.waiting.empty() ? nullptr : line.waiting.front();
        if (line.current) line.waiting.pop_front();
        return line.current;
    }

    SupportActionMember* GetCurrentMember(bool isEnemy) const { return lines[isEnemy].current; }
    void ClearCurrentMember(bool isEnemy) { lines[isEnemy].current = nullptr; }
    void Reset() { *this = {}; }

private:
    struct Line {
        std::deque<SupportActionMember*> waiting;
        SupportActionMember* current = nullptr;
    };

    Line lines[2];
};

} // namespace orvane
