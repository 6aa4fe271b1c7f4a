#include "game/battle/field/FieldShow.h"

#include "engine/scene/Part.h"
#include "game/battle/field/effects/CameraShake.h"
#include "game/media/sound/AppSound.h"

namespace orvane {

void FieldShow::PlaySe(std::string_view cue) {
    AppSound::PlaySe(cue, "QuestBattle");
}

void FieldShow::Jolt(float strength) const {
    Part<Node>(field, "Camera")->GetOrAdd<CameraShake>().Jolt(strength);
}

} // namespace orvane
