/*
 * Runs lists of scored entries through both ranking functions and checks ranks and order. RanksOf
 * takes either function, so the same scores show where the two differ.
 */
#include "game/screens/arena/history/MvpRanks.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Numbers = std::vector<int>;

template <class Entry> Numbers RanksOf(std::vector<Entry> (*rank)(std::vector<Entry>), const Numbers& scores) {
    std::vector<Entry> entries;
    for (const int score : scores) entries.push_back({.mvp_score = score});
    Numbers ranks;
    for (const Entry& entry : rank(entries)) ranks.push_back(entry.rank);
    return ranks;
}

TEST(MvpRanks, EqualScoresShareARankAndOnlyPartiesRankWithoutAScore) {
    // Two leaders at 1200 share rank 1 and 800 comes third, not second. A zero drops a character
    // from the result, while a party keeps the last place, or rank 0 when no party has scored.
    const struct {
        Numbers scores, ofCharacters, ofParties;
    } cases[] = {{{800, 1200, 0, 1200}, {1, 1, 3}, {1, 1, 3, 4}},
                 {{5, 9, 5, 5, 1}, {1, 2, 2, 2, 5}, {1, 2, 2, 2, 5}},
                 {{0, 0}, {}, {0, 0}},
                 {{0, 300}, {1}, {1, 2}}};
    for (const auto& [scores, ofCharacters, ofParties] : cases) {
        EXPECT_EQ(RanksOf(RankCharacters, scores), ofCharacters);
        EXPECT_EQ(RanksOf(RankParties, scores), ofParties);
    }
}

TEST(MvpRanks, OfEqualCharactersTheLowerIdStandsFirst) {
    const auto ranked =
        RankCharacters({{.mvp_score = 7, .user_character_id = 9}, {.mvp_score = 7, .user_character_id = 4}});
    EXPECT_EQ(ranked.at(0).user_character_id, 4);
}

} // namespace
} // namespace orvane::test
