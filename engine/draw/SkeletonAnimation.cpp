/*
 * Adds up a pose from the two keys around a moment, weighted by the eased share, and from waves on
 * top. `Apply` adds to what it is given, so several tracks can share one pose, but the caller must
 * begin with the setup pose.
 */
#include "engine/draw/SkeletonAnimation.h"

#include <numbers>

namespace orvane {
namespace {

float Eased(SkeletonAnimation::Ease ease, float share) {
    using enum SkeletonAnimation::Ease;
    switch (ease) {
    case Smooth: return share * share * (3 - 2 * share);
    case In: return share * share;
    case Out: return share * (2 - share);
    // Holds the earlier key until the next one is reached.
    case Step: return 0;
    case Linear: break;
    }
    return share;
}

} // namespace

// Scale adds its distance from 1: half of 1.5 makes 1 into 1.25.
void BonePose::Add(const BonePose& other, float amount) {
    rotation += other.rotation * amount;
    offset += other.offset * amount;
    scale += (other.scale - Vec2{1, 1}) * amount;
}

void SkeletonAnimation::Apply(float time, std::span<BonePose> bones, std::span<int> shown) const {
    // A key exactly at `time` is already the last one, so the division below never meets a zero
    // span.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    const Key* last = next == keys.begin() ? nullptr : &next[-1];
    const float since = last ? last->time : 0;
    const float share = next == keys.end() ? 0 : Eased(next->ease, (time - since) / (next->time - since));
    for (std::size_t bone = 0; bone < bones.size(); ++bone) {
        if (last) bones[bone].Add(last->bones[bone], 1 - share);
        if (share > 0) bones[bone].Add(next->bones[bone], share);
    }
    if (last)
        for (const Swap& swap : last->swaps) shown[swap.slot] = swap.picture;

    const float passed = time / duration;
    for (const Wave& wave : waves) {
        bones[wave.bone].Add(wave.swing, std::sin(2 * std::numbers::pi_v<float> * (passed * wave.cycles - wave.lag)));
        bones[wave.bone].rotation += wave.spin * passed;
    }
}

} // namespace orvane
