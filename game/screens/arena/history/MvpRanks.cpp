/*
 * Sorts entries by falling score and writes a shared rank into those with equal scores.
 */
#include "game/screens/arena/history/MvpRanks.h"

#include <algorithm>
#include <utility>

namespace orvane {

namespace {

void Rank(auto& entries) {
    std::ranges::stable_sort(entries, std::greater(), [](const auto& entry) { return entry.mvp_score; });
    int place = 0;
    int rank = 0;
    // Starting at 0 leaves rank 0 on leading entries without a score, while 500, 0, 0 gives 1, 2,
    // 2.
    int score = 0;
    for (auto& entry : entries) {
        ++place;
        if (entry.mvp_score != std::exchange(score, entry.mvp_score)) rank = place;
        entry.rank = rank;
    }
}

} // namespace

std::vector<api::MvpCharacter> RankCharacters(std::vector<api::MvpCharacter> entries) {
    std::erase_if(entries, [](const api::MvpCharacter& entry) { return entry.mvp_score < 1; });
    // The later sort by score is stable, so this order by id survives among equals.
    std::ranges::sort(entries, {}, &api::MvpCharacter::user_character_id);
    Rank(entries);
    return entries;
}

std::vector<api::MvpParty> RankParties(std::vector<api::MvpParty> entries) {
    Rank(entries);
    return entries;
}

} // namespace orvane
