/*
 * Supplies the script virtual machine, a Lua one, which the caller then owns.
 */
#include "game/framework/kernel/Script.h"

#include "game/framework/drivers/script/ScriptLuaVM.h"

namespace orvane::kernel {

std::unique_ptr<ScriptVM> Script::CreateVirtualMachine() {
    return std::make_unique<ScriptLuaVM>();
}

} // namespace orvane::kernel
