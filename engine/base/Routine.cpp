/*
 * Passes control along a chain of routines that await each other, and ties each call to its
 * owner's life. On entry a call takes over the awaiting call's fiber and becomes its innermost; on
 * leaving it gives that place back to its caller. Where a call may not go on, a no-op coroutine is
 * returned instead, and control falls back to whoever resumed the chain.
 */
#include "engine/base/Routine.h"

#include "engine/base/Clock.h"
#include "engine/base/Fiber.h"

#include <stdexcept>

namespace orvane {

namespace {

// Fifteen steps of 1/30 s must count as half a second, however the sum was rounded.
constexpr double timeTolerance = 1e-6;

} // namespace

void RoutineCall::BelongTo(const Owner& owner) {
    self = owner.GetLife();
    // `StopRoutines` raises the owner's count, so calls made before it no longer match and may not
    // go on.
    generation = self->routines;
}

std::coroutine_handle<> RoutineCall::Enter(RoutineCall& awaiting) {
    fiber = awaiting.fiber;
    caller = &awaiting;
    fiber->innermost = this;
    return fiber->MayGoOn(awaiting) && MayGoOn() ? coroutine : std::noop_coroutine();
}

std::coroutine_handle<> RoutineCall::Leave() noexcept {
    // The outermost call has nobody to return to.
    if (!caller) return std::noop_coroutine();
    fiber->innermost = caller;
    return fiber->MayGoOn(*caller) ? caller->coroutine : std::noop_coroutine();
}

void ThrowRoutineCutShort() {
    throw std::runtime_error("the awaited routine's owner went away before it had a result");
}

bool Wait::Begin(RoutineCall& call) {
    // The condition itself may end the call's owner.
    if (call.fiber->MayGoOn(call) && IsOverAtOnce() && call.fiber->MayGoOn(call)) return false;
    call.fiber->wait = this;
    return true;
}

Seconds::Seconds(double seconds) : end(Clock::Time() + seconds - timeTolerance) {}

bool Seconds::IsOver() {
    return Clock::Time() >= end;
}

RealSeconds::RealSeconds(double seconds) : end(Clock::RealTime() + seconds - timeTolerance) {}

bool RealSeconds::IsOver() {
    return Clock::RealTime() >= end;
}

void Abandon::Stop(RoutineCall& call) {
    call.fiber->Stop();
}

bool RunningRoutine::IsRunning() const {
    const auto running = fiber.lock();
    return running && running->IsRunning();
}

void RunningRoutine::Stop() {
    // The locked pointer keeps the fiber alive until `Stop` has returned.
    if (const auto running = fiber.lock()) running->Stop();
}

SteppedRoutine::SteppedRoutine(Task<> routine) : fiber(std::make_shared<Fiber>(std::move(routine))) {}

bool SteppedRoutine::Step() {
    const auto running = fiber; // The routine may destroy its holder.
    running->Poll();
    return running->IsRunning();
}

void SteppedRoutine::RunToEnd() {
    while (Step()) {
    }
}

} // namespace orvane
