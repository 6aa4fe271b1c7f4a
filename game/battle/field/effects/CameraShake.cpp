#include "game/battle/field/effects/CameraShake.h"

#include "engine/scene/Node.h"
#include "engine/scene/Pace.h"

namespace orvane {
namespace {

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

} // namespace orvane
