#pragma once

namespace orvane {

// A value that grows by one in every interval, up to a maximum. All times are in one unit, such as seconds.
class StaminaCalculator {
public:
    void SetBase(int time, int value);
    void SetInfo(int maximum, int interval);
    void SetSurplusValue(int value) { surplusValue = value; }
    // What grew beyond the maximum.
    int SurplusValue() const { return surplusValue; }

    // Beyond the maximum it books the surplus and counts from `now` on. Without an interval nothing grows.
    int GetValue(int now);
    // The time that has passed of the current interval; 0 at the maximum.
    int GetNextTime(int now);

private:
    int baseTime = 0;
    int baseValue = 0;
    int maxValue = 0;
    int surplusValue = 0;
    int intervalTime = 0;
};

} // namespace orvane
