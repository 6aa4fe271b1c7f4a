/*
 * Turns the rows of the arena's reward table into gifts, either to show them or to hand them over.
 * All of it starts from the rows of one kind. ListRewards groups them by key for display, while
 * Present takes those of one key, puts them into the present box and returns their descriptions.
 */
#include "sample/server/arena/ArenaRewards.h"

#include "engine/data/Record.h"

namespace orvane::sample {

struct ArenaRewardRow {
    int kind = 0; // ArenaReward
    int key = 0;
    int type = 0; // RESOURCE_TYPE
    int id = 0;
    int number = 0;
};

namespace {

const Table<ArenaRewardRow> arenaRewards("arena_reward");

std::vector<ArenaRewardRow> RowsOf(const Tables& tables, ArenaReward kind) {
    return RowsWith(tables[arenaRewards], &ArenaRewardRow::kind, std::to_underlying(kind));
}

} // namespace

std::vector<Gift> GiftsOf(const Tables& tables, ArenaReward kind, int key) {
    std::vector<Gift> gifts;
    for (const ArenaRewardRow& row : RowsOf(tables, kind))
        if (row.key == key) gifts.push_back({.type = row.type, .id = row.id, .number = row.number});
    return gifts;
}

std::vector<api::RewardPvpGrade> ListRewards(Call& call, ArenaReward kind) {
    std::vector<api::RewardPvpGrade> list;
    for (const ArenaRewardRow& row : RowsOf(call.tables, kind)) {
        // A new entry starts when the key differs from the last one, so rows of one key have to
        // stand together: keys 1, 1, 2 make two entries, but 1, 2, 1 make three.
        if (list.empty() || list.back().grade != row.key) list.push_back({.grade = row.key});
        list.back().reward_list.push_back(
            call.Owned().Describe({.type = row.type, .id = row.id, .number = row.number}));
    }
    return list;
}

std::vector<api::RewardArray> Present(const Call& call, Player& player, ArenaReward kind, int key,
                                      const std::string& description) {
    // Built for the player passed in, who need not be the caller.
    Possessions owned(player, call.tables, call.now);
    std::vector<api::RewardArray> given;
    for (const Gift& gift : GiftsOf(call.tables, kind, key)) {
        owned.PutInPresentBox(gift, description);
        given.push_back(owned.Describe(gift));
    }
    return given;
}

} // namespace orvane::sample
