#include "game/framework/sound/CueSoundDriver.h"

#include "game/framework/sound/ResourceSoundCue.h"

namespace orvane {

CueSoundDriver& CueSoundDriver::Get() {
    if (!kernel::Sound::HasDriver(name)) kernel::Sound::RegisterDriver(std::make_unique<CueSoundDriver>());
    return dynamic_cast<CueSoundDriver&>(kernel::Sound::Driver(name));
}

void CueSoundDriver::Register(const Resource& resource) {
    Manager().SetSound(resource.Name(), dynamic_cast<const ResourceSoundCue&>(resource).Sheet());
}

} // namespace orvane
