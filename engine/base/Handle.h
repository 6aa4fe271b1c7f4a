#pragma once

#include "engine/base/Owner.h"
#include "engine/base/Shared.h"

namespace orvane {

// A weak reference to a node, a component or any other owner. It is empty from the moment its target is destroyed;
// going through an empty one throws.
template <class T> class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* target) : target(target), life(target ? target->GetLife() : nullptr) {}
    Handle(T& target) : Handle(&target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Handle(const Handle<U>& other) : Handle(other.Get()) {}

    explicit operator bool() const { return Get() != nullptr; }
    bool operator==(const Handle& other) const { return Get() == other.Get(); }

    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!Get()) ThrowAbsent(typeid(Handle));
        return target;
    }
    // Null when empty.
    T* Get() const { return life && life->alive ? target : nullptr; }

private:
    T* target = nullptr;
    std::shared_ptr<const Life> life;
};

} // namespace orvane
