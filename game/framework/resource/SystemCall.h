#pragma once

#include "engine/base/Services.h"

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

namespace orvane::kernel {

class IDriver {
public:
    virtual ~IDriver() = default;
    // Also the name of the resource type that it serves.
    virtual std::string_view Name() const = 0;
};

// The drivers of one kind, by name. The facade of that kind derives from it.
template <class Kind> class SystemCall {
public:
    // Replaces an earlier driver of the same name.
    static void RegisterDriver(std::unique_ptr<Kind> driver) {
        const std::string name(driver->Name());
        Service<Table>().drivers[name] = std::move(driver);
    }

    static bool HasDriver(std::string_view name) { return Service<Table>().drivers.contains(name); }

    // Throws when there is none.
    static Kind& Driver(std::string_view name) {
        const auto& drivers = Service<Table>().drivers;
        const auto found = drivers.find(name);
        if (found == drivers.end()) throw std::out_of_range("No driver is registered as " + std::string(name));
        return *found->second;
    }

private:
    struct Table {
        std::map<std::string, std::unique_ptr<Kind>, std::less<>> drivers;
    };
};

} // namespace orvane::kernel
