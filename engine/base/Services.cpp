/*
 * Registers each service under a slot number fixed per type, and keeps them in order of creation
 * for teardown. A service first asked for in another's constructor is adopted earlier, and so
 * freed later.
 */
#include "engine/base/Services.h"

#include <stdexcept>

namespace orvane {

Services::Services() {
    if (current) throw std::logic_error("set the current world aside before making another");
    current = this;
}

Services::~Services() {
    while (!entries.empty()) {
        Entry youngest = std::move(entries.back());
        entries.pop_back();
        youngest.instance.reset();
        // Cleared only after the destructor has run, which can thus still reach its own service.
        slots[youngest.slot] = nullptr;
    }
    current = nullptr;
}

std::size_t Services::NewSlot() {
    static std::size_t count = 0;
    return count++;
}

void* Services::Adopt(std::size_t slot, Instance instance) {
    if (!current) throw std::logic_error("a service was asked for outside of a world");
    if (slot >= current->slots.size()) current->slots.resize(slot + 1);
    current->slots[slot] = instance.get();
    current->entries.push_back({slot, std::move(instance)});
    return current->slots[slot];
}

} // namespace orvane
