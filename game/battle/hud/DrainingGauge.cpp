/*
 * Shows a share as a bar with a second bar behind it that lags after a loss. Set lowers the front
 * bar at once, gives the first jolt and switches the updates on; OnUpdate then shakes, waits and
 * drains by the time since the loss, and Drain switches the updates off at the end.
 */
#include "game/battle/hud/DrainingGauge.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"

namespace orvane {

namespace {

const auto drainingGaugeElement = ElementType::Behaviour<DrainingGauge>("DrainingGauge");

constexpr float shakeSeconds = 0.2f;
constexpr float shakeRange = 12;
constexpr float shakeDecay = 0.7f; // From frame to frame.
constexpr float waitSeconds = 1;
constexpr float drainSeconds = 0.2f;

} // namespace

float DrainingGauge::ShareOf(int value, int maximum) {
    return maximum > 0 ? static_cast<float>(value) / static_cast<float>(maximum) : 0;
}

void DrainingGauge::OnCreate() {
    value = Part<Image>(GetNode(), "Fill");
    damage = Part<Image>(GetNode(), "FillDamage");
    restPosition = GetNode().Position();
    SetUpdating(false);
}

void DrainingGauge::Reset(float share) {
    value->SetFillAmount(share);
    damage->SetFillAmount(share);
}

void DrainingGauge::Set(float share) {
    const float previous = value->FillAmount();
    value->SetFillAmount(share);
    // A gain moves both bars together, and an unchanged share starts no shake.
    if (value->FillAmount() > previous) damage->SetFillAmount(share);
    if (value->FillAmount() >= previous) return;

    dropTime = Clock::Time();
    // Drain measures the piece anew after each loss. If 0.8 falls to 0.6 and then to 0.5 within
    // the second, the back bar still stands at 0.8, and 0.3 drains as one piece.
    lost.reset();
    shakePower = -shakeRange;
    Shake();
    SetUpdating(true);
}

void DrainingGauge::OnUpdate() {
    const float seconds = static_cast<float>(Clock::Time() - dropTime);
    if (seconds >= shakeSeconds)
        GetNode().SetPosition(restPosition);
    else if (seconds > 0)
        Shake();
    if (seconds >= waitSeconds) Drain(seconds);
}

void DrainingGauge::Shake() {
    const Vec2 jolt{shakePower * Random::Range(shakeDecay, 1.f), shakeRange * Random::Range(-0.2f, 0.2f)};
    GetNode().SetPosition(restPosition + jolt);
    // The side changes and the force fades with each jolt: -12, 8.4, -5.88.
    shakePower *= -shakeDecay;
}

// The curve runs over the seconds that are left, not over their share: half of the piece goes at once.
void DrainingGauge::Drain(float secondsSinceDrop) {
    if (!lost) lost = damage->FillAmount() - value->FillAmount();
    const float left = std::max(waitSeconds + drainSeconds - secondsSinceDrop, 0.f);
    damage->SetFillAmount(value->FillAmount() + *lost * (std::pow(left - 1, 3.f) + 1));
    if (left == 0) SetUpdating(false);
}

} // namespace orvane
