/*
 * An interface for polling input by name, with a factory that hides which implementation is behind
 * it.
 */
#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Shared.h"

#include <string>
#include <string_view>
#include <vector>

namespace orvane::kernel {

// Named axes and buttons, and the pointer's position.
class InputHandle {
public:
    // Virtual, so that an implementation can be destroyed through this interface.
    virtual ~InputHandle() = default;

    virtual Vec2 GetAxis(std::string_view name) const = 0;
    virtual bool GetPush(std::string_view name) const = 0;
    virtual float GetValue(std::string_view name) const = 0;
    virtual Vec2 Position() const = 0;
    virtual std::vector<std::string> ButtonNames() const = 0;
};

class Input {
public:
    static Shared<InputHandle> Create();
};

} // namespace orvane::kernel
