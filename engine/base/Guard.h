#pragma once

#include "engine/base/Handle.h"

namespace orvane {

template <class... Args> class Signal;

// Stands around every update, routine step and callback: an error is logged with its owner's name and ends that call
// alone.
class Guard {
public:
    // False when the call ended with an error.
    template <class Call> static bool Run(const Owner& owner, Call&& call) {
        const Guard guard(owner);
        try {
            call();
            return true;
        } catch (...) {
            guard.ReportCurrentError();
            return false;
        }
    }

    // The owner whose call is running; empty outside of all calls.
    static Handle<const Owner> CurrentOwner();

    // Fires after an error was logged, so that what the call's owner took can be freed. The owner may be gone; its
    // `Life` still tells it from others.
    static Signal<const Life&>& Failed();

private:
    explicit Guard(const Owner& owner) : owner(&owner), type(typeid(owner)), life(owner.GetLife()), outer(innermost) {
        innermost = this;
    }
    ~Guard() { innermost = outer; }
    void ReportCurrentError() const;

    static inline const Guard* innermost = nullptr;
    const Owner* owner;
    const std::type_info& type; // Names an owner that the call itself freed.
    std::shared_ptr<const Life> life;
    const Guard* outer;
};

} // namespace orvane
