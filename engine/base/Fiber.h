#pragma once

#include "engine/base/Routine.h"

#include <vector>

namespace orvane {

// A started routine with the chain of routines that it awaits. Only the innermost of them ever waits for time to pass.
class Fiber {
public:
    explicit Fiber(Task<> routine);

    // Runs one stretch unless the wait goes on. An error that ends the routine is thrown here.
    void Poll();
    // From inside the routine, it takes effect at the next `co_await`.
    void Stop();

    bool IsRunning() const { return routine && !stopped; }
    bool IsDue(bool endOfFrame) const;

private:
    friend RoutineCall;
    friend Wait;

    bool MayGoOn(const RoutineCall& call) const { return !stopped && call.MayGoOn(); }
    void CutOffOrphans();
    void Resume();

    std::optional<Task<>> routine;
    RoutineCall* innermost;
    Wait* wait = nullptr;
    std::int64_t waitFrame = 0;
    bool executing = false;
    bool stopped = false;
};

} // namespace orvane
