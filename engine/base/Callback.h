#pragma once

#include "engine/base/Guard.h"

#include <functional>

namespace orvane {

// One function to be called later, which dies with its owner. Calling an empty or dead one does nothing.
template <class... Args> class Callback {
public:
    using Function = std::function<void(Args...)>;

    Callback() = default;
    Callback(std::nullptr_t) {}
    Callback(const Owner* owner, Function function) {
        if (!function) return;
        const auto& life = owner->GetLife();
        target = std::make_shared<const Target>(owner, life, life->connections, std::move(function));
    }

    explicit operator bool() const {
        return target && target->life->alive && target->life->connections == target->generation;
    }
    bool IsOwnedBy(const Owner* owner) const { return *this && target->owner == owner; }

    void operator()(Args... arguments) const {
        if (!*this) return;
        const auto running = target; // The function may replace or destroy this callback.
        Guard::Run(*running->owner, [&] { running->function(std::forward<Args>(arguments)...); });
    }

private:
    struct Target {
        Target(const Owner* owner, std::shared_ptr<const Life> life, std::uint32_t generation, Function function)
            : owner(owner), life(std::move(life)), generation(generation), function(std::move(function)) {}

        const Owner* owner;
        std::shared_ptr<const Life> life;
        std::uint32_t generation;
        Function function;
    };

    std::shared_ptr<const Target> target;
};

} // namespace orvane
