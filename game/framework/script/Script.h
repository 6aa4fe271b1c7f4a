#pragma once

#include "game/framework/script/ScriptVM.h"

namespace orvane::kernel {

// The way to the script driver.
class Script {
public:
    static std::unique_ptr<ScriptVM> CreateVirtualMachine();
};

} // namespace orvane::kernel
