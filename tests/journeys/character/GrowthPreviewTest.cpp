/*
 * Compares what the growth screens preview with what they show once the server has answered. A
 * seeded generator first prepares a varied player and then picks the items to feed. For each
 * character in the roster the test feeds, breaks the limit and feeds again, and each of these
 * steps records the promised texts before confirming and compares them afterwards. Later steps
 * build on the state that earlier ones left.
 */
#include "engine/scene/World.h"
#include "game/data/items/Materials.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "tests/support/Growth.h"

#include <gtest/gtest.h>
#include <random>

namespace orvane::test {

namespace {

constexpr std::array roster{1011, 1012, 1021, 1022, 1031, 1032, 1041, 1042, 1051, 1052, 1061, 1062};
constexpr std::array valueNames{"Hp", "Atk", "Spd"};

// Every character at a random level, with random limit breaks, skill levels and weapons.
void PrepareAtRandom(sample::Player& player, sample::Possessions owned, std::mt19937& random) {
    using CommonConstant::RESOURCE_TYPE;
    for (const int id : roster) owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (const int id : {1001, 1002, 1003, 1004, 2002})
        owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = id, .number = 200});
    for (api::UserCharacter& character : player.characters) {
        // The remainders give 0 to 2 limit breaks, 0 to 99 experience and, below, skill levels
        // from 1 to 3.
        character.upper_count = random() % 3;
        character.exp = random() % 100;
        for (api::UserSkill& skill : character.skills) skill.level = 1 + random() % 3;
        owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = 1 + static_cast<int>(random() % 8), .number = 1});
        // Relies on the weapon just received being the last in the list. The weapons of the other
        // draws stay with nobody.
        if (random() % 2) player.weapons.back().user_character_id = character.user_character_id;
    }
}

// The previewed text where one is shown, and else the present one.
std::string Promised(const std::string& preview, const std::string& present) {
    return TextOf(Shown(preview) ? preview : present);
}

void FeedAtRandom(std::mt19937& random) {
    Tap("ExpValueUpButton");
    Tap("PlusButton1");
    // Makes 0 to 4 attempts. An attempt on a row whose button does not work is used up without a
    // tap, so the loop ends even when nothing more can be chosen.
    for (int taps = random() % 5; taps > 0; --taps)
        if (const auto plus = fmt::format("PlusButton{}", 1 + random() % 4); Works(plus)) Tap(plus);
    if (random() % 6 == 0 && Works("AllSelectButton")) Tap("AllSelectButton");

    std::map<std::string, std::string> promised{{"NeedExpText", TextOf("NeedExpText")}};
    const std::string level = TextOf("LevelGauge/LvText");
    // The preview replaces just the part before the slash: a preview of "5" over "3/20" promises
    // "5/20". The level text must contain a slash then, since substr throws on npos.
    promised["LevelGauge/LvText"] = Shown("LeveUpText") ? TextOf("LeveUpText") + level.substr(level.find('/')) : level;
    for (const std::string name : valueNames)
        promised["StatusPanel/" + name + "Text"] = Promised(name + "UpText", "StatusPanel/" + name + "Text");
    // What should remain is the owned number less the chosen one, so 200 owned and 3 chosen
    // promise "197".
    for (const std::string row : {"1", "2", "3", "4"})
        promised["NumberMaX" + row] =
            std::to_string(std::stoi(TextOf("NumberMaX" + row)) - std::stoi(TextOf("SelectSum" + row)));

    Tap("CharacterLevelUpPanel/OkButton");
    RunUntil(PlayerMayAct());
    for (const auto& [part, text] : promised) EXPECT_EQ(TextOf(part), text) << part;
    Tap("CharacterLevelUpPanel/CloseButton");
}

void BreakLimit() {
    Tap("LimitBreakButton");
    Tap("ItemFrame2");
    const int left = CountMaterial(2002) - std::stoi(TextOf("RequiredSum"));
    std::map<std::string, std::string> promised;
    for (const std::string name : valueNames) promised["StatusPanel/" + name + "Text"] = TextOf("After" + name);

    Tap("LimitBreakExecutPanel/OkButton");
    Tap("CharacterLimitBreakPanel");
    for (const auto& [part, text] : promised) EXPECT_EQ(TextOf(part), text) << part;
    EXPECT_EQ(CountMaterial(2002), left);
}

TEST(GrowthPreview, WhatItPromisesIsWhatTheServerGives) {
    // The fixed seed makes a failure repeatable. The same generator serves the preparation and the
    // feeding, so an added or removed draw changes everything drawn after it.
    std::mt19937 random(2012);
    Journey journey(OnTab(StrengthType::Character, [&](sample::Player& player, sample::Possessions owned) {
        PrepareAtRandom(player, owned, random);
    }));
    for (const int id : roster) {
        SCOPED_TRACE(id);
        OpenDetail({id});
        FeedAtRandom(random);
        BreakLimit();
        // Feeds up to twice more, so the previews are also checked on the state after the limit
        // break.
        for (int meal = 0; meal < 2 && Works("ExpValueUpButton"); ++meal) FeedAtRandom(random);
        Tap("DetailStage/BackButton");
    }
}

} // namespace

} // namespace orvane::test
