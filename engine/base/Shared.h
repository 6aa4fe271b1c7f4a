#pragma once

#include <cstddef>
#include <memory>
#include <typeinfo>
#include <utility>

namespace orvane {

// Throws the error for going through an empty `Shared` or `Handle`.
[[noreturn]] void ThrowAbsent(const std::type_info& type);

// A record that several screens hold. When a store replaces it, the old one stays readable for whoever still has it.
// It may be absent; going through an absent one throws. Identity is the record's id, so two of them do not compare.
template <class T> class Shared {
public:
    using Record = T;

    Shared() = default;
    Shared(std::nullptr_t) {}
    template <std::convertible_to<std::shared_ptr<T>> Pointer> Shared(Pointer pointer) : record(std::move(pointer)) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Shared(Shared<U> other) : record(std::move(other.record)) {}

    explicit operator bool() const { return record != nullptr; }
    bool operator==(std::nullptr_t) const { return !record; }

    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!record) ThrowAbsent(typeid(Shared));
        return record.get();
    }
    // Null when absent.
    T* Get() const { return record.get(); }
    // Absent when it is no `U`.
    template <class U> Shared<U> As() const { return std::dynamic_pointer_cast<U>(record); }

private:
    template <class> friend class Shared;
    std::shared_ptr<T> record;
};

template <class T, class... Args> Shared<T> MakeShared(Args&&... arguments) {
    return std::make_shared<T>(std::forward<Args>(arguments)...);
}

} // namespace orvane
