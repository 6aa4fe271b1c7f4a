/*
 * Translates between grade codes, badges and names through one table, and builds the sprite names
 * of emblems and plates from the table's names. A new grade therefore needs its row here before
 * its pictures can appear. The points to the next grade come from the master data instead.
 */
#include "game/screens/arena/Grades.h"

#include "engine/base/Ascii.h"
#include "engine/base/FindOrNull.h"
#include "game/data/master/MasterContainer.h"
#include "game/server/CommonConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using enum CommonConstant::GRADE_PVP;

struct Grade {
    int code;
    RankBadge badge;
    std::string_view name;
};

constexpr Grade grades[] = {
    {ROOKIE, RankBadge::Rookie, "Rookie"},
    {BRONZE_C, RankBadge::BronzeC, "BronzeC"},
    {BRONZE_B, RankBadge::BronzeB, "BronzeB"},
    {BRONZE_A, RankBadge::BronzeA, "BronzeA"},
    {SILVER_C, RankBadge::SilverC, "SilverC"},
    {SILVER_B, RankBadge::SilverB, "SilverB"},
    {SILVER_A, RankBadge::SilverA, "SilverA"},
    {GOLD_C, RankBadge::GoldC, "GoldC"},
    {GOLD_B, RankBadge::GoldB, "GoldB"},
    {GOLD_A, RankBadge::GoldA, "GoldA"},
    {PLATINUM_C, RankBadge::PlatinumC, "PlatinumC"},
    {PLATINUM_B, RankBadge::PlatinumB, "PlatinumB"},
    {PLATINUM_A, RankBadge::PlatinumA, "PlatinumA"},
    {LEGEND, RankBadge::Legend, "Legend"},
};

// Null for an unknown code.
const Grade* Find(int code) {
    return FindOrNull(grades, code, &Grade::code);
}

} // namespace

RankBadge GetRankBadge(int grade) {
    const Grade* known = Find(grade);
    return known ? known->badge : RankBadge::Rookie;
}

int GradeOf(RankBadge badge) {
    const Grade* grade = FindOrNull(grades, badge, &Grade::badge);
    return grade ? grade->code : ROOKIE;
}

std::string GetGradeNameString(int grade) {
    const Grade* known = Find(grade);
    return known ? std::string(known->name) : std::to_string(grade);
}

void ShowGradeEmblem(const Part<Image>& image, int grade) {
    // Without this check the digits of an unknown code would end up in a sprite name.
    if (!Find(grade)) return ShowSprite(image, SpritePtr());
    std::string name = GetGradeNameString(grade);
    // Emblem sprites start their grade in lower case, plates keep the capital:
    // "pvpmain_embicn_bronzeC" beside "pvpmain_txt_BronzeC".
    name.front() = ascii::ToLower(name.front());
    ShowSprite(image, "pvpmain_embicn_" + name);
}

void ShowGradePlate(const Part<Image>& image, int grade) {
    ShowSprite(image, Find(grade) ? Sprite::Named("pvpmain_txt_" + GetGradeNameString(grade)) : nullptr);
}

// Takes the entry after the grade's own, so the master list must be in ascending order. With 1200
// points and a next threshold of 1500 the result is 300. A grade missing from the list is measured
// against the first entry, and an empty list gives 0.
std::int64_t GetRequiredPointForNextRank(int grade, std::int64_t gradePoint) {
    if (grade == LEGEND) return 0;
    const auto masters = MasterContainer::GetGradePvpMasterList();
    const auto own = std::ranges::find(masters, grade, [](const auto& master) { return master->grade; });
    const auto next = own == masters.end() ? masters.begin() : own + 1;
    return next == masters.end() ? 0 : (*next)->grade_point - gradePoint;
}

std::string WithSeparators(std::int64_t number) {
    std::string text = std::to_string(number);
    // Works from the right: for "12345" the comma goes in at 2, and the next place, -1, ends the
    // loop. The bound of 1 for negatives keeps "-123" from becoming "-,123".
    for (auto place = std::ssize(text) - 3; place > (number < 0 ? 1 : 0); place -= 3) text.insert(place, ",");
    return text;
}

} // namespace orvane
