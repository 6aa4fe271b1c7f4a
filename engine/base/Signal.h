#pragma once

#include "engine/base/Callback.h"

#include <algorithm>
#include <vector>

namespace orvane {

// Names one listener of a signal, to remove it again.
enum class Connection : std::uint32_t { None };

// An event with any number of listeners, each of which dies with its owner. While it fires, an added listener hears
// the next firing and a removed one hears nothing more. A listener may destroy the signal itself.
template <class... Args> class Signal {
public:
    Signal() = default;
    ~Signal() { Clear(); }
    Signal(const Signal&) = delete;
    Signal& operator=(const Signal&) = delete;

    Connection Connect(const Owner* owner, std::function<void(Args...)> listener) {
        return Connect(Callback<Args...>(owner, std::move(listener)));
    }
    Connection Connect(Callback<Args...> listener) {
        RemoveIf([](const Slot& slot) { return !slot.listener; });
        const Connection connection{++connected};
        slots.push_back(std::make_shared<Slot>(Slot{connection, std::move(listener)}));
        return connection;
    }

    void Disconnect(Connection connection) {
        RemoveIf([&](const Slot& slot) { return slot.connection == connection; });
    }
    void Disconnect(const Owner* owner) {
        RemoveIf([&](const Slot& slot) { return slot.listener.IsOwnedBy(owner); });
    }
    void Clear() {
        RemoveIf([](const Slot&) { return true; });
    }

    bool HasListeners() const {
        return std::ranges::any_of(slots, [](const auto& slot) { return bool(slot->listener); });
    }

    void Fire(Args... arguments) const {
        if (slots.empty()) return;
        for (const auto& slot : std::vector(slots)) slot->listener(arguments...);
    }

private:
    struct Slot {
        Connection connection;
        Callback<Args...> listener;
    };

    template <class Test> void RemoveIf(Test test) {
        std::erase_if(slots, [&](const std::shared_ptr<Slot>& slot) {
            if (!test(*slot)) return false;
            slot->listener = nullptr; // A firing under way still holds the slot.
            return true;
        });
    }

    std::vector<std::shared_ptr<Slot>> slots;
    std::uint32_t connected = 0;
};

} // namespace orvane
