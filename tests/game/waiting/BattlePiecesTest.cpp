/*
 * Checks small parts of the battle rules one by one: the queue of support actions, the lookup of
 * enemy rows, a guardian's shield and the values of another player's support unit. Where a test
 * needs units or records, it takes them from a `RulesBattle`.
 */
#include "game/data/character/CharacterData.h"
#include "game/waiting/battle/BattleGuardian.h"
#include "game/waiting/battle/EnemyData.h"
#include "game/waiting/battle/MultiSupportUnit.h"
#include "game/waiting/battle/SupportActionQueue.h"
#include "tests/support/RulesBattle.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Members leave in the order they came, 2 before 1, and the one taken last stays the current
// member. The other side finds nothing to take.
TEST(SupportAction, AQueueKeepsTheSidesApart) {
    RulesBattle battle({.supports = {{}, {}}});
    SupportActionQueue queue;
    for (const int id : {2, 1}) queue.Enqueue(false, *battle.actions.FindSupport(id));
    EXPECT_EQ(queue.Dequeue(true), nullptr);
    EXPECT_EQ(queue.Dequeue(false)->MemberId(), 2);
    EXPECT_EQ(queue.GetCurrentMember(false)->MemberId(), 2);
    EXPECT_EQ(queue.Count(false), 1);
    queue.Reset();
    EXPECT_EQ(queue.Dequeue(false), nullptr);
}

TEST(EnemyData, FindsTheRowsThatTheEnemyNames) {
    const RulesBattle battle({.enemies = {{.actionsATurn = 2}, {.actionsATurn = 3}}});
    const EnemyData enemy(battle.Enemy(1).Character().EnemyId());
    // Enemy 1 is the second in the setup, the one with three actions a turn.
    EXPECT_EQ(enemy.NumberPattern().at(0)->action_number, 3);
    EXPECT_EQ(enemy.ActionPattern().size(), 1u);
}

TEST(BattleGuardian, AShieldStopsAtZero) {
    BattleGuardian guardian{.shield = 300};
    // 300 - 500 gives 0, not -200.
    EXPECT_EQ(guardian.SubShield(500), 0);
    EXPECT_FALSE(guardian.IsShield());
}

TEST(MultiSupportUnit, TakesThreeValuesFromItsRecord) {
    RulesBattle battle({});
    auto& unit =
        battle.units.AddOtherPlayerSupport<MultiSupportUnit>(battle.Unit(0).status.character, MotionSet::Standard());
    // The record has no hit points, so `hp` stays 0.
    unit.SetMultiSupportData({.user_rank = 30, .attack = 700, .defence = 80, .speed = 120});
    const BattleUnitParameter& values = unit.status.parameter;
    EXPECT_EQ((std::array{values.hp, values.attack, values.defence, values.speed}), (std::array{0, 700, 80, 120}));
    EXPECT_EQ(values.elementAttackRate[BattleElement::Dark], 1);
}

} // namespace
} // namespace orvane::test
