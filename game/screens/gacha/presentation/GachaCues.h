/*
 * Names the cue sheet and the cues that the presentation's states pass to PlaySe, which plays each
 * of them from that one sheet. They are views of string literals, so play lists and delayed
 * actions can hold them without copying the text or minding its lifetime.
 */
#pragma once

#include <string_view>

// The sounds of the presentation.
namespace orvane::GachaCues {

// Serves both as the asset name by which the sound state finds the sheet and as the name under
// which it is registered and played, so those uses must keep to this one constant.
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

} // namespace orvane::GachaCues
