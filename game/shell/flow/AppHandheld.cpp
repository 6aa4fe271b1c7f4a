/*
 * Hands the vibration straight on to the platform layer.
 */
#include "game/shell/flow/AppHandheld.h"

#include "engine/platform/Platform.h"

namespace orvane {

void AppHandheld::Vibrate() {
    Platform::Vibrate();
}

} // namespace orvane
