#include "engine/base/Fiber.h"

#include "engine/base/Clock.h"

namespace orvane {

Fiber::Fiber(Task<> task) : routine(std::move(task)), innermost(routine->promise) {
    innermost->fiber = this;
}

bool Fiber::IsDue(bool endOfFrame) const {
    if (!IsRunning() || executing) return false;
    if (wait && wait->IsForEndOfFrame()) return endOfFrame;
    return !endOfFrame && waitFrame < Clock::FrameCount();
}

void Fiber::Poll() {
    if (!IsRunning() || executing) return;
    CutOffOrphans();
    if (stopped) return;

    std::exception_ptr error;
    executing = true;
    try {
        if (!wait || wait->IsOver()) {
            CutOffOrphans(); // The condition itself may have ended somebody.
            Resume();
        }
        error = routine->promise->error;
    } catch (...) {
        error = std::current_exception(); // A condition threw.
    }
    executing = false;

    if (stopped || error || routine->promise->coroutine.done()) Stop();
    if (error) std::rethrow_exception(error);
}

void Fiber::Stop() {
    stopped = true;
    if (executing || !routine) return;
    wait = nullptr;
    // Moved out first: the routine's locals may come back here while they are destroyed.
    const Task<> ending = std::move(*routine);
    routine.reset();
}

// A call whose own object has gone must never run again; the one that awaits it goes on instead.
void Fiber::CutOffOrphans() {
    for (RoutineCall* call = innermost; call; call = call->caller) {
        if (call->MayGoOn()) continue;
        innermost = call->caller;
        wait = nullptr;
    }
    if (!innermost) Stop();
}

void Fiber::Resume() {
    if (stopped) return;
    wait = nullptr;
    waitFrame = Clock::FrameCount();
    innermost->coroutine.resume();
}

} // namespace orvane
