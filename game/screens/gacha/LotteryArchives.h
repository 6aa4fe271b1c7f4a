#pragma once

// The archives of the gacha's screens.
namespace orvane::LotteryArchives {

inline constexpr const char* top = "ab/ui/lottery/lottery.ab";
inline constexpr const char* dialogs = "ab/ui/lottery/dialogs.ab";
inline constexpr const char* result = "ab/ui/lotteryresult/lotteryresult.ab";
inline constexpr const char* sounds = "ab/sound/lottery_se.ab";

} // namespace orvane::LotteryArchives
