#include "game/framework/script/Script.h"

#include "game/framework/script/ScriptLuaVM.h"

namespace orvane::kernel {

std::unique_ptr<ScriptVM> Script::CreateVirtualMachine() {
    return std::make_unique<ScriptLuaVM>();
}

} // namespace orvane::kernel
