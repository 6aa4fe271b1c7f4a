/*
 * Passes a vibration request straight on to the platform layer.
 */
#include "game/app/flow/AppHandheld.h"

#include "engine/platform/Platform.h"

namespace orvane {

void AppHandheld::Vibrate() {
    Platform::Vibrate();
}

} // namespace orvane
