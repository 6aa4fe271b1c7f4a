#include "game/battle/field/FieldShow.h"

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"
#include "engine/scene/Pace.h"
#include "engine/scene/Part.h"
#include "game/media/sound/AppSound.h"

namespace orvane {
namespace {

// Jolts the camera on its node when a heavy blow lands. The HUD does not look through that camera, and stays.
class CameraShake : public Component {
public:
    // In units. A weaker jolt does not cut a stronger one short.
    void Jolt(float strength);

    void OnUpdate() override;

private:
    float power = 0;
    int beat = 0;
};

// The backgrounds reach this far beyond the screen's upper and lower edge.
constexpr float strongestJolt = 14;
constexpr float keptEachFrame = 0.62f;
constexpr Vec2 directions[] = {{1, 0.6f}, {-1, -0.4f}, {0.7f, -0.8f}, {-0.8f, 0.7f}};

} // namespace

void CameraShake::Jolt(float strength) {
    power = std::max(power, std::min(strength, strongestJolt));
    SetUpdating(true);
}

void CameraShake::OnUpdate() {
    if (Pace::Of(GetNode()) == 0) return;
    if (power < 1) power = 0;
    GetNode().SetPosition(directions[beat++ % std::size(directions)] * power);
    SetUpdating(power > 0);
    power *= keptEachFrame;
}

void FieldShow::PlaySe(std::string_view cue) {
    AppSound::PlaySe(cue, "QuestBattle");
}

void FieldShow::Jolt(float strength) const {
    Part<Node>(field, "Camera")->GetOrAdd<CameraShake>().Jolt(strength);
}

} // namespace orvane
