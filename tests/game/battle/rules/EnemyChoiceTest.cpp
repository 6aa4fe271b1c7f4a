// How enemies, defenders and the units of a co-op battle choose and are counted.

#include "game/battle/rules/BattleView.h"
#include "game/battle/rules/actions/ActionData.h"
#include "game/battle/rules/actions/DefenderAI.h"
#include "game/data/character/CharacterData.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RulesBattle.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using Row = api::CacheMasterEnemyAi;
using testing::ElementsAre;

// A row's number is also its special attack.
EnemyActionAI AiOf(std::vector<Row> rows) {
    EnemyActionAI::ActionRows shared;
    for (Row& row : rows) {
        row.special_attack_id = row.no;
        shared.push_back(MakeShared<const Row>(row));
    }
    // Allows 2 actions while HP is above 50 %, and none of them at 50 % itself, as the lower bound
    // is exclusive.
    return {shared, {MakeShared<const api::CacheMasterEnemyActionNumber>(1, 1, 100, 50, 2, 1)}};
}

// Takes the AI by value, so used-up limits and remembered actions stay in this copy and the caller
// can start from the same state again. Where no row fits, the default action gives 0.
std::vector<int> Choices(EnemyActionAI ai, std::initializer_list<int> hpPercents) {
    std::vector<int> chosen;
    for (const int percent : hpPercents)
        chosen.push_back(ai.GetNextAction(percent).value_or(EnemyAction()).specialAttackId);
    return chosen;
}

TEST(EnemyActionAI, RowsCountByBandLimitAndWhatCameBefore) {
    FixDraws(0);
    const Row always{.no = 9, .hp_upper = 100, .rate = 1};
    EXPECT_THAT(Choices(AiOf({{.no = 1, .hp_upper = 100, .hp_lower = 50, .rate = 1}, always}), {100, 51, 50}),
                ElementsAre(1, 1, 9));
    // A row without a rate is passed over, even by a draw of 0.
    EXPECT_THAT(Choices(AiOf({{.no = 1, .hp_upper = 100}, always}), {100}), ElementsAre(9));

    const EnemyActionAI chained =
        AiOf({{.no = 1, .limit = 1, .hp_upper = 100, .rate = 1},
              always,
              {.no = 2, .hp_upper = 100, .rate = 1, .condition_type = 1, .condition_value = 1},
              {.no = 3, .hp_upper = 100, .rate = 1, .condition_type = 1, .condition_value = -1},
              {.no = 4, .hp_upper = 100, .rate = 1, .condition_type = 2, .condition_value = 2}});
    // Rows whose condition is met go before those without one. Row 3 asks that nothing came
    // before, so it opens; row 1 follows and uses up its limit of 1; row 2 asks for row 1 as the
    // last choice; after that row 9 is left.
    EXPECT_THAT(Choices(chained, {100, 100, 100, 100}), ElementsAre(3, 1, 2, 9));

    EnemyActionAI watching = chained;
    watching.GetNextAction(100);
    watching.AddCharacterActionType(EnemyActionAI::CharacterActionType::ClockBreak);
    // The Clock Break meets row 4's condition for one choice; then row 1 has its turn.
    EXPECT_THAT(Choices(watching, {100, 100}), ElementsAre(4, 1));

    EXPECT_EQ(chained.GetActionNumber(51), 2);
    EXPECT_EQ(chained.GetActionNumber(50), 0);
    const ExpectedError error("条件に合う行動がありませんでした");
    EXPECT_THAT(Choices(chained, {0}), ElementsAre(0));
}

const TestRow hit;
const TestRow heal{.side = 1, .damage = false, .cureType = 1, .cureValue = 10};
const TestRow buff{.side = 1, .damage = false, .buffs = {{101, 10}}};
const TestRow debuff{.damage = false, .buffs = {{500, 10}}};
const TestRow idle{.damage = false};

// The lists go to Accel, Charge and Bullet Time in that order, which the cases below show as modes
// 1, 2 and 4. There may be at most three, since a fourth would read past the end of `modes`.
BattlePlan Defence(const std::vector<std::vector<TestRow>>& attacks) {
    TestFighter defender;
    constexpr GearMode modes[] = {GearMode::Accel, GearMode::Charge, GearMode::BulletTime};
    for (std::size_t index = 0; index < attacks.size(); ++index) defender.specials[modes[index]] = {attacks[index]};
    return {.enemies = {defender}, .isPvP = true};
}

// For an attacker or a healer the best fit gets 50 and the other two 16 each. For a buffer or
// debuffer, the attack that fits the role gets 30 and so does the hardest hitter, if there is one;
// an attack that is both is listed twice. With nothing to prefer, three attacks get 25 each.
TEST(DefenderAI, SharesGoToWhatFitsItsRole) {
    using Shares = std::vector<std::pair<int, int>>; // The attack's mode, and its weight.
    const struct {
        const char* what;
        std::vector<std::vector<TestRow>> attacks;
        bool isHurt;
        Shares expected;
    } cases[] = {
        {"no special attack", {}, false, {}},
        {"an attacker", {{hit}, {hit, hit}, {hit}}, false, {{2, 50}, {1, 16}, {4, 16}}},
        {"who deals nothing", {{idle}, {idle}, {idle}}, false, {{1, 25}, {2, 25}, {4, 25}}},
        {"a healer", {{hit}, {buff}, {heal}}, true, {{4, 50}, {1, 16}, {2, 16}}},
        {"with nobody to heal", {{hit}, {buff}, {heal}}, false, {{1, 50}, {2, 16}, {4, 16}}},
        {"a buffer whose buff hits hardest",
         {{hit, buff}, {debuff}, {idle}},
         false,
         {{1, 30}, {1, 30}, {2, 20}, {4, 20}}},
        {"a debuffer", {{idle}, {debuff}}, false, {{2, 30}, {1, 23}}},
        {"with a single attack", {{hit, debuff}}, false, {{1, 30}, {1, 30}}},
    };
    for (const auto& each : cases) {
        RulesBattle battle(Defence(each.attacks));
        if (each.isHurt) battle.pvpEnemyParty.InitHp(1, 2);
        battle.Unit(0).status.hate = 300;
        Shares shares;
        for (const auto& share : DefenderAI(battle, battle.Enemy()).Shares())
            shares.emplace_back(share.attack->Mode(), share.weight);
        EXPECT_EQ(shares, each.expected) << each.what;
        // Weighing the attacks must leave the hero's hate as it was.
        EXPECT_EQ(battle.Unit(0).status.hate, 300) << each.what;
    }
}

// Three equal attacks get 50 + 16 + 16 = 82 of a hundred. A draw of 0.815 still falls among them;
// 0.825 lies beyond and gives the normal attack, whose special attack id is 0.
TEST(DefenderAI, WhatIsLeftOfAHundredIsANormalAttack) {
    RulesBattle battle(Defence({{hit}, {hit}, {hit}}));
    FixDraws(0.815);
    EXPECT_NE(DefenderAI(battle, battle.Enemy()).Choose().specialAttackId, 0);
    FixDraws(0.825);
    EXPECT_EQ(DefenderAI(battle, battle.Enemy()).Choose().specialAttackId, 0);
}

TEST(DefenderAI, DoesNotStrikeAtTheDefenderWhomThePlayerHasTapped) {
    RulesBattle battle(Defence({{{.type = 1}}}));
    // The tapped target is the player's. The defender's attack has to find its own among the
    // heroes, so the HP of the defenders stays whole.
    battle.units.TargetSet(1);
    FixDraws(0.3);
    battle.Attack(1);
    EXPECT_EQ(battle.Enemy().observation.specialAttackNum, 1);
    EXPECT_EQ(battle.pvpEnemyParty.TotalHp(), 100'000);
    EXPECT_LT(battle.party.TotalHp(), 100'000);
}

TEST(SupportAction, ConditionsTellTheKindsOfActionApart) {
    using enum ActionObserve::ActionType;
    // Tries the types from 0 to 130 in tens, each with the value 1, and lists those that the
    // action meets. Fire meets 120 in a normal attack, but not in a support action.
    const auto conditionsMet = [](const ActionObserve& action) {
        std::vector<int> met;
        for (int type = 0; type <= 130; type += 10)
            if (SupportActionMember::SupportTriggerCheck({.condition_type = type, .condition_value = 1}, action))
                met.push_back(type);
        return met;
    };
    EXPECT_THAT(conditionsMet({Normal, BattleElement::Fire}), ElementsAre(10, 120));
    EXPECT_THAT(conditionsMet({.actionType = Special, .isCritical = true, .isCure = true}), ElementsAre(20, 30, 80));
    EXPECT_THAT(conditionsMet({.actionType = Support, .element = BattleElement::Fire, .isDamage = true}),
                ElementsAre(50, 60, 110));
    EXPECT_THAT(conditionsMet({ClockBreak}), ElementsAre(70));
}

// As co-op will use the rules: its own enemy, HP that is kept elsewhere, and a run of its own.
struct RoomParty : SharedEnemyParty {
    // Less than the 200 that the hero's attack deals, so that attack is announced as a finisher.
    int TotalHp() const override { return 150; }
    int MaxTotalHp() const override { return 5000; }
};

struct RoomEnemy : EnemyUnit {
    using EnemyUnit::EnemyUnit;
    // Adds up the damage and takes off no HP, so the test can see that late hits are passed on as
    // well.
    bool HpCal(int damage) override { return (reported += damage) > 0; }
    int reported = 0;
};

TEST(CoOpSeam, AnEnemyOfTheRoomTakesTheHitsAndPartnersComeAndGo) {
    // Lends its stage and characters to the battle below, which is put together by hand. Being
    // declared first, it outlives that battle.
    RulesBattle cast({.heroes = {{.specials = {{GearMode::Accel, {{{}}}}}}}});
    const auto hero = cast.Unit(0).status.character;
    BattleContainer battle(cast.stage, BattleKind::Coop);
    battle.multiEnemyParty = std::make_unique<RoomParty>();
    battle.units.AddUnit(hero, BattleSide::Player, MotionSet::Standard());
    const auto& enemy = battle.units.AddEnemy<RoomEnemy>(cast.Enemy().status.character, MotionSet::Standard());
    battle.units.UnitStatusSetup();

    std::vector<std::string> told;
    battle.view.FinisherStarted.Connect(&cast, [&](auto&) { told.emplace_back("finisher"); });
    battle.view.HitLanded.Connect(&cast, [&](const BattleHit& hit) {
        told.emplace_back(hit.kind == BattleHit::Kind::LateDamage ? "late hit" : "hit");
    });
    battle.view.UnitDiscarded.Connect(&cast, [&](auto&) { told.emplace_back("gone"); });
    battle.gear.ChangeMode(GearMode::Accel);
    battle.actions.ActNow(0);
    // Long enough for the first of three strikes. The flag set next turns the other two into late
    // hits, which still count towards the 200.
    battle.Update(0.6f);
    battle.multiEnemyParty->isAbrogation = true;
    battle.Update(2);
    EXPECT_EQ(enemy.reported, 200);
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("finisher", "hit", "late hit", "late hit"));

    EXPECT_EQ(battle.units.AddOtherPlayerSupport(hero, MotionSet::Standard()).MemberId(), 2);
    battle.actions.OtherSupport()->StartAction();
    // The new partner takes over id 2 while the old one is still acting, so nobody is reported
    // gone yet. By the time the third has come, both earlier partners have been.
    EXPECT_EQ(battle.units.AddOtherPlayerSupport(hero, MotionSet::Standard()).MemberId(), 2);
    EXPECT_TRUE(told.empty());
    battle.Update(2);
    battle.units.AddOtherPlayerSupport(hero, MotionSet::Standard());
    EXPECT_THAT(told, ElementsAre("gone", "gone"));
}

} // namespace
} // namespace orvane::test
