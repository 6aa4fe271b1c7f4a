#pragma once

// What the presentation is made of: its films, its sounds, and the timings that bring them together.

#include <string_view>

namespace orvane {

// The films of the presentation, by their names in the movie archives.
namespace GachaMovies {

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

} // namespace GachaMovies

// The sounds of the presentation.
namespace GachaCues {

inline constexpr std::string_view SE_CUESHEET = "lottery_se_cue_sheet";

inline constexpr std::string_view JN_GA_0001_s = "JN_GA_0001_s";
inline constexpr std::string_view JN_GA_0002_m = "JN_GA_0002_m";
inline constexpr std::string_view JN_GA_0003_l = "JN_GA_0003_l";
inline constexpr std::string_view SE_GA_0005_star_single = "SE_GA_0005_star_single";
inline constexpr std::string_view SE_GA_1001_opening = "SE_GA_1001_opening";
inline constexpr std::string_view SE_GA_1002_opening_next = "SE_GA_1002_opening_next";
inline constexpr std::string_view SE_GA_1003_tap_team = "SE_GA_1003_tap_team";
inline constexpr std::string_view SE_GA_1004_arrival_gate = "SE_GA_1004_arrival_gate";
inline constexpr std::string_view SE_GA_1005_ignition_nomal = "SE_GA_1005_ignition_nomal";
inline constexpr std::string_view SE_GA_1006_ignition_silver = "SE_GA_1006_ignition_silver";
inline constexpr std::string_view SE_GA_1007_ignition_gold = "SE_GA_1007_ignition_gold";
inline constexpr std::string_view SE_GA_1008_gate_open = "SE_GA_1008_gate_open";
inline constexpr std::string_view SE_GA_1010_cutin_nomal = "SE_GA_1010_cutin_nomal";
inline constexpr std::string_view SE_GA_1011_cutin_gekiatu = "SE_GA_1011_cutin_gekiatu";
inline constexpr std::string_view SE_GA_1012_reverse = "SE_GA_1012_reverse";
inline constexpr std::string_view SE_GA_1013_emergence_s = "SE_GA_1013_emergence_s";
inline constexpr std::string_view SE_GA_1014_emergence_m = "SE_GA_1014_emergence_m";
inline constexpr std::string_view SE_GA_1015_emergence_l = "SE_GA_1015_emergence_l";

} // namespace GachaCues

// The presentation's timings, in seconds, and the reach of its shakes, in units. They follow the movies and the cues.
namespace GachaConfig {

inline constexpr float LoadingAfterWait = 4.0f; // From all being ready to the end of the loading movie.

// From the player's tap.
inline constexpr float CharaCutinDelay = 1.833f;
inline constexpr float GekiatuCutinDelay = 1.0f;
inline constexpr float ArrivalGateSEDelay = 4.0f;

inline constexpr float ReverseAfterGateOpenDelay = 7.16f; // From the start of the reversal.

// From the moment a character is shown.
inline constexpr float ResultJingleDelay = 1.3f;
inline constexpr float ResultStarOffset = 1.3f;
inline constexpr float ResultStarInterval = 0.166f;

inline constexpr float ResultViveRange3 = 5;
inline constexpr float ResultViveRange4 = 7;
inline constexpr float ResultViveRange5 = 12;

} // namespace GachaConfig

// How a character of some rarity appears.
struct RarityShow {
    static constexpr RarityShow Of(int rarity) {
        using namespace GachaConfig;
        using namespace GachaCues;
        using namespace GachaMovies;
        if (rarity < 4)
            return {ResultBgStar3IN,        ResultBgStar3LOOP, ResultEfStar3,
                    SE_GA_1013_emergence_s, JN_GA_0001_s,      ResultViveRange3};
        if (rarity == 4)
            return {ResultBgStar4IN,        ResultBgStar4LOOP, ResultEfStar4,
                    SE_GA_1014_emergence_m, JN_GA_0002_m,      ResultViveRange4};
        return {ResultBgStar5IN, ResultBgStar5LOOP, ResultEfStar5, SE_GA_1015_emergence_l,
                JN_GA_0003_l,    ResultViveRange5,  1.4f,          true};
    }

    std::string_view background;
    std::string_view backgroundLoop;
    std::string_view effect;
    std::string_view emergence;
    std::string_view jingle;
    float shake;
    float zoom = 1.2f;
    bool vibrates = false;
};

} // namespace orvane
