/*
 * Measures how growth outside a battle changes the next one. Each measurement starts its own
 * journey, applies one kind of growth, enters a battle and records the party's HP and the first
 * damage to an enemy. An ungrown run serves as the baseline for the three others.
 */
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/data/character/CharacterData.h"
#include "tests/support/Battles.h"
#include "tests/support/Growth.h"
#include "tests/support/RulesBattle.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

struct Strength {
    int partyHp = 0;
    int firstHit = 0;
};

// Tika alone, so that every hit on an enemy is hers.
void PrepareTikaAlone(sample::Player& player, sample::Possessions owned) {
    PrepareForGrowth(player, owned);
    owned.FormParty(CommonConstant::PARTY_TYPE::QUEST, 1, {player.characters.front().user_character_id});
}

Strength InTheNextBattleAfter(const std::function<void()>& growth) {
    Journey journey(OnTab(StrengthType::Character, PrepareTikaAlone));
    OpenDetail({1011});
    growth();
    Tap("DetailStage/BackButton");

    EnterBattle(journey);
    // The same draw value in each run keeps luck out of the comparison.
    FixDraws(0.5);
    Strength strength{.partyHp = PresentBattle().stage->player_party.hp_max_total};
    Owner listener;
    // Connected before the battle begins, so that the first hit cannot be missed.
    PresentBattle().view.HitLanded.Connect(&listener, [&](const BattleHit& hit) {
        // The cast skips hits on the player's own units. A hit of 0 leaves firstHit at 0, so the
        // next one on an enemy is taken instead.
        if (strength.firstHit == 0 && dynamic_cast<const EnemyUnit*>(&hit.target)) strength.firstHit = hit.value;
    });
    BeginBattle();
    RunUntil({"she has hit an enemy", [&] { return strength.firstHit > 0; }});
    return strength;
}

TEST(RaisedCharacter, IsStrongerInTheNextBattle) {
    const Strength plain = InTheNextBattleAfter([] {});
    const Strength levelled = InTheNextBattleAfter([] { FeedSmallPhials(10); });
    const Strength broken = InTheNextBattleAfter(BreakLimitOnce);
    const Strength armed = InTheNextBattleAfter([] {
        PickWeapon(8);
        Tap("EquipmentChangeButton");
    });

    // A limit break reaches a battle only through the HP that the server gives the party.
    for (const Strength& raised : {levelled, broken}) EXPECT_GT(raised.partyHp, plain.partyHp);
    for (const Strength& raised : {levelled, armed}) EXPECT_GT(raised.firstHit, plain.firstHit);
}

} // namespace

} // namespace orvane::test
