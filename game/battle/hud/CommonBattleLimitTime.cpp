#include "game/battle/hud/CommonBattleLimitTime.h"

#include "engine/scene/ElementType.h"

#include <fmt/format.h>

namespace orvane {

namespace {

const auto commonBattleLimitTimeElement = ElementType::Behaviour<CommonBattleLimitTime>("CommonBattleLimitTime");

constexpr float redSeconds = 10;
// The ring is open at the top: the shares of a full turn before its arc, and of the arc.
constexpr float ringStart = 0.155f;
constexpr float ringArc = 0.69f;

} // namespace

void CommonBattleLimitTime::OnCreate() {
    digits = Part<DigitRow>(GetNode(), "Digits");
    gearGauge = Part<Image>(GetNode(), "geargauge");
    SetLimitTime(0);
    SetGearGauge(0);
}

void CommonBattleLimitTime::SetLimitTime(float seconds) {
    // Without the thousandth, a float that lies a hair above its hundredth would show the next one.
    const int hundredths = static_cast<int>(std::clamp(std::ceil(seconds * 100 - 0.001f), 0.f, 9999.f));
    if (seconds <= 0)
        Show("inv_numl_off_", "inv_numdot_off", 0, 0);
    else if (seconds <= redSeconds)
        Show("inv_numl_red_", "inv_numdot_red", hundredths / 100, hundredths % 100);
    else
        Show("inv_numl_on_", "inv_numdot_on", hundredths / 100, hundredths % 100);
}

void CommonBattleLimitTime::SetMultiLimitTime(std::int64_t secondsLeft) {
    const int seconds = static_cast<int>(std::min<std::int64_t>(secondsLeft, 100 * 60 - 1));
    if (seconds > 0)
        Show("multi_numl_on_", "multi_numl_on_colon", seconds / 60, seconds % 60);
    else
        Show("inv_numl_off_", "multi_numl_off_colon", 0, 0);
}

void CommonBattleLimitTime::SetGearGauge(float share) {
    gearGauge->SetFillAmount(ringStart + std::clamp(share, 0.f, 1.f) * ringArc);
}

void CommonBattleLimitTime::Show(std::string_view prefix, std::string_view separatorSprite, int left, int right) {
    digits->SetPrefix(prefix);
    if (separator != separatorSprite) digits->SetSign('.', separator = separatorSprite);
    digits->SetText(fmt::format("{:02}.{:02}", left, right));
}

} // namespace orvane
