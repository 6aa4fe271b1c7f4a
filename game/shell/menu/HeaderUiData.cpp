#include "game/shell/menu/HeaderUiData.h"

#include "game/data/app/AppTime.h"

#include <algorithm>

namespace orvane {

using std::chrono::seconds;

int HeaderUiData::StaminaNum() const {
    const std::int64_t regained = TicksAt(AppTime::GetNowTime()) - TicksAt(criterionTime);
    return static_cast<int>(std::min<std::int64_t>(MaxStaminaNum(), header.stamina.stamina + regained));
}

int HeaderUiData::CalcRecoveredStamina() const {
    return static_cast<int>(TicksAt(criterionTime));
}

seconds HeaderUiData::GetNextStaminaRecoveryTimeSpan() const {
    const std::int64_t tick = header.stamina.stamina_tick;
    if (tick <= 0) return {};
    const std::int64_t sinceBase = std::max<std::int64_t>(AppTime::GetNowTime() - header.stamina.stamina_base_time, 0);
    return seconds(tick - sinceBase % tick);
}

seconds HeaderUiData::GetFullRecoveryTimeSpan() const {
    const int missing = MaxStaminaNum() - StaminaNum();
    if (missing < 1 || header.stamina.stamina_tick <= 0) return {};
    return seconds(header.stamina.stamina_tick) * (missing - 1) + GetNextStaminaRecoveryTimeSpan();
}

std::int64_t HeaderUiData::TicksAt(std::int64_t time) const {
    const api::Stamina& stamina = header.stamina;
    if (stamina.stamina_tick <= 0 || time < stamina.stamina_base_time) return 0;
    return (time - stamina.stamina_base_time) / stamina.stamina_tick;
}

} // namespace orvane
