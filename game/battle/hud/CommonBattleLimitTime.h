#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/ui/view/DigitRow.h"

namespace orvane {

// The four digits on the clock at the top of a battle or a map: the invincible time in seconds and hundredths, or a
// co-op battle's minutes and seconds. The template "LimitTime" carries it.
class CommonBattleLimitTime : public Component {
public:
    // An invincible time, rounded up to the hundredth: red from ten seconds down, dark at 0, and at most 99.99.
    void SetLimitTime(float seconds);
    // What is left of a co-op battle.
    void SetMultiLimitTime(std::int64_t seconds);

    // Fills the ring round the digits; `share` is of the gear gauge's maximum.
    void SetGearGauge(float share);

    void OnCreate() override;

private:
    void Show(std::string_view prefix, std::string_view separatorSprite, int left, int right);

    Part<DigitRow> digits;
    Part<Image> gearGauge;
    std::string_view separator; // The name of its sprite.
};

} // namespace orvane
