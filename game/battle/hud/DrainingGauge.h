#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

#include <optional>

namespace orvane {

// A bar that makes a loss felt: it shakes, and the piece that was lost stays for a second before it drains away.
// Its part has the images "Fill" and, behind that, "FillDamage": `<DrainingGauge/>`.
class DrainingGauge : public Component {
public:
    // 0 when there is no maximum.
    static float ShareOf(int value, int maximum);

    // Without any show.
    void Reset(float share);
    void Set(float share);

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Shake();
    void Drain(float secondsSinceDrop);

    Part<Image> value;
    Part<Image> damage;
    Vec2 restPosition;
    double dropTime = 0;
    float shakePower = 0;      // Its sign is the side of the next jolt.
    std::optional<float> lost; // The share that is draining away.
};

} // namespace orvane
