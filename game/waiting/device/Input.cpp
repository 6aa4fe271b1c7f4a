/*
 * Passes the request on to the driver, so callers see only the interface.
 */
#include "game/waiting/device/Input.h"

#include "game/waiting/device/InputEngineHandle.h"

namespace orvane::kernel {

Shared<InputHandle> Input::Create() {
    return InputEngine::Driver().Create();
}

} // namespace orvane::kernel
