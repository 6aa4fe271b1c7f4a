/*
 * Keeps a player's weekly treasure box: yells add to its power, the power decides its rarity, and
 * once its week is over the gifts for that rarity go into the present box. `Of` is the way in for
 * the caller, since it opens a due box and starts a new one before handing it out, and `Receive`
 * and `Report` then work on the current week. The rewards of an opening wait in the new box until
 * `Report` has told them.
 */
#include "sample/server/coop/YellBox.h"

#include "engine/data/Record.h"
#include "sample/server/Amount.h"
#include "sample/server/Call.h"
#include "sample/server/JapanTime.h"

namespace orvane::sample {
namespace {

using namespace api;

// Blank while the game has none.
const CacheMasterYellTreasure& KindOf(const Call& call) {
    static const CacheMasterYellTreasure none;
    return call.master.master_yell_treasure.empty() ? none : call.master.master_yell_treasure.front();
}

// The highest rarity of the box's growth group whose required power is reached, whatever the order
// of the rows, or 1 if none is. With rarity 2 at 100 and rarity 3 at 300, a power of 150 gives 2.
int RarityAt(const Call& call, int power) {
    int rarity = 1;
    for (const CacheMasterYellTreasureGrowth& growth : call.master.master_yell_treasure_growth)
        if (growth.yell_treasure_growth_group == KindOf(call).yell_treasure_growth_group &&
            growth.required_growth_power <= power)
            rarity = std::max(rarity, growth.yell_treasure_rarity);
    return rarity;
}

std::vector<RewardArray> Open(Call& call, int rarity) {
    std::vector<RewardArray> rewards;
    for (const CacheMasterRewardYellTreasure& row : call.master.master_reward_yell_treasure) {
        if (row.yell_treasure_reward_group != KindOf(call).yell_treasure_reward_group ||
            row.yell_treasure_rarity != rarity)
            continue;
        const Gift gift{.type = row.resource_type, .id = row.resource_id, .number = row.number};
        // A gift that the master tables don't know is neither given nor told.
        if (!IsKnown(call.master, gift.type, gift.id)) continue;
        call.Owned().PutInPresentBox(gift, "エール宝箱の報酬");
        rewards.push_back(call.Owned().Describe(gift));
    }
    return rewards;
}

} // namespace

YellBox& YellBox::Of(Call& call) {
    YellBox& box = call.player.Area<YellBox>();
    if (box.IsClosed(call.now)) return box;
    // A box without power has nothing to open, so rewards that are still untold are carried over
    // into the new week.
    std::vector<RewardArray> rewards = IsDue(call) ? Open(call, RarityAt(call, box.power)) : box.untoldRewards;
    // The fields that aren't named here fall back to their defaults, so power, yell counts and
    // told rarity start anew.
    return box = {.openTime = Week::At(call.now).End(), .untoldRewards = std::move(rewards)};
}

// One that is to stay closed for longer than a week was filled when the clock was ahead.
bool YellBox::IsClosed(std::int64_t now) const {
    return openTime > now && openTime <= Week::At(now).End();
}

bool YellBox::IsDue(const Call& call) {
    const YellBox& box = call.player.Area<YellBox>();
    return box.power > 0 && !box.IsClosed(call.now);
}

void YellBox::Receive(int yells) {
    for (int* sum : {&received, &untoldYells, &power}) AddTo(*sum, yells);
}

// The screen tells only one piece of news at a visit, so last week's rewards go first and alone.
MultiYellTreasure YellBox::Report(const Call& call) {
    const CacheMasterYellTreasure& kind = KindOf(call);
    const int rarity = RarityAt(call, power);
    MultiYellTreasure report{.user_yell_treasure = {.yell_treasure_id = kind.yell_treasure_id,
                                                    .yell_treasure_type = kind.type,
                                                    .total_receive_yell_number = received,
                                                    .growth_power = power,
                                                    .open_time = openTime},
                             .before_yell_treasure_rarity = rarity,
                             .after_yell_treasure_rarity = rarity};
    if (untoldRewards.empty()) {
        // With rarity 1 told and 3 reached, this report goes from 1 to 3 and the next one from 3
        // to 3.
        report.receive_yell_number = std::exchange(untoldYells, 0);
        report.before_yell_treasure_rarity = std::exchange(toldRarity, rarity);
    } else {
        // The yell count and the told rarity stay as they are here, so the growth is left for a
        // later report.
        report.reward_yell_treasure_id = kind.yell_treasure_id;
        report.yell_treasure_reward_list = std::exchange(untoldRewards, {});
    }
    return report;
}

} // namespace orvane::sample

ORVANE_RECORD(orvane::sample::YellBox);
