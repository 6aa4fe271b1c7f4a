/*
 * Checks how a character's data is put together from master rows and, if there is one, the
 * player's record. SetUp loads a small set of masters, and the tests build characters from a
 * master row, a record, an enemy row or nothing. Record values take precedence where they are
 * usable, and the masters fill in the rest. Setters write to the record as well, so a character
 * can be rebuilt from it.
 */
#include "game/data/character/CharacterData.h"

#include "game/data/master/MasterContainer.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::BATTLE_MODE;
using testing::ElementsAre;

class CharacterDataTest : public testing::Test {
    void SetUp() override {
        // The gaps are deliberate: an empty and a repeated skill, a special attack 0, and ids 404
        // that have no row of their own. Growth group 5 ends at level 2, and character 2 has
        // neither skills nor special attacks.
        LoadMasters(R"({
        "master_character": [
            {"character_id": 1, "growth_group_id": 5, "hp": 100, "attack": 50, "defense": 20, "speed": 10,
             "skill_id_json": "[12,,31,12]", "special_attack_id_json": "[101,0,205,404,307]", "support_action_id": 1},
            {"character_id": 2, "support_action_id": 404}],
        "master_character_growth": [
            {"character_growth_id": 1, "growth_group_id": 5, "level": 1, "add_hp": 1},
            {"character_growth_id": 2, "growth_group_id": 5, "level": 2, "required_exp": 30,
             "add_hp": 9, "add_attack": 7, "add_defense": 5, "add_speed": 3}],
        "master_enemy": [{"enemy_id": 6, "level": 8, "hp": 900, "attack": 70, "name": "Slime"}],
        "master_skill": [{"skill_id": 12}, {"skill_id": 31}],
        "master_skill_detail": [{"skill_detail_id": 1, "skill_id": 12, "level": 1, "buff_group_id": 71},
                                {"skill_detail_id": 2, "skill_id": 12, "level": 2, "buff_group_id": 72}],
        "master_special_attack": [{"special_attack_id": 101, "mode": 1}, {"special_attack_id": 205, "mode": 2},
                                  {"special_attack_id": 307, "mode": 3}],
        "master_support_action": [{"support_action_id": 1}, {"support_action_id": 2}]})");
    }
};

// Reads the first four slots by zero-based index; an empty slot shows as 0.
std::vector<long> Skills(const CharacterData& c) {
    return Ids(
        std::array{c.GetCharacterSkill(0), c.GetCharacterSkill(1), c.GetCharacterSkill(2), c.GetCharacterSkill(3)},
        &CharacterSkillData::SkillId);
}

TEST_F(CharacterDataTest, AMasterRowAloneIsALevelOneCharacter) {
    const CharacterData character(MasterContainer::GetCharacterMaster(1));
    // The empty second entry keeps its place, so 31 stays in the third slot. The fourth entry
    // repeats 12 and yields nothing.
    EXPECT_THAT(Skills(character), ElementsAre(12, 0, 31, 0));
    EXPECT_EQ(character.GetCharacterSkill(0)->BuffGroupId(), 71);
    // An integer argument is a position among the usable special attacks: 0 and 404 drop out of
    // the list, which leaves 101, 205 and 307. A BATTLE_MODE argument looks for the matching mode
    // instead.
    EXPECT_EQ(character.GetSpecialAttack(2)->SpecialAttackId(), 307);
    EXPECT_EQ(character.GetSpecialAttack(BATTLE_MODE::CHARGE)->SpecialAttackId(), 205);
    EXPECT_FALSE(character.GetSpecialAttack(BATTLE_MODE::BULLET_TIME) || character.GetWeapons(0));
    EXPECT_FALSE(character.LeaderSkill()->MasterData());
    EXPECT_EQ(character.Hp(), 101);
}

TEST_F(CharacterDataTest, ARecordBringsItsOwnLevelsAndSkills) {
    const CharacterData character(api::UserCharacter{
        .character_id = 1,
        .level = 2,
        .special_attacks = {{.mode = 2, .special_attack_id = 205, .level = 4}},
        .skills = {{.slot_number = 3, .skill_id = 12, .level = 2}, {.slot_number = 1, .skill_id = 31}}});

    // The record's skills replace the master's list altogether. Their slot numbers count from one,
    // so slot 3 is index 2.
    EXPECT_THAT(Skills(character), ElementsAre(31, 0, 12, 0));
    EXPECT_EQ(character.GetCharacterSkill(2)->BuffGroupId(), 72);
    // The record covers mode 2 only; the attack for the other mode still comes from the master, at
    // level 1.
    EXPECT_EQ(character.GetSpecialAttack(BATTLE_MODE::ACCEL)->Level(), 1);
    EXPECT_EQ(character.GetSpecialAttack(BATTLE_MODE::CHARGE)->Level(), 4);
    // Only the row of the current level is added, not the sum of the rows up to it: hp is 100 + 9
    // = 109, without the 1 from level 1.
    EXPECT_THAT((std::array{character.Hp(), character.Attack(), character.Defense(), character.Speed()}),
                ElementsAre(109, 57, 25, 13));
    EXPECT_EQ(character.GetLevelUpNeedExp(2), 30);
}

TEST_F(CharacterDataTest, WithoutAListOfSpecialAttacksTheRecordsAreIgnored) {
    const CharacterData character(
        api::UserCharacter{.character_id = 2, .special_attacks = {{.mode = 1, .special_attack_id = 101}}});
    EXPECT_FALSE(character.GetSpecialAttack(BATTLE_MODE::ACCEL));
}

TEST_F(CharacterDataTest, RaisedSkillsSurviveARebuildFromTheRecord) {
    CharacterData character(api::UserCharacter{.character_id = 1,
                                               .special_attacks = {{.mode = 2, .special_attack_id = 205, .level = 1}},
                                               .skills = {{.slot_number = 1, .skill_id = 12, .level = 1}}});
    character.SetCharacterSkill({.slot_number = 1, .skill_id = 12, .level = 2}, 0);
    character.SetCharacterSkill({.slot_number = 3, .skill_id = 31, .level = 1}, 2);
    character.SetSpecialAttack({.mode = 2, .special_attack_id = 205, .level = 5});

    // The second character is built from the record alone, which proves that the setters changed
    // the record and not just the loaded skills.
    for (const CharacterData& each : {character, CharacterData(*character.UserData())}) {
        EXPECT_THAT(Skills(each), ElementsAre(12, 0, 31, 0));
        EXPECT_EQ(each.GetCharacterSkill(0)->Level(), 2);
        EXPECT_EQ(each.GetSpecialAttack(BATTLE_MODE::CHARGE)->Level(), 5);
    }
    // Index 5 lies beyond the four slots that Skills reads, and the skill turns up in the last of
    // them.
    character.SetCharacterSkill({.slot_number = 6, .skill_id = 12}, 5);
    EXPECT_THAT(Skills(character), ElementsAre(12, 0, 31, 12));
}

TEST_F(CharacterDataTest, AnUpgradedSupportActionWinsWhenItIsKnown) {
    // Both 0 and the unknown 404 fall back to the master's support action 1; the known 2 replaces
    // it.
    for (const auto [recorded, effective] : {std::pair{0, 1}, {2, 2}, {404, 1}}) {
        const CharacterData character(api::UserCharacter{.character_id = 1, .support_action_id = recorded});
        EXPECT_EQ(character.SupportAction()->SupportActionId(), effective) << recorded;
        EXPECT_EQ(character.SupportActionId(), effective) << recorded;
    }
    // Here the master's own action is the unknown 404, so nothing is left to fall back to.
    EXPECT_FALSE(CharacterData(api::UserCharacter{.character_id = 2}).SupportAction());
}

TEST_F(CharacterDataTest, AnEnemyAndAnEmptySlotAnswerWithoutAMasterRow) {
    const CharacterData enemy(MasterContainer::GetEnemyMaster(6));
    EXPECT_EQ(enemy.Name(), "Slime");
    // An enemy takes its values straight from its row, so the arguments of GetAttack make no
    // difference to the 70.
    EXPECT_THAT((std::array{enemy.EnemyId(), enemy.CharacterId(), enemy.Level(), enemy.Hp(), enemy.MaxHp(),
                            enemy.GetAttack(99, 99)}),
                ElementsAre(6, 0, 8, 900, 900, 70));
    EXPECT_FALSE(enemy.GetWeapons(0) || enemy.GetCharacterSkill(0) || enemy.SupportAction());

    const CharacterData empty;
    EXPECT_THAT((std::array{empty.EnemyId(), empty.Level(), empty.GetTotal()}), ElementsAre(-1, 1, 0));
    // An empty slot has default numbers but no row to take a name from.
    EXPECT_ANY_THROW(empty.Name());
}

TEST_F(CharacterDataTest, ALevelThatTheTableLacksIsReportedAndAddsNothing) {
    // The missing growth row is reported as an error, and hp stays at the base of 100.
    ExpectedError missing("Growth group 5 has no level 3");
    EXPECT_EQ(CharacterData(api::UserCharacter{.character_id = 1, .level = 3}).Hp(), 100);
}

} // namespace
} // namespace orvane::test
