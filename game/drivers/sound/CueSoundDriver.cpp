/*
 * Registers the cue sound driver on first use and files cue sheets with its manager under their
 * resource names.
 */
#include "game/drivers/sound/CueSoundDriver.h"

#include "game/drivers/sound/ResourceSoundCue.h"

namespace orvane {

CueSoundDriver& CueSoundDriver::Get() {
    struct Registration {
        Registration() { kernel::Sound::RegisterDriver(std::make_unique<CueSoundDriver>()); }
    };
    // Constructing this service registers the driver, so it must precede the lookup by name.
    Service<Registration>();
    return dynamic_cast<CueSoundDriver&>(kernel::Sound::Driver(name));
}

void CueSoundDriver::Register(const Resource& resource) {
    Manager().SetSound(resource.Name(), dynamic_cast<const ResourceSoundCue&>(resource).Sheet());
}

} // namespace orvane
