/*
 * Creates input handles by passing the request to the input engine's driver.
 */
#include "game/framework/kernel/Input.h"

#include "game/framework/drivers/input/InputEngineHandle.h"

namespace orvane::kernel {

Shared<InputHandle> Input::Create() {
    return InputEngine::Driver().Create();
}

} // namespace orvane::kernel
