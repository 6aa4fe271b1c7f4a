#pragma once

namespace orvane::BattleDefine {

// How long timed enhances last, in seconds.
inline constexpr float EnhanceDefaultTime = 15;
inline constexpr float StampEnhanceTime = 60;

// What an enemy's attack gives to the guardian gauge when it hits and when it misses, before the gear's factor.
inline constexpr int AddGuardianGaugeDamage = 400;
inline constexpr int AddGuardianGaugeAvoid = 300;

} // namespace orvane::BattleDefine
