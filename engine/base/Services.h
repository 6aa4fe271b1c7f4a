#pragma once

#include <cstddef>
#include <memory>
#include <vector>

namespace orvane {

// Holds everything that exists once in a run: the clock, the stores, the input lock. Classes reach their state through
// `Service<T>()` instead of keeping it in statics, so that a new `World` is a clean start. Main thread only.
class Services {
public:
    Services();
    ~Services(); // Frees the services, the youngest first.
    Services(const Services&) = delete;
    Services& operator=(const Services&) = delete;

    // For `World::MakeCurrent`.
    static void SetCurrent(Services* services) { current = services; }

    template <class T> static T& Get() {
        static const std::size_t slot = NewSlot();
        if (current && slot < current->slots.size() && current->slots[slot])
            return *static_cast<T*>(current->slots[slot]);
        return *static_cast<T*>(Adopt(slot, {new T(), [](void* service) { delete static_cast<T*>(service); }}));
    }

private:
    using Instance = std::unique_ptr<void, void (*)(void*)>;
    struct Entry {
        std::size_t slot;
        Instance instance;
    };

    static std::size_t NewSlot();
    static void* Adopt(std::size_t slot, Instance instance);

    static inline Services* current = nullptr;
    std::vector<void*> slots;
    std::vector<Entry> entries;
};

// The run's one `T`, made at its first use.
template <class T> T& Service() {
    return Services::Get<T>();
}

} // namespace orvane
