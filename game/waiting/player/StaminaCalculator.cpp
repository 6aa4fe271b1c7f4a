/*
 * Works out a growing value on demand from a base time and value, without a timer. Reading it can
 * move the base: at a value above the maximum, GetValue books the excess and starts again from
 * `now`.
 */
#include "game/waiting/player/StaminaCalculator.h"

namespace orvane {

void StaminaCalculator::SetBase(int time, int value) {
    baseTime = time;
    baseValue = value;
}

void StaminaCalculator::SetInfo(int maximum, int interval) {
    maxValue = maximum;
    intervalTime = interval;
}

int StaminaCalculator::GetValue(int now) {
    // The division drops unfinished intervals: from 10 at time 100 with an interval of 60, time
    // 250 gives 10 + 150 / 60 = 12.
    const int value = baseValue + (intervalTime > 0 ? (now - baseTime) / intervalTime : 0);
    if (value <= maxValue) return value;
    // With a maximum of 20, a value of 23 adds 3. Moving the base afterwards keeps the next call
    // from adding the same 3 again.
    surplusValue += value - maxValue;
    SetBase(now, maxValue);
    return maxValue;
}

int StaminaCalculator::GetNextTime(int now) {
    // The interval is tested before the remainder is taken, which avoids dividing by zero. 150
    // past the base with an interval of 60 gives 30.
    return GetValue(now) < maxValue && intervalTime > 0 ? (now - baseTime) % intervalTime : 0;
}

} // namespace orvane
