/*
 * Ends an owner's life in two steps: the shared `Life` is marked dead first, then the owner's
 * fibers are stopped. Whoever still holds the `Life` learns of the end from it, without touching
 * the owner's memory.
 */
#include "engine/base/Owner.h"

#include "engine/base/Fiber.h"
#include "engine/base/Log.h"
#include "engine/base/Scheduler.h"
#include "engine/base/Services.h"

#include <cxxabi.h>

#include <cstdlib>

namespace orvane {

Owner::~Owner() {
    EndLife();
    StopRoutines();
    if (life) life->freed = true;
}

RunningRoutine Owner::Start(Task<void> routine) {
    if (destroyed) return {};
    if (!CanRunRoutines()) {
        Log::Error("{}: a routine cannot start on an inactive node", Describe());
        return {};
    }
    const auto fiber = std::make_shared<Fiber>(std::move(routine));
    // Fibers are held weakly, so finished ones leave expired entries behind until the next start
    // sweeps them out.
    std::erase_if(fibers, [](const auto& started) { return started.expired(); });
    // Listed before the first stretch runs, so that a routine which destroys its own owner at once
    // is still found by `StopRoutines`.
    fibers.push_back(fiber);
    Service<Scheduler>().Start(*this, fiber);
    return RunningRoutine(fiber);
}

void Owner::StopRoutines() {
    if (life) ++life->routines;
    // The list is emptied first, because stopping a fiber destroys locals whose destructors may
    // come back here.
    for (const auto& fiber : std::exchange(fibers, {})) RunningRoutine(fiber).Stop();
}

void Owner::DisconnectAll() {
    if (life) ++life->connections;
}

std::string Owner::Describe() const {
    return TypeName(typeid(*this));
}

const std::shared_ptr<Life>& Owner::GetLife() const {
    // A `Life` first asked for after the end starts out dead.
    if (!life) life = std::make_shared<Life>(Life{.alive = !destroyed});
    return life;
}

void Owner::EndLife() {
    destroyed = true;
    if (life) life->alive = false;
}

std::string TypeName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> readable(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                          std::free);
    std::string name = readable ? readable.get() : type.name();
    for (const std::string_view noise : {"orvane::", "(anonymous namespace)::"})
        for (std::size_t at; (at = name.find(noise)) != name.npos;) name.erase(at, noise.size());
    return name;
}

} // namespace orvane
