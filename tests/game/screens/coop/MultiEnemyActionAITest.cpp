/*
 * Feeds an enemy's choice of action with small master tables and reads back which attack it takes
 * as the number of members changes. WriteRows fills the tables first. Each test then makes its own
 * MultiEnemyActionAI and calls it in sequence, because an answer depends on the calls before it.
 */
#include "game/screens/coop/battle/MultiEnemyParty.h"

#include "game/data/master/MasterContainer.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RulesBattle.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr int pattern = 7;

// Up to two members: attack 11 twice, then 12. Up to four: 22 after a row number 1, else 21; two actions a turn.
void WriteRows() {
    // Fixed draws keep the choice among rows of equal rate the same in each run.
    FixDraws(0);
    MasterContainer::SetMultiBattleEnemyAiPatternMaster({.multi_battle_enemy_ai_pattern_id = 1,
                                                         .enemy_ai_pattern_id = pattern,
                                                         .limit_max = 2,
                                                         .enemy_number_pattern_id = 1,
                                                         .enemy_action_pattern_id = 1});
    MasterContainer::SetMultiBattleEnemyAiPatternMaster({.multi_battle_enemy_ai_pattern_id = 2,
                                                         .enemy_ai_pattern_id = pattern,
                                                         .limit_min = 2,
                                                         .limit_max = 4,
                                                         .enemy_number_pattern_id = 2,
                                                         .enemy_action_pattern_id = 2});
    for (const short set : {1, 2})
        MasterContainer::SetEnemyActionNumberMaster({.enemy_action_number_id = set,
                                                     .enemy_number_pattern_id = set,
                                                     .hp_upper = 100,
                                                     .action_number = set,
                                                     .rate = 1});
    // Integer division gives the action pattern: 11 and 12 belong to 1, 21 and 22 to 2.
    for (const int id : {11, 12, 21, 22})
        MasterContainer::SetEnemyAiMaster({.enemy_ai_id = id,
                                           .enemy_action_pattern_id = id / 10,
                                           .no = id == 11 ? 1 : 2,
                                           .limit = id == 11 ? 2 : 0,
                                           .hp_upper = 100,
                                           .rate = 1,
                                           .special_attack_id = id,
                                           .condition_type = id == 22,
                                           .condition_value = 1});
}

// The counts are a copy, overwritten one by one with the attack chosen. A missing action makes
// value() throw, which fails the test.
std::vector<int> Choices(MultiEnemyActionAI& ai, std::vector<int> memberCounts) {
    for (int& each : memberCounts) each = ai.GetNextAction(100, each).value().specialAttackId;
    return memberCounts;
}

TEST(MultiEnemyActionAI, FollowsTheBandOfTheMembersAndCountsItsOwnUses) {
    WriteRows();
    for (int enemy = 0; enemy < 2; ++enemy) {
        MultiEnemyActionAI ai(pattern);
        // Attack 11 is row number 1, so 22 follows it at three members; 22 is row number 2, so 21
        // comes next. The uses of 11 outlast the change of band: the fourth call is its second and
        // last, and 12 takes over. The second pass starts with 11 again, so the count belongs to
        // one object.
        EXPECT_EQ(Choices(ai, {2, 3, 3, 2, 2, 4, 1}), (std::vector{11, 22, 21, 11, 12, 21, 12}));
        EXPECT_EQ(ai.GetActionNumber(100, 2), 1);
        EXPECT_EQ(ai.GetActionNumber(100, 3), 2);
    }
}

TEST(MultiEnemyActionAI, WithoutABandItMakesOneNormalAttack) {
    WriteRows();
    const ExpectedError error("参加人数による条件に合う行動がありませんでした");
    MultiEnemyActionAI ai(pattern);
    // Five members exceed the highest limit_max, 4. One action is still counted, but the choice
    // comes back empty.
    EXPECT_EQ(ai.GetActionNumber(100, 5), 1);
    EXPECT_FALSE(ai.GetNextAction(100, 5));
}

} // namespace
} // namespace orvane::test
