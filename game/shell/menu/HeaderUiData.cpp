/*
 * Works out the stamina from the stored points and the time: points return on ticks counted from a
 * base time, so counts and countdowns are computed when asked for, without a timer.
 */
#include "game/shell/menu/HeaderUiData.h"

#include "engine/base/Numbers.h"
#include "game/server/AppTime.h"

#include <algorithm>

namespace orvane {

using std::chrono::seconds;

int HeaderUiData::StaminaNum() const {
    // Counts the ticks passed, not the time between: with base 0 and tick 300, going from 590 to
    // 610 regains one point.
    const std::int64_t regained = TicksAt(AppTime::GetNowTime()) - TicksAt(criterionTime);
    // Fewer than none when the server's clock was put back.
    return ClampToInt(
        std::min<std::int64_t>(MaxStaminaNum(), header.stamina.stamina + std::max<std::int64_t>(regained, 0)));
}

int HeaderUiData::CalcRecoveredStamina() const {
    return ClampToInt(TicksAt(criterionTime));
}

seconds HeaderUiData::GetNextStaminaRecoveryTimeSpan() const {
    const std::int64_t tick = header.stamina.stamina_tick;
    if (tick <= 0) return {};
    // Exactly on a tick this gives a whole tick, not 0.
    return seconds(tick - SecondsSinceBase(AppTime::GetNowTime()) % tick);
}

seconds HeaderUiData::GetFullRecoveryTimeSpan() const {
    const int missing = ClampToInt(std::int64_t(MaxStaminaNum()) - StaminaNum());
    const seconds tick(ClampToInt(header.stamina.stamina_tick));
    if (missing < 1 || tick <= seconds(0)) return {};
    // With tick 300, 3 points missing and 120 seconds to the next: 300 * 2 + 120 = 720.
    return tick * (missing - 1) + std::min(GetNextStaminaRecoveryTimeSpan(), tick);
}

std::int64_t HeaderUiData::SecondsSinceBase(std::int64_t time) const {
    const std::int64_t base = std::max<std::int64_t>(header.stamina.stamina_base_time, 0);
    return time > base ? time - base : 0;
}

std::int64_t HeaderUiData::TicksAt(std::int64_t time) const {
    return header.stamina.stamina_tick > 0 ? SecondsSinceBase(time) / header.stamina.stamina_tick : 0;
}

} // namespace orvane
