/*
 * Finds the characters that other players lend to the caller and packs each with its owner's
 * details. The candidates are the players the caller follows, then the neighbours. For each
 * account found, one character is chosen, described and equipped from its owner's possessions.
 */
#include "sample/server/quests/Helpers.h"

#include "sample/server/Friendships.h"
#include "sample/server/Neighbours.h"

namespace orvane::sample {
namespace {

using namespace api;

LentHelper LendFrom(Player owner, const Call& call) {
    const UserCharacter& lent = HelperOf(owner);
    // The ID offered here is the one that a quest start sends back to choose this helper.
    return {.helper = {.helper_character_id = lent.user_character_id,
                       .user_character_id = lent.user_character_id,
                       .user_id = owner.id,
                       .user_name = owner.name,
                       .rank = owner.rank,
                       .character_id = lent.character_id,
                       .level = lent.level,
                       .leader_skill_id = lent.leader_skill_id,
                       .follow_condition = FollowCondition(call.tables, call.player, owner),
                       .upper_count = lent.upper_count},
            .character = Possessions(owner, call.tables, call.now).Equipped(lent)};
}

} // namespace

const UserCharacter& HelperOf(const Player& owner) {
    const UserCharacter* lent = FindRow(owner.characters, &UserCharacter::helper_flag, 1);
    // Without a registered helper the favourite is taken, then the first character. An owner
    // without characters makes at() throw.
    if (!lent) lent = FindRow(owner.characters, &UserCharacter::character_id, owner.favoriteCharacterId);
    return lent ? *lent : owner.characters.at(0);
}

std::vector<LentHelper> OfferedHelpers(Call& call) {
    std::vector<std::int64_t> owners = call.player.follows;
    // Neighbours have consecutive IDs from 1, so the first ID that is not one ends the search.
    // Those already followed are not added twice.
    for (std::int64_t id = 1; IsNeighbour(call.tables, id); ++id)
        if (!std::ranges::count(owners, id)) owners.push_back(id);

    std::vector<LentHelper> offered;
    for (const std::int64_t id : owners)
        if (auto owner = call.accounts.Find(id); owner && id != call.player.id)
            offered.push_back(LendFrom(std::move(*owner), call));
    return offered;
}

} // namespace orvane::sample
