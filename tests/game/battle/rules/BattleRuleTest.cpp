// The numbers of a battle: values, damage, healing, buffs and their lifetimes.

#include "game/battle/rules/BattleRule.h"

#include "engine/base/Random.h"
#include "game/battle/rules/units/BattleEnhancer.h"
#include "game/battle/rules/units/SkillManager.h"
#include "game/data/battle/BattleParameter.h"
#include "tests/support/RulesBattle.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using enum BattleElement;
using Source = Enhance::SourceType;
using Type = EnhanceParameter::ParameterType;
using testing::ElementsAre;
using Buffs = std::vector<TestBuff>;

// Codes from 500 up lower a value here, such as 500 for attack and 520 for defence, so the last
// argument is true for them.
void Give(UnitBase& unit, const Buffs& buffs, Source source = Source::BattleEffect) {
    for (const auto [code, value] : buffs)
        unit.enhances.Add(SkillManager::CreateCustomBuff(code, value, source, code >= 500));
}

// Both fighters get their buffs once the battle is built, on top of what their skills gave them.
// The draw is fixed last and decides the spread: 0 gives 180, 0.5 gives 200 and just under 1 gives
// 220, a tenth either way.
int Damage(const TestFighter& attacker, const TestFighter& target = {}, const Buffs& onAttacker = {},
           const Buffs& onTarget = {}, float base = 1, float critical = 1, double draw = 0.5) {
    RulesBattle battle({.heroes = {attacker}, .enemies = {target}});
    Give(battle.Unit(0), onAttacker);
    Give(battle.Enemy(), onTarget);
    FixDraws(draw);
    return BattleRule::GetDamage(base, battle.Unit(0), battle.Enemy(), critical);
}

// The party stands in the order of `elements`, leader first, and that order counts. One member
// deals 200; three alike make 900, 1.5 times their sum, and fire, wind, water make 1200, twice the
// sum. Fire and light make 750 on wind and 250 on water, 1.5 and 0.5 times the same 500, so it is
// the leader's element that is set against the target's.
int ClockBreak(const std::vector<BattleElement>& elements, BattleElement target) {
    BattlePlan plan{.heroes = {}, .enemies = {{.element = target}}};
    for (const BattleElement element : elements) plan.heroes.push_back({.element = element, .attack = 400});
    const RulesBattle battle(plan);
    const std::vector<const UnitBase*> members(battle.units.GetPlayerUnits().begin(),
                                               battle.units.GetPlayerUnits().end());
    return BattleRule::GetClockBreakDamage(members, battle.Enemy());
}

// Returned by value, since the battle is a temporary that ends with this statement.
BattleUnitParameter Values(const TestFighter& hero, const std::vector<TestFighter>& supports = {}) {
    return RulesBattle({.heroes = {hero}, .supports = supports}).Unit(0).status.parameter;
}

// What one row does when a special attack or a support action has it, in a party that is far from full.
int RowValue(TestRow row, bool isSupport, double draw = 0.5, const Buffs& skill = {}) {
    // The hero and the support both get the row, and `isSupport` decides who uses it. Supports
    // pass about a tenth of their attack on to the heroes, so the support has none when the hero
    // strikes; with 100 it would raise the hero's attack and spoil the 200 of a plain hit. A
    // cooldown of 0 has the support ready at once.
    RulesBattle battle({.heroes = {{.skill = skill, .specials = {{GearMode::Charge, {{row}}}}}},
                        .supports = {{.attack = isSupport ? 100 : 0, .skill = skill, .support = {row}, .cooldown = 0}},
                        .partyHp = 12345});
    // The draws of an attack: its target, the hit, the critical hit, the spread.
    Random::SetSource([draw, count = 0]() mutable { return ++count == 3 ? draw : 0.5; });
    if (isSupport) battle.actions.OnOperationSupport(1);
    if (!isSupport) battle.Special(0, GearMode::Charge);
    // Two seconds have to be enough for the action to land. `at(0)` throws if no value came of it,
    // and the test fails.
    battle.Run(2);
    return battle.TakeValues().at(0);
}

// The damage examples follow attack times 200 over defence: 150 attack against a halved defence of
// 50 makes 600. An element that beats the other counts 1.5 times, one that is beaten half.
// Percentages on attack stop at 50 either way, and fixed amounts are added as they are, 200 + 30 -
// 10 = 220.
TEST(BattleRule, WorkedExamples) {
    // 30 % of 12345 HP is 3703.5, which the special attack rounds up to 3704 and the support
    // action down to 3703.
    const TestRow heal30{.side = 1, .damage = false, .cureType = 2, .cureValue = 30};
    const TestRow heal100{.side = 1, .damage = false, .cureType = 1, .cureValue = 100};
    const std::vector<TestFighter> supports{{.attack = 800, .speed = 57}, {.attack = 439, .speed = 30}};
    // HP and attack take the percentage first and the flat bonus after: 1000 * 1.1 + 55 = 1155.
    // The weapon's attack stays outside the percentage: 333 * 1.15 is rounded up to 383, then 120
    // is added and 7 taken off, which gives 496. As a float, 100 * 1.07 lands just above 107 and
    // so rounds up to 108.
    const struct {
        const char* what;
        int got, expected;
    } examples[] = {
        {"equal attack and defence", Damage({}), 200},
        {"the lowest spread", Damage({}, {}, {}, {}, 1, 1, 0), 180},
        {"the highest spread", Damage({}, {}, {}, {}, 1, 1, 0.9999), 220},
        {"a smash", Damage({}, {}, {}, {}, 1.1f), 220},
        {"fire on wind", Damage({Fire}, {Wind}), 300},
        {"wind on water", Damage({Wind}, {Water}), 300},
        {"water on fire", Damage({Water}, {Fire}), 300},
        {"fire on water", Damage({Fire}, {Water}), 100},
        {"light on dark", Damage({Light}, {Dark}), 300},
        {"dark on light", Damage({Dark}, {Light}), 300},
        {"fire on none", Damage({Fire}), 200},
        {"+80 % attack counts as +50", Damage({}, {}, {{101, 80}}), 300},
        {"-70 % attack counts as -50", Damage({}, {}, {{500, 70}}), 100},
        {"flat attack and halved defence", Damage({}, {}, {{201, 50}}, {{520, 50}}), 600},
        {"a guard counts under the attacker's element", Damage({Fire}, {Light}, {}, {{310, 25}, {313, 90}}), 150},
        {"lasting and timed element bonuses add up", Damage({.element = Fire, .skill = {{300, 25}}}, {}, {{300, 25}}),
         300},
        {"fixed damage", Damage({.element = Dark, .skill = {{319, 30}}}, {}, {}, {{324, 10}}), 220},
        {"never below 1", Damage({Fire}, {}, {}, {{320, 9999}}), 1},
        {"a defence of 0 counts as 1", Damage({}, {.defense = 0}), 20'000},
        {"a negative defence too", Damage({}, {}, {}, {{202, -500}}), 20'000},
        {"damage stays an int", Damage({.attack = 2'000'000'000}, {.defense = 1}), 1'000'000'000},

        {"a critical special attack", RowValue({}, false, 0), 300},
        {"with a critical value of 150", RowValue({.criticalValue = 150}, false, 0), 400},
        {"a critical rate of 150 is 55 %", RowValue({.criticalRate = 150}, false, 0.54), 300},
        {"and no more", RowValue({.criticalRate = 150}, false, 0.56), 200},
        {"a critical support action", RowValue({}, true, 0), 500},
        {"a special attack heals 30 %, rounded up", RowValue(heal30, false), 3704},
        {"a support action, rounded down", RowValue(heal30, true), 3703},
        {"a fixed heal", RowValue(heal100, false), 100},
        {"with a healer's skill", RowValue(heal100, false, 0.5, {{309, 25}}), 125},

        {"Clock Break alone", ClockBreak({Fire}, None), 200},
        {"of three who are alike", ClockBreak({Fire, Fire, Fire}, None), 900},
        {"each beating the next", ClockBreak({Fire, Wind, Water}, None), 1200},
        {"each beaten by the next", ClockBreak({Fire, Water, Wind}, None), 900},
        {"the leader beats the target", ClockBreak({Fire, Light}, Wind), 750},
        {"the target beats the leader", ClockBreak({Fire, Light}, Water), 250},

        {"HP", Values({.hp = 1000, .skill = {{100, 10}, {200, 55}}}).hp, 1155},
        {"counted in floats, 107 % of 100 is 108", Values({.hp = 100, .skill = {{100, 7}}}).hp, 108},
        {"attack", Values({.attack = 333, .weaponAttack = 120, .skill = {{101, 15}, {201, -7}}}).attack, 496},
        {"the supports' attack", Values({}, supports).attack, 100 + 123},
        {"the supports' speed", Values({}, supports).speed, 100 + 4},
    };
    for (const auto& example : examples) EXPECT_EQ(example.got, example.expected) << example.what;
}

TEST(BattleRule, OnlyLastingSpeedBonusesAndTheItemHastenATurn) {
    RulesBattle battle({.heroes = {{.speed = 300}}});
    UnitBase& hero = battle.Unit(0);
    // Neither of these two bonuses may count: the hero stays at 2, with no correction.
    Give(hero, {{103, 50}});
    Give(hero, {{103, 50}}, Source::GearAbility);
    EXPECT_EQ(BattleRule::GetActionOrderAddValue(hero), 2);
    EXPECT_EQ(BattleRule::GetActionOrderCorrectionValue(hero), 0);

    BattleEnhancer(battle).AddStageItemBuff(Type::SpeedRatio);
    Give(hero, {{203, 60}}, Source::LeaderSkill);
    EXPECT_FLOAT_EQ(BattleRule::GetActionOrderAddValue(hero), 5);
    EXPECT_FLOAT_EQ(BattleRule::GetActionOrderCorrectionValue(hero), 9);
}

TEST(BattleRule, TheRulesThatNoAttackUses) {
    RulesBattle battle({.heroes = {{.element = Fire, .skill = {{300, 100}, {315, 20}}}}, .enemies = {{Wind, 1000}}});
    EXPECT_EQ(BattleRule::GetFixedDamage(80, battle.Unit(0), battle.Enemy(), 2), 300);
    // Both limits are exclusive: 200 is no overkill yet, and a rate of 0.5 still fails where 0.51
    // passes.
    EXPECT_FALSE(BattleRule::JudgeOverkill(200, battle.Enemy()));
    EXPECT_TRUE(BattleRule::JudgeOverkill(201, battle.Enemy()));
    EXPECT_FALSE(BattleRule::CriticalJudge(0.5f, nullptr));
    EXPECT_TRUE(BattleRule::CriticalJudge(0.51f, nullptr));
}

// Shares are rounded down and the last strike takes what is left, so nothing is lost: 10 over four
// strikes is 2, 2, 2 and 4. Weights beyond the number of strikes are dropped, so 2 and 1 split 90
// into 60 and 30. Zero strikes give the whole value as one share, and weights that add up to 0
// leave everything to the last strike.
TEST(ActionData, SharesAddUpToTheValue) {
    const struct {
        int value, strikes;
        std::vector<int> weights, shares;
    } cases[] = {
        {100, 3, {1}, {33, 33, 34}},  {100, 3, {1, 2}, {25, 25, 50}}, {10, 4, {}, {2, 2, 2, 4}},
        {90, 2, {2, 1, 7}, {60, 30}}, {50, 0, {3, 1}, {50}},          {50, 2, {0, 0}, {0, 50}},
    };
    for (const auto& each : cases) {
        ActionData action{.value = each.value};
        action.ValueSeparate(each.strikes, each.weights);
        for (const int share : each.shares) EXPECT_EQ(action.TakeValue(), share) << each.value;
        EXPECT_EQ(action.TakeValue(), 0);
    }
}

TEST(SkillManager, CodesStandForTheirParameters) {
    using P = EnhanceParameter;
    // One code can stand for several parameters. `ElementsAre` checks their order too, which
    // differs between 113 and 560.
    EXPECT_THAT(SkillManager::GetTargetParameter(113, 20),
                ElementsAre(P{Type::AttackRatio, 20}, P{Type::DefenceRatio, 20}, P{Type::SpeedRatio, 20}));
    EXPECT_THAT(SkillManager::GetTargetParameter(560, 15),
                ElementsAre(P{Type::AttackRatio, -15}, P{Type::SpeedRatio, -15}, P{Type::DefenceRatio, -15}));
    EXPECT_THAT(SkillManager::GetTargetParameter(313, 5), ElementsAre(P{Type::ElementAlleviateLight, 5}));
    for (const int code : {0, 2, 325}) EXPECT_THAT(SkillManager::GetTargetParameter(code, 5), testing::IsEmpty());
    // Kind 2 makes a debuff even of 101, which otherwise raises attack.
    EXPECT_TRUE(SkillManager::CreateBuffEnhance({.kind = 2, .type = 101}, Source::BattleEffect).isDebuff);
}

TEST(EnhanceList, TimedOnesMergeAndRunOut) {
    EnhanceList list;
    const auto add = [&](int code, int value, Source source) {
        list.Add(SkillManager::CreateCustomBuff(code, value, source, false));
    };
    add(101, 20, Source::BattleEffect);
    add(102, 5, Source::StampEnhance);
    add(101, 7, Source::LeaderSkill);
    list.Update(10);
    add(101, 10, Source::StampEnhance); // Refreshes the first, which keeps its value and its 15 seconds.
    // The first buff is now at the very end of its refreshed 15 seconds and still counts: 20 + 7.
    // A tenth of a second more ends it, and the leader skill's 7 is left.
    list.Update(15);
    EXPECT_EQ(list.GetValue(Type::AttackRatio), 27);
    EXPECT_THAT(list.GetBattleBuffType(), ElementsAre(101));

    // A buff that runs out has to change the revision, so that whoever compares revisions can tell
    // that the sums are no longer the same.
    const int revision = list.Revision();
    list.Update(0.1f);
    EXPECT_EQ(list.GetValue(Type::AttackRatio), 7);
    EXPECT_NE(list.Revision(), revision);
    EXPECT_EQ(list.GetValue(Type::DefenceRatio), 5);
    list.Update(35);
    EXPECT_EQ(list.All().size(), 1u);
}

// Of the heroes' skills only the first one's counts, as the leader's, so the 5000 of the second
// reaches nobody. It names attribute 2 and lifts the water hero alone, from 100 to 110. Target 4
// is the other side: the helper's skill halves the enemy's defence, and the enemy's adds 7 to the
// heroes'.
TEST(BattleEnhancer, LeaderSkillsReachTheSideAndTheElementThatTheyName) {
    const RulesBattle battle({
        .heroes = {{.element = Fire, .leaderSkill = {{201, 10}}, .leaderAttribute = 2},
                   {.element = Water, .leaderSkill = {{201, 5000}}}},
        .helper = TestFighter{.attack = 0, .leaderSkill = {{520, 50}}, .leaderTarget = 4},
        .enemies = {{.leaderSkill = {{202, 7}}, .leaderTarget = 4}},
        .isPvP = true,
        .enemyGuardian = TestGuardian{.abilities = {{{}, {}, {}, {{201, 40}}}}},
        .amend = [](api::BattleStage& stage) { stage.buff_list = {{201, 3}}; },
    });
    EXPECT_EQ(battle.Unit(0).status.parameter.attack, 100);
    EXPECT_EQ(battle.Unit(1).status.parameter.attack, 110);
    EXPECT_EQ(battle.Unit(0).status.parameter.defence, 107);
    EXPECT_EQ(battle.Enemy().status.parameter.defence, 50);
    EXPECT_EQ(battle.Enemy().status.parameter.attack, 100 + 3 * 3 + 40); // The stage's buff, and their own guardian's.

    EXPECT_EQ(
        RulesBattle({.heroes = {{.leaderSkill = {{201, 10}}, .leaderTarget = 1}}}).Unit(0).status.parameter.attack,
        100);
}

TEST(BattleEnhancer, ItemsAddUpAndStampsDoNot) {
    RulesBattle battle({.heroes = {{.attack = 500}}, .partyHp = 12345, .amend = [](api::BattleStage& stage) {
                            stage.player_party.hp_total = 1;
                        }});
    BattleEnhancer enhancer(battle);
    // The item and the stamp are each given twice. Without them 500 attack would deal 1000; the
    // 1250 holds both items but the stamp once.
    for (int twice = 0; twice < 2; ++twice) {
        enhancer.AddStageItemBuff(Type::DamageRatio);
        enhancer.AddStampBuff(4);
    }
    EXPECT_EQ(BattleRule::GetDamage(1, battle.Unit(0), battle.Enemy(), 1), 1250);
    enhancer.UseCureItem();
    // A tenth of the full 12345, rounded down, is added to the 1 HP that was left.
    EXPECT_EQ(battle.party.TotalHp(), 1 + 1234);

    enhancer.AddDebugBuff(BattleSide::Enemy, true);
    EXPECT_TRUE(battle.Enemy().enhances.GetBattleBuff().at(0).isDebuff);
}

TEST(BattleParameter, AnEditedValueReachesTheNextBattle) {
    using enum BattleParameter::EditParameterName;
    // Has to come before the battle is built, which is when the edited value is to be picked up.
    // Motions have a factor of their own, 1.5.
    BattleParameter::SetParameter(AccelModeActionWaitScale, "7.5");
    RulesBattle battle({});
    battle.gear.ChangeMode(GearMode::Accel);
    EXPECT_EQ(battle.gear.GetAcceleration(BattleSide::Player), 7.5f);
    EXPECT_EQ(battle.gear.GetMotionAcceleration(BattleSide::Player), 1.5f);
    EXPECT_EQ(BattleParameter::GetParameterName(AccelModeActionWaitScale), "アクセルモード待機時間倍率");
    EXPECT_EQ(BattleParameter::GetParameterFloat(JustGuardRange), 0);
    EXPECT_EQ(BattleParameter::GetParameterName(JustGuardRange), "");
}

} // namespace
} // namespace orvane::test
