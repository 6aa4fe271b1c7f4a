/*
 * Joins the server's record of a box with its master row and growths, and derives from them the
 * texts on the screen: how near the next rarity is, how long until the box opens, and how many
 * yells it has received. The constructor looks everything up once; the other methods only read.
 */
#include "game/screens/coop/yell/YellTreasure.h"

#include "game/data/master/MasterContainer.h"

#include <cmath>

namespace orvane {
namespace {

constexpr int mostYellsShown = 1000;
// In seconds, like the times they are compared with.
constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

} // namespace

// `record` is declared before `master` and so is filled first; the lookup must read `record`,
// since the parameter has been moved from by then.
YellTreasure::YellTreasure(api::MultiYellTreasure treasure)
    : record(std::move(treasure)),
      master(MasterContainer::GetYellTreasureMaster(record.user_yell_treasure.yell_treasure_id)) {
    if (master) growths = MasterContainer::GetYellTreasureGrowthMasterGroupList(master->yell_treasure_growth_group);
}

YellTreasure::Growth YellTreasure::PresentGrowth() const {
    for (const Growth& growth : growths)
        if (growth->yell_treasure_rarity == record.after_yell_treasure_rarity) return growth;
    return nullptr;
}

Labels YellTreasure::GrowthText() const {
    const int power = record.user_yell_treasure.growth_power;
    if (power == 0) return Labels::KEY_YELL_TREASURE_BOX_STATUS_01;

    // The lowest rarity above the present one, found without relying on the order of the list.
    // None is left at the highest rarity.
    Growth next;
    for (const Growth& growth : growths)
        if (growth->yell_treasure_rarity > record.after_yell_treasure_rarity &&
            (!next || growth->yell_treasure_rarity < next->yell_treasure_rarity))
            next = growth;
    if (!next) return Labels::KEY_YELL_TREASURE_BOX_STATUS_05;

    // Progress counts from the present rarity's threshold, or from 0 without one. With thresholds
    // 100 and 300, a power of 200 gives 50 percent, hence STATUS_03. Rounding comes before the
    // comparison, so 49.6 counts as 50 too.
    const double reached = PresentGrowth() ? PresentGrowth()->required_growth_power : 0;
    const double percent = std::nearbyint((power - reached) * 100 / (next->required_growth_power - reached));
    return percent < 10   ? Labels::KEY_YELL_TREASURE_BOX_STATUS_01
           : percent < 50 ? Labels::KEY_YELL_TREASURE_BOX_STATUS_02
           : percent < 85 ? Labels::KEY_YELL_TREASURE_BOX_STATUS_03
                          : Labels::KEY_YELL_TREASURE_BOX_STATUS_04;
}

Markup YellTreasure::OpenTimeText(std::int64_t now) const {
    const Markup pattern("開封まで残り<color=#fff100>{0}</color>{1}");
    const std::int64_t openTime = record.user_yell_treasure.open_time;
    if (openTime <= now) return Format(pattern, "--:--:--", "");
    // A negative `now` counts as 0, so the time left never exceeds `openTime`.
    const std::int64_t left = openTime - std::max<std::int64_t>(now, 0);
    // Whole days, rounded down: 180000 seconds show as 2. Below one day the clock takes over, from
    // 23:59:59.
    if (left >= day) return Format(pattern, left / day, "日");
    return Format(pattern, fmt::format("{:02}:{:02}:{:02}", left / hour, left % hour / minute, left % minute), "");
}

std::string YellTreasure::TotalYellsText() const {
    const int total = record.user_yell_treasure.total_receive_yell_number;
    // Exactly 1000 is still shown as a plain number. The text repeats the limit, so change both
    // together.
    return total > mostYellsShown ? "1000人以上" : fmt::format("{}人", total);
}

} // namespace orvane
