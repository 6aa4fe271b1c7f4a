// All expected numbers were worked out by hand.

#include "game/data/growth/CharacterStatusCalculator.h"

#include "game/data/character/CharacterData.h"
#include "game/data/character/CharacterGrowth.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Records.h"

#include <gtest/gtest.h>

#include <limits>

namespace orvane::test {
namespace {

using Calculator = CharacterStatusCalculator;
using Stats = std::array<int, 3>; // HP, attack, speed.

// At level 10 the hero has the level values 2001, 1234 and 333. Skill and weapon skill n give buff n.
class CharacterStatusTest : public testing::Test {
    // Every test starts from the same loaded tables, and a test that needs other characters adds
    // them under ids of its own.
    void SetUp() override {
        // A level value is the base plus what the row of that level adds, so HP is 1500 + 501 =
        // 2001. Buffs 1 to 5 are found under the number a skill names as its group. Buff 60 sits
        // in group 6 under an id of its own, so a skill that names 6 finds nothing.
        LoadMasters(R"({
        "master_character": [{"character_id": 1, "hp": 1500, "attack": 1000, "speed": 300}],
        "master_character_growth": [{"character_growth_id": 1, "level": 1},
            {"character_growth_id": 2, "level": 10, "add_hp": 501, "add_attack": 234, "add_speed": 33}],
        "master_weapon": [{"weapon_id": 1, "attack": 200}],
        "master_buff": [{"buff_id": 1, "type": 101, "value": 10}, {"buff_id": 2, "type": 201, "value": 50},
                        {"buff_id": 3, "type": 110, "value": 8}, {"buff_id": 4, "type": 212, "value": 30},
                        {"buff_id": 5, "type": 100, "value": -7},
                        {"buff_id": 60, "buff_group_id": 6, "type": 212, "value": 999}]})");
        // Skill 6 gets details although there is no buff 6, which is a different miss from skill
        // 404 below, for which there are no details either.
        for (int n = 1; n <= 6; ++n) {
            MasterContainer::SetSkillDetailMaster(
                {.skill_detail_id = n, .skill_id = n, .level = 1, .buff_group_id = n});
            MasterContainer::SetWeaponSkillDetailMaster(
                {.weapon_skill_detail_id = n, .weapon_skill_id = n, .buff_group_id = n});
        }
    }
};

// Each limit break is worth 5 percent of the level value, rounded up: two of them add 200.1, hence
// 201, to 2001 HP. The optional separates a hero without a weapon from one whose weapon has no
// skills, since the weapon alone already adds 200 attack.
api::UserCharacter Hero(int limitBreaks, std::vector<int> skills = {},
                        std::optional<std::vector<int>> weaponSkills = {}) {
    api::UserCharacter hero{.character_id = 1, .level = 10, .upper_count = limitBreaks};
    // Slots count from 1 in the order of the list, and an id may be given more than once.
    for (int slot = 0; const int id : skills)
        hero.skills.push_back({.slot_number = ++slot, .skill_id = id, .level = 1});
    if (!weaponSkills) return hero;
    hero.weapon = {.user_weapon_id = 1, .weapon_id = 1};
    for (const int id : *weaponSkills) hero.weapon.user_weapon_skill.push_back({.weapon_skill_id = id});
    return hero;
}

Stats Shown(const auto& character) {
    return {Calculator::GetCharacterHp(character), Calculator::GetCharacterAttack(character),
            Calculator::GetCharacterSpeed(character)};
}

Stats AfterLimitBreak(const CharacterData& character) {
    return {Calculator::GetCharacterLimitBreakHp(character), Calculator::GetCharacterLimitBreakAttack(character),
            Calculator::GetCharacterLimitBreakSpeed(character)};
}

TEST_F(CharacterStatusTest, ShownValuesOfACharacterAndOfItsBareRecord) {
    // A plain {} as the third argument would make an empty optional and so no weapon. This empty
    // list makes Hero hand out weapon 1 without skills.
    const std::vector<int> noSkills;
    // Percentages apply to the level value with its limit break share, and flat buffs and the
    // weapon are added beside them. In the third row attack is 1234 + 124 = 1358, of which 10
    // percent is 135.8, rounded up to 136; the flat 50 and the weapon's 200 make the 250.
    const struct {
        const char* name;
        api::UserCharacter record;
        Stats shown;
    } cases[] = {
        {"plain", Hero(0), {2001, 1234, 333}},
        {"the limit break share is rounded once", Hero(2), {2001 + 201, 1234 + 124, 333 + 34}},
        {"percent spares flat amounts and weapon", Hero(2, {1, 2}, noSkills), {2202, 1358 + 250 + 136, 367}},
        {"percentages are summed before rounding", Hero(0, {1}, {{3}}), {2001, 1234 + 200 + 223, 333 + 27}},
        {"two weapon skills", Hero(1, {}, {{4, 4}}), {2102 + 60, 1296 + 260, 350 + 60}},
        {"a negative share rounds toward zero", Hero(0, {5}), {2001 - 140, 1234, 333}},
        {"other buffs of the group do not count", Hero(0, {6}, {{6}}), {2001, 1434, 333}},
        {"skills without details do not count", Hero(0, {404}, {{404}}), {2001, 1434, 333}},
    };
    // Both overloads must agree as long as a record has no more than three skills.
    for (const auto& c : cases) {
        EXPECT_EQ(Shown(CharacterData(c.record)), c.shown) << c.name;
        EXPECT_EQ(Shown(c.record), c.shown) << c.name;
    }
}

TEST_F(CharacterStatusTest, ExtremeNumbersNeverOverflow) {
    // Base, growth and limit breaks all push the same way, so a sum in plain int would wrap round
    // at either end. The result has to stop at the limit instead.
    for (const int extreme : {std::numeric_limits<int>::min(), std::numeric_limits<int>::max()}) {
        MasterContainer::SetCharacterMaster(
            {.character_id = 9, .growth_group_id = 9, .hp = extreme, .attack = extreme, .speed = extreme});
        MasterContainer::SetCharacterGrowthMaster({.character_growth_id = 9,
                                                   .growth_group_id = 9,
                                                   .level = 1,
                                                   .add_hp = extreme,
                                                   .add_attack = extreme,
                                                   .add_speed = extreme});
        // The limit break count is at its maximum as well, which also strains the preview that
        // counts one more.
        const api::UserCharacter record{.character_id = 9, .level = 1, .upper_count = std::numeric_limits<int>::max()};
        const CharacterData character(record);
        const Stats all{extreme, extreme, extreme};
        EXPECT_EQ(Shown(character), all);
        EXPECT_EQ(Shown(record), all);
        EXPECT_EQ(AfterLimitBreak(character), all);
        // The total adds three values that are each at the limit already, so it needs the same
        // stop.
        EXPECT_EQ(character.GetTotal(), extreme);
    }
}

TEST_F(CharacterStatusTest, OnlyABareRecordCountsAFourthSkill) {
    // Every skill is the flat buff of 50 attack. CharacterData counts three of them, 150, while
    // the bare record counts all four, 200.
    const auto record = Hero(0, {2, 2, 2, 2});
    EXPECT_EQ(Calculator::GetCharacterAttack(CharacterData(record)), 1234 + 150);
    EXPECT_EQ(Calculator::GetCharacterAttack(record), 1234 + 200);
}

TEST_F(CharacterStatusTest, SkillsAndWeaponApplyToAnyBase) {
    // The base is handed in, so neither the level values nor the two limit breaks of the record
    // show up in the result.
    const auto ofBase101 = [](const auto& character) {
        return Stats{Calculator::GetSkillHp(character, 101), Calculator::GetSkillAttack(character, 101),
                     Calculator::GetSkillSpeed(character, 101)};
    };
    auto record = Hero(2, {3, 4}, {{1}});
    // The percentages for attack, 8 from skill 3 and 10 from the weapon skill, are added first: 18
    // percent of 101 is 18.18, which gives 19. Rounding them one by one would give 9 + 11 = 20.
    const Stats armed{101 + 30, 101 + 30 + 200 + 19, 101 + 30 + 9};
    EXPECT_EQ(ofBase101(CharacterData(record)), armed);
    EXPECT_EQ(ofBase101(record), armed);

    record.weapon.weapon_id = 0; // Its skills then count as little as its attack.
    // Without the weapon its 200 attack and the 10 percent of its skill are gone, and 8 percent of
    // 101 rounds up to 9.
    EXPECT_EQ(ofBase101(record), (Stats{101 + 30, 101 + 30 + 9, 101 + 30 + 9}));
}

TEST_F(CharacterStatusTest, AnUnknownCharacterInAnotherPlayersPartyIsReportedAndCountsNothing) {
    const ExpectedError unknown("no character 404");
    const std::array records{Hero(0), api::UserCharacter{.character_id = 404, .level = 10}};
    // The unknown character stands first, so the sum also shows that the members after it are
    // still counted.
    const api::PlayerParty party{.main_character_list = {{.character_id = 404}, {.character_id = 1}}};
    EXPECT_EQ(Calculator::CalcPartyHp(party, 8, records), 2001);
}

TEST_F(CharacterStatusTest, Previews) {
    const CharacterData hero(Hero(2, {1}));
    // One limit break more makes three, or 15 percent: attack is 1234 + 186 = 1420, and the
    // skill's 10 percent is taken from that new value.
    EXPECT_EQ(AfterLimitBreak(hero), (Stats{2001 + 301, 1420 + 142, 333 + 50}));
    // Built from a master row alone, the character has no limit breaks yet, so its preview adds 5
    // percent to the base: 1500 + 75.
    EXPECT_EQ(AfterLimitBreak(CharacterData(MasterContainer::GetCharacterMaster(1))), (Stats{1575, 1050, 315}));
    // The second argument replaces what the level adds and is not put on top of it: 1500 + 601 =
    // 2101, where the present level adds 501.
    EXPECT_EQ(Calculator::GetCharacterLevelUpHp(hero, 601), 2101 + 211);
    // The limit break share follows the new level value, 1301 + 131 = 1432, and the skill's 10
    // percent of that is 143.2, so 144.
    EXPECT_EQ(Calculator::GetCharacterLevelUpAttack(hero, 301), 1301 + 131 + 144);
    EXPECT_EQ(Calculator::GetCharacterLevelUpSpeed(hero, 40), 340 + 34);
}

TEST_F(CharacterStatusTest, ValuesWithoutSkillsStillCountTheWeapon) {
    // Skill and weapon skill would each add a flat 30 to HP and attack, so either of them slipping
    // in would show.
    const auto record = Hero(2, {4}, {{4}});
    EXPECT_EQ(CharacterData::GetUserCharacterHp(record), 2202);
    EXPECT_EQ(CharacterData::GetUserCharacterAttack(record), 1358 + 200);
}

TEST_F(CharacterStatusTest, EachBuffTypeReachesItsColumns) {
    // HP, attack and speed in percent, then the same flat.
    const std::pair<int, std::string_view> table[] = {
        {100, "x....."}, {101, ".x...."}, {102, "......"}, {103, "..x..."}, {110, ".xx..."}, {111, ".x...."},
        {112, "..x..."}, {113, ".xx..."}, {200, "...x.."}, {201, "....x."}, {202, "......"}, {203, ".....x"},
        {210, "...xx."}, {211, "...x.x"}, {212, "...xxx"}, {300, "......"}, {0, "......"}};
    // With a value of 1 a column answers something other than zero exactly when the type reaches
    // it, which yields the row of marks.
    for (const auto [type, marks] : table) {
        std::string found;
        for (const auto column : {Calculator::HpPercent, Calculator::AttackPercent, Calculator::SpeedPercent,
                                  Calculator::HpValue, Calculator::AttackValue, Calculator::SpeedValue})
            found += column({.type = type, .value = 1}) ? 'x' : '.';
        EXPECT_EQ(found, marks) << type;
    }
}

TEST_F(CharacterStatusTest, SharesAreTakenIn32BitFloat) {
    // 16,777,301 becomes the float 16,777,300, so the remainder that would round up is lost.
    EXPECT_EQ(PercentOf(16'777'301, 1), 167'773);
    // Widened to double, 0.1f and 0.05f lie a little too high, and these would round up once more.
    EXPECT_EQ(SupportShare(700), 70);
    EXPECT_EQ(SupportSpeedShare(700), 35);
    // A tenth of 701 is 70.1, and supports are rounded up too.
    EXPECT_EQ(SupportShare(701), 71);
}

TEST_F(CharacterStatusTest, PartyTotalsOfRecordsOrElseOfTheStore) {
    // The first three become main members and the rest supports. The last one has values whose
    // tenth is not whole, 320.5 and 130.5.
    const std::pair<int, int> hpAndAttack[] = {{5000, 2000}, {5100, 2100}, {5200, 2200},
                                               {3000, 1000}, {3100, 1200}, {3205, 1305}};
    api::PlayerParty party;
    std::vector<api::UserCharacter> records;
    for (int id = 11; const auto [hp, attack] : hpAndAttack) {
        MasterContainer::SetCharacterMaster({.character_id = id, .hp = hp, .attack = attack});
        records.push_back({.user_character_id = id, .user_id = 7, .character_id = id, .level = 1});
        UserContainer::SetCharacter(records.back());
        (id <= 13 ? party.main_character_list : party.support_character_list).push_back({.character_id = id});
        ++id;
    }

    // Supports lend 100 + 120 + 131 = 351 attack, and each of the three main members receives all
    // of it.
    EXPECT_EQ(Calculator::CalcPartyAtk(party, 8, records), 6300 + 3 * 351);
    // The HP share, 300 + 310 + 321 = 931, is added once for the whole party.
    EXPECT_EQ(Calculator::CalcPartyHp(party, 8, records), 15300 + 931);
    // Without records the characters come from the store, where they belong to player 7.
    EXPECT_EQ(Calculator::CalcPartyAtk(party, 7, {}), 6300 + 3 * 351);
    EXPECT_EQ(Calculator::CalcPartyHp(party, 8, {}), 0); // Another player's are not in the store.

    party.main_character_list.clear();
    // Lent attack needs a main member to receive it, while the HP share stands by itself.
    EXPECT_EQ(Calculator::CalcPartyAtk(party, 8, records), 0);
    EXPECT_EQ(Calculator::CalcPartyHp(party, 8, records), 931);
}

} // namespace
} // namespace orvane::test
