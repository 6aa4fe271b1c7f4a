/*
 * Counts down to a blow and works out for each frame how white the figure is. In the last 0.3
 * seconds Advance also has Swell keep a growing, fading copy of the figure in step with its
 * animation, and End removes that copy.
 */
#include "game/battle/field/units/AttackFlash.h"

#include "engine/draw/Skeleton.h"

namespace orvane {
namespace {

constexpr float blinkLevels[] = {0, 0.5f, 1, 0.5f};
constexpr float whitest = 0.55f; // The enemy stays recognisable.
constexpr float swellTime = 0.3f;
constexpr float swellGrowth = 0.3f;

} // namespace

void AttackFlash::Begin(float seconds) {
    End();
    left = seconds;
}

void AttackFlash::End() {
    left = 0;
    blink = 0;
    if (ghost) ghost->GetNode().Destroy();
}

float AttackFlash::Advance(float seconds, const Skeleton& figure) {
    if (!IsOn() || seconds <= 0) return 0;
    if ((left -= seconds) <= 0) return End(), 0;
    if (left < swellTime) Swell(figure);
    return whitest * blinkLevels[blink++ % std::size(blinkLevels)];
}

void AttackFlash::Swell(const Skeleton& figure) {
    const Node& model = figure.GetNode();
    if (!ghost) {
        ghost = model.Copy().Get<Skeleton>();
        if (!ghost) return;
        ghost->SetSkin(figure.SkinName());
        ghost->SetDarkTint({});
        ghost->SetSpeed(0);
        ghost->SetMixTime(0);
        ghost->GetNode().SetZ(model.Z() - 10);
    }
    ghost->SetAnimationName(figure.AnimationName());
    ghost->SetTrackTime(figure.TrackTime());
    ghost->SetAlpha(whitest * left / swellTime);

    // With 0.15 seconds left, the growth is 0.15 and the alpha 0.275.
    const float growth = (1 - left / swellTime) * swellGrowth;
    const Skeleton::Bone* middle = figure.FindBone("target");
    const Vec2 centre = middle ? middle->transform.origin * model.Scale() : Vec2{};
    ghost->GetNode().SetScale(model.Scale() * (1 + growth));
    // Scaling pushes the bone away from the pivot by centre times growth; taking that off again
    // keeps it in place.
    ghost->GetNode().SetLocalPosition(model.LocalPosition() - centre * growth);
}

} // namespace orvane
