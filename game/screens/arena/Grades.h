#pragma once

// The arena's grades, as its screens name and picture them.

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

#include <cstdint>

namespace orvane {

// The grades in their order, where `GRADE_PVP` has the server's codes.
enum class RankBadge {
    Rookie,
    BronzeC,
    BronzeB,
    BronzeA,
    SilverC,
    SilverB,
    SilverA,
    GoldC,
    GoldB,
    GoldA,
    PlatinumC,
    PlatinumB,
    PlatinumA,
    Legend
};

// An unknown code gives the rookie's.
RankBadge GetRankBadge(int grade);
// The other way round; the rookie's code for a value that is no badge.
int GradeOf(RankBadge badge);
// "BronzeC", or the digits of an unknown code.
std::string GetGradeNameString(int grade);

// An unknown grade has no picture.
void ShowGradeEmblem(const Part<Image>& image, int grade);
void ShowGradePlate(const Part<Image>& image, int grade);

// The grade points that are missing to the next grade of the master data; 0 for the last.
std::int64_t GetRequiredPointForNextRank(int grade, std::int64_t gradePoint);

// "12,345"
std::string WithSeparators(std::int64_t number);

} // namespace orvane
