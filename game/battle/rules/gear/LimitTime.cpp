/*
 * Keeps two independent clocks: Update counts the invincible seconds down and reports their end,
 * while the co-op deadline is only compared with the current time.
 */
#include "game/battle/rules/gear/LimitTime.h"

#include "game/battle/rules/BattleContainer.h"
#include "game/server/AppTime.h"

#include <cmath>

namespace orvane {
namespace {

constexpr double bulletTimeSlowdown = 60;

} // namespace

float LimitTime::ToSeconds(int milliseconds) {
    // 1234 milliseconds become 123.4, then 124, then 1.24 seconds.
    return std::ceil(static_cast<float>(std::max(milliseconds, 0)) / 10) / 100;
}

void LimitTime::Update(float delta) {
    if (isPause || !IsInvincible()) return;
    remainTime = std::max(remainTime - (battle.gear.GetBulletTime() ? delta / bulletTimeSlowdown : delta), 0.0);
    // Update returns early once the time is over, so the end is reported once per countdown.
    if (IsInvincible()) return;

    battle.view.InvincibleTimeEnded.Fire();
    if (const UnitBase* speaker = battle.units.GetRandomUnit(BattleSide::Player))
        battle.view.Spoke.Fire(*speaker, VoiceSituation::InvincibleEnd);
}

double LimitTime::MultiTimeLeft() const {
    return static_cast<double>(deadline) - AppTime::GetPreciseTime();
}

std::int64_t LimitTime::MultiLimitTime() const {
    return static_cast<std::int64_t>(std::ceil(std::max(MultiTimeLeft(), 0.0)));
}

} // namespace orvane
