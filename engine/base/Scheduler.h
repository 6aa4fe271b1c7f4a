#pragma once

#include "engine/base/Routine.h"

#include <vector>

namespace orvane {

// Resumes the routines that owners have started, in the order in which they were started. A service of the world.
class Scheduler {
public:
    // Runs the first stretch at once.
    void Start(const Owner& owner, std::shared_ptr<Fiber> fiber);

    void ResumeRoutines() { Resume(false); }
    void ResumeAtEndOfFrame() { Resume(true); }
    void StopAll();

private:
    struct Entry {
        const Owner* owner; // Lives as long as the fiber runs: an owner stops its fibers when it goes.
        std::shared_ptr<Fiber> fiber;
    };

    static void Poll(Entry entry);
    void Resume(bool endOfFrame);

    std::vector<Entry> entries;
};

} // namespace orvane
