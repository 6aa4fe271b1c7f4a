#pragma once

#include <string_view>

// The films of the presentation, by their names in the movie archives.
namespace orvane::GachaMovies {

// While the scene loads.
inline constexpr std::string_view LoadingNormalIn = "loading_blue_in";
inline constexpr std::string_view LoadingNormalLoop = "loading_blue_loop";
inline constexpr std::string_view LoadingGoldIn = "loading_gold_in";
inline constexpr std::string_view LoadingGoldLoop = "loading_gold_loop";

// Up to the player's tap.
inline constexpr std::string_view Opening = "step_01";
inline constexpr std::string_view TapWait = "step_01_LP";

// The way to the gates, the three gates, the last one's strain, and the ending.
inline constexpr std::string_view Common = "step_02";
inline constexpr std::string_view Step1Blue = "step_03_blue";
inline constexpr std::string_view Step2Blue = "step_04_blue";
inline constexpr std::string_view Step2Silver = "step_04_silver";
inline constexpr std::string_view Step3Blue = "step_05_blue";
inline constexpr std::string_view Step3Silver = "step_05_silver";
inline constexpr std::string_view Step3Gold = "step_05_gold";
inline constexpr std::string_view AoriBlue = "step_06_aori_blue";
inline constexpr std::string_view AoriSilver = "step_06_aori_silver";
inline constexpr std::string_view AoriGold = "step_06_aori_gold";
inline constexpr std::string_view OpenBlue = "step_07_hiraki_blue";
inline constexpr std::string_view OpenSilver = "step_07_hiraki_silver";
inline constexpr std::string_view OpenGold = "step_07_hiraki_gold";
inline constexpr std::string_view Reverse = "step_07_maki_blue";

// Over the way to the gates.
inline constexpr std::string_view CutInHikari = "cutin_hikari_half_alpha";
inline constexpr std::string_view Gekiatu = "gekiatu_half_alpha";

// Behind and before a character, and its stars.
inline constexpr std::string_view ResultBgStar3IN = "step_08_star03_BG_IN";
inline constexpr std::string_view ResultBgStar3LOOP = "step_08_star03_BG_LOOP";
inline constexpr std::string_view ResultEfStar3 = "step_08_star03_EF";
inline constexpr std::string_view ResultBgStar4IN = "step_08_star04_BG_IN";
inline constexpr std::string_view ResultBgStar4LOOP = "step_08_star04_BG_LOOP";
inline constexpr std::string_view ResultEfStar4 = "step_08_star04_EF";
inline constexpr std::string_view ResultBgStar5IN = "step_08_star05_BG_IN";
inline constexpr std::string_view ResultBgStar5LOOP = "step_08_star05_BG_LOOP";
inline constexpr std::string_view ResultEfStar5 = "step_08_star05_EF";
inline constexpr std::string_view StarIN = "hosi_IN";
inline constexpr std::string_view StarLOOP = "hosi_LOOP";

} // namespace orvane::GachaMovies
