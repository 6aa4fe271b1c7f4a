#include "game/screens/arena/Grades.h"

#include "game/data/master/MasterContainer.h"
#include "game/server/CommonConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using enum CommonConstant::GRADE_PVP;

struct Grade {
    int code;
    std::string_view name;
};

// By `RankBadge`.
constexpr Grade grades[] = {{ROOKIE, "Rookie"},        {BRONZE_C, "BronzeC"},     {BRONZE_B, "BronzeB"},
                            {BRONZE_A, "BronzeA"},     {SILVER_C, "SilverC"},     {SILVER_B, "SilverB"},
                            {SILVER_A, "SilverA"},     {GOLD_C, "GoldC"},         {GOLD_B, "GoldB"},
                            {GOLD_A, "GoldA"},         {PLATINUM_C, "PlatinumC"}, {PLATINUM_B, "PlatinumB"},
                            {PLATINUM_A, "PlatinumA"}, {LEGEND, "Legend"}};

bool IsKnown(int grade) {
    return std::ranges::count(grades, grade, &Grade::code) > 0;
}

} // namespace

RankBadge GetRankBadge(int grade) {
    return IsKnown(grade) ? RankBadge(std::ranges::find(grades, grade, &Grade::code) - grades) : RankBadge::Rookie;
}

int GradeOf(RankBadge badge) {
    const auto index = static_cast<std::size_t>(badge);
    return grades[index < std::size(grades) ? index : 0].code;
}

std::string GetGradeNameString(int grade) {
    return IsKnown(grade) ? std::string(grades[std::to_underlying(GetRankBadge(grade))].name) : std::to_string(grade);
}

void ShowGradeEmblem(const Part<Image>& image, int grade) {
    if (!IsKnown(grade)) return ShowSprite(image, SpritePtr());
    std::string name = GetGradeNameString(grade);
    name.front() = static_cast<char>(std::tolower(name.front()));
    ShowSprite(image, "pvpmain_embicn_" + name);
}

void ShowGradePlate(const Part<Image>& image, int grade) {
    ShowSprite(image, IsKnown(grade) ? Sprite::Named("pvpmain_txt_" + GetGradeNameString(grade)) : nullptr);
}

std::int64_t GetRequiredPointForNextRank(int grade, std::int64_t gradePoint) {
    if (grade == LEGEND) return 0;
    const auto masters = MasterContainer::GetGradePvpMasterList();
    const auto own = std::ranges::find(masters, grade, [](const auto& master) { return master->grade; });
    const auto next = own == masters.end() ? masters.begin() : own + 1;
    return next == masters.end() ? 0 : (*next)->grade_point - gradePoint;
}

std::string WithSeparators(std::int64_t number) {
    std::string text = std::to_string(number);
    for (auto place = std::ssize(text) - 3; place > (number < 0 ? 1 : 0); place -= 3) text.insert(place, ",");
    return text;
}

} // namespace orvane
