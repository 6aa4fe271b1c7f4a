/*
 * Turns a PvP grade number into the Japanese name shown for it, by a fixed switch.
 */
#include "game/waiting/player/TextConstant.h"

#include "game/server/CommonConstant.h"

namespace orvane {

std::string TextConstant::GetGradeName(int pvpGrade) {
    using enum CommonConstant::GRADE_PVP;
    // The switch is over a plain int and has a default, so the compiler does not point out a grade
    // without a case; a new grade has to be added by hand.
    switch (pvpGrade) {
    case ROOKIE: return "ルーキ";
    case BRONZE_C: return "ブロンズC";
    case BRONZE_B: return "ブロンズB";
    case BRONZE_A: return "ブロンズA";
    case SILVER_C: return "シルバーC";
    case SILVER_B: return "シルバーB";
    case SILVER_A: return "シルバーA";
    case GOLD_C: return "ゴールドC";
    case GOLD_B: return "ゴールドB";
    case GOLD_A: return "ゴールドA";
    case PLATINUM_C: return "プラチナC";
    case PLATINUM_B: return "プラチナB";
    case PLATINUM_A: return "プラチナA";
    case LEGEND: return "レジェンド";
    // A number that matches no grade gives an empty string, not an error.
    default: return {};
    }
}

} // namespace orvane
