/*
 * Holds the battle's bars, hit point digits and item rings. StatusGauge hands each change of hit
 * points to a DrainingGauge as a share and to an HpNum as a number, and EnemyHPBar adds a place
 * and a level to that. The Init calls set a state without a shake and give the digits their width,
 * so they belong before the Set calls.
 */
#include "game/battle/hud/Gauges.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/scene/ElementType.h"
#include "game/framework/tween/NamedTweens.h"

#include <fmt/format.h>

namespace orvane {
namespace {

const auto drainingGaugeElement = ElementType::Behaviour<DrainingGauge>("DrainingGauge");
const auto hpNumElement = ElementType::Part<HpNum>("HpNum");
const auto statusGaugeElement = ElementType::Behaviour<StatusGauge>("StatusGauge");
const auto enemyHPBarElement = ElementType::Behaviour<EnemyHPBar>("EnemyHPBar");
const auto commonBattleBuffItemElement = ElementType::Behaviour<CommonBattleBuffItem>("CommonBattleBuffItem");

constexpr float shakeSeconds = 0.2f;
constexpr float shakeRange = 12;
constexpr float shakeDecay = 0.7f; // From frame to frame.
// Both the shake and the wait count from the loss: the shake ends after 0.2 seconds, the drain
// begins after 1 and ends after 1.2.
constexpr float waitSeconds = 1;
constexpr float drainSeconds = 0.2f;

constexpr Vec2 barFromFeet{0, -42};

} // namespace

float DrainingGauge::ShareOf(int value, int maximum) {
    return maximum > 0 ? static_cast<float>(value) / static_cast<float>(maximum) : 0;
}

void DrainingGauge::OnCreate() {
    value = Part<Image>(GetNode(), "Fill");
    damage = Part<Image>(GetNode(), "FillDamage");
    // Each jolt is an offset from this place, so jolts do not add up and the bar comes back
    // exactly.
    restPosition = GetNode().Position();
    SetUpdating(false);
}

void DrainingGauge::Reset(float share) {
    value->SetFillAmount(share);
    damage->SetFillAmount(share);
}

void DrainingGauge::Set(float share) {
    const float previous = value->FillAmount();
    // The old share is compared with what the image reports after the change, not with the
    // argument.
    value->SetFillAmount(share);
    if (value->FillAmount() > previous) damage->SetFillAmount(share);
    if (value->FillAmount() >= previous) return;

    dropTime = Clock::Time();
    lost.reset();
    shakePower = -shakeRange;
    Shake();
    SetUpdating(true);
}

void DrainingGauge::OnUpdate() {
    // When no time has passed since the loss, Set has already given the jolt, so there is no
    // second one.
    const float seconds = static_cast<float>(Clock::Time() - dropTime);
    if (seconds >= shakeSeconds)
        GetNode().SetPosition(restPosition);
    else if (seconds > 0)
        Shake();
    if (seconds >= waitSeconds) Drain(seconds);
}

void DrainingGauge::Shake() {
    // The first jolt goes 8.4 to 12 to the left, and at most 2.4 up or down.
    const Vec2 jolt{shakePower * Random::Range(shakeDecay, 1.f), shakeRange * Random::Range(-0.2f, 0.2f)};
    GetNode().SetPosition(restPosition + jolt);
    shakePower *= -shakeDecay;
}

// The curve runs over the seconds that are left, not over their share: half of the piece goes at once.
void DrainingGauge::Drain(float secondsSinceDrop) {
    if (!lost) lost = damage->FillAmount() - value->FillAmount();
    const float left = std::max(waitSeconds + drainSeconds - secondsSinceDrop, 0.f);
    // At 1 second 0.2 is left, and (0.2 - 1) cubed + 1 = 0.488 of the piece still shows; at 1.2
    // seconds the factor is 0 and both bars meet.
    damage->SetFillAmount(value->FillAmount() + *lost * (std::pow(left - 1, 3.f) + 1));
    if (left == 0) SetUpdating(false);
}

void HpNum::Read(const Attributes& attributes) {
    DigitRow::Read(attributes);
    showsMaximum = attributes.Bool("viewMax");
    SetPrefix("battle_HPnum_");
    SetSign('/', "battle_HPnum_slash");
}

void HpNum::Initialize(int value, int maximum) {
    // The length of this text sets the places for every later SetNum.
    maximumText = maximum > 0 ? std::to_string(maximum) : "";
    SetNum(value);
}

void HpNum::SetNum(int value) {
    const std::size_t places = maximumText.size();
    // Pads with spaces on the left: 45 of 1200 becomes two spaces and 45. Values below 0 show as
    // 0.
    std::string digits = fmt::format("{:>{}}", std::max(value, 0), places);
    // The padded text is never shorter than the places, so the subtraction cannot wrap. A longer
    // value loses its leading digits, and without a maximum no digit remains.
    digits.erase(0, digits.size() - places);
    SetText(showsMaximum ? digits + "/" + maximumText : digits);
}

void StatusGauge::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void StatusGauge::InitHp(int hp, int maximum) {
    parts.hp->Reset(DrainingGauge::ShareOf(hp, maximum));
    parts.number->Initialize(hp, maximum);
}

void StatusGauge::SetHp(int hp, int maximum) {
    parts.hp->Set(DrainingGauge::ShareOf(hp, maximum));
    // Only the bar uses the new maximum; the digits keep the one from InitHp.
    parts.number->SetNum(hp);
}

void StatusGauge::InitShield(float share) {
    // A template without a shield makes both shield calls do nothing.
    if (parts.shield) parts.shield->Reset(share);
}

void StatusGauge::SetShield(float share) {
    if (parts.shield) parts.shield->Set(share);
}

void EnemyHPBar::StartHp(Vec2 feet) {
    GetNode().SetLocalPosition(feet + barFromFeet);
    PlayNamed(GetNode(), "Start");
}

void EnemyHPBar::SetLevel(int level) {
    Part<HpNum>(GetNode(), "lv")->Initialize(level, level);
}

void CommonBattleBuffItem::OnCreate() {
    gauge = Part<Image>(GetNode(), "BuffGauge");
    SetItem(0);
}

void CommonBattleBuffItem::SetItem(int count) {
    itemCount = count;
    gauge->SetFillAmount(static_cast<float>(count) / lampCount);
}

void CommonBattleBuffItem::LightLamp(int index, bool blinks) {
    // Holds any index within the five lamps, so that the names built below stay between 1 and 5.
    const int number = std::clamp(index + 1, 1, lampCount);
    const Part<Node> lamp(GetNode(), fmt::format("buffAct{}", number));
    lamp.SetActive(true);
    PlayNamed(*lamp, "");
    if (!blinks) return;

    Part<Node>(GetNode(), fmt::format("buffBlink{}", number)).SetActive(true);
    PlayNamed(GetNode(), "Blink"); // All that are lit begin anew together.
}

} // namespace orvane
