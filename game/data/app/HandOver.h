#pragma once

#include "engine/base/Owner.h"
#include "engine/base/Services.h"
#include "engine/base/Signal.h"

namespace orvane {

// The end of a login, after which another account may follow.
struct Logout {
    Signal<> Happened;
};

// The run's one `T`, like `Service<T>()`, but new again after each logout. It is for all that outlives a scene and
// belongs to the account: what one scene hands to the next, the tab on which a list opens.
template <class T> T& HandOver() {
    struct Store : Owner {
        Store() {
            Service<Logout>().Happened.Connect(this, [this] { value = T(); });
        }
        T value{};
    };
    return Service<Store>().value;
}

} // namespace orvane
