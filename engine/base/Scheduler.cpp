#include "engine/base/Scheduler.h"

#include "engine/base/Fiber.h"
#include "engine/base/Guard.h"

namespace orvane {

void Scheduler::Start(const Owner& owner, std::shared_ptr<Fiber> fiber) {
    Poll(entries.emplace_back(Entry{&owner, std::move(fiber)}));
}

void Scheduler::StopAll() {
    for (const Entry& entry : std::exchange(entries, {})) entry.fiber->Stop();
}

void Scheduler::Poll(Entry entry) {
    Guard::Run(*entry.owner, [&] { entry.fiber->Poll(); });
}

void Scheduler::Resume(bool endOfFrame) {
    // By index, and only those that were there at the beginning: routines start routines.
    for (std::size_t index = 0, count = entries.size(); index < count; ++index)
        if (entries[index].fiber->IsDue(endOfFrame)) Poll(entries[index]);
    std::erase_if(entries, [](const Entry& entry) { return !entry.fiber->IsRunning(); });
}

} // namespace orvane
