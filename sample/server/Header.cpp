/*
 * Fills the header from the player's own fields, from the row of the present rank, and from the
 * areas that count what is new.
 */
#include "sample/server/Header.h"

#include "sample/server/Friendships.h"
#include "sample/server/Possessions.h"
#include "sample/server/Rows.h"
#include "sample/server/arena/AttackRecord.h"
#include "sample/server/gacha/GachaOffer.h"
#include "sample/server/rewards/MissionBook.h"

namespace orvane::sample {

// The follower badge never exceeds the followers there are: with 5 counted as new and a
// followerCount of 2, it shows 2. The badge for presents is the length of the list itself, so no
// counter has to be kept in step.
api::HeaderUi HeaderOf(Player& player, const Tables& tables, std::int64_t now) {
    const Possessions owned(player, tables, now);
    return {.user_key = player.key,
            .name = player.name,
            .rank = player.rank,
            .exp = player.exp,
            .exp_max = RowAtLevel(tables[ranks], &RankRow::rank, player.rank).exp_max,
            .medal_id = player.medalId,
            .stamina = owned.Stamina(),
            .coin = player.coin,
            .quartz_charge = player.paidQuartz,
            .quartz_free = player.freeQuartz,
            .present_count = static_cast<int>(owned.Presents().size()),
            .challenge_count = MissionBook(player, tables, now).WaitingRewards(),
            .gacha_new_flag = HasNewOffer(player, tables, now),
            .follower_count = std::min(player.Area<NewFollowers>().count, player.followerCount),
            .defense_record_count = player.Area<AttackHistory>().unseenDefences};
}

} // namespace orvane::sample
