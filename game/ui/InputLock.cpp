#include "game/ui/InputLock.h"

#include "engine/base/Services.h"
#include "engine/base/Signal.h"

namespace orvane {

namespace {

struct LockState : Owner {
    LockState() {
        Guard::Failed().Connect(this, [this](const Life& failed) {
            if (&failed == taker.get()) Free();
        });
    }

    void Free() {
        held = false;
        ++unlocks;
        taker = nullptr;
        takerName.clear();
    }

    bool held = false;
    int unlocks = 0;
    std::shared_ptr<const Life> taker;
    std::string takerName;
};

} // namespace

bool InputLock::Lock() {
    LockState& lock = Service<LockState>();
    if (std::exchange(lock.held, true)) return false;

    if (const auto owner = Guard::CurrentOwner()) {
        lock.taker = owner->GetLife();
#ifndef NDEBUG
        lock.takerName = owner->Describe();
#endif
    }
    return true;
}

void InputLock::UnLock() {
    Service<LockState>().Free();
}

bool InputLock::IsLock() {
    return Service<LockState>().held;
}

int InputLock::UnLockCount() {
    return Service<LockState>().unlocks;
}

const std::string& InputLock::Holder() {
    return Service<LockState>().takerName;
}

} // namespace orvane
