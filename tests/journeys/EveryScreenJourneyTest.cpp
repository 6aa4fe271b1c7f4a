/*
 * Looks for faults that any screen might have. The first test gives a player a long name and huge
 * possessions, then takes a picture of eighteen scenes and asks each for its music. The second
 * presses a button built for the purpose, before and after it has something to do. The third jumps
 * to three scenes and leaves them by the header's back button.
 */
#include "game/framework/scene/SceneSwitcher.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "game/server/CommonConstant.h"
#include "game/ui/Button.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// The longest name that a player may take, and more of everything than anybody will ever have.
void GrowRich(sample::Player& player, sample::Possessions owned) {
    using RESOURCE_TYPE = CommonConstant::RESOURCE_TYPE;
    player.name = "時計塔のねじまき職人見習いです";
    player.coin = 999'999'999;
    // Together they make 9,999,998, so the sum still has seven digits.
    player.freeQuartz = player.paidQuartz = 4'999'999;
    player.followerCount = 9'999'999;
    for (const int id : {1052, 1012, 1062, 1051})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (const int id : {1, 2, 3}) owned.Receive({.type = RESOURCE_TYPE::ITEM, .id = id, .number = 999'999});
    for (const int id : {1001, 1004, 2001, 3001, 8001})
        owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = id, .number = 999'999});
    for (const int id : {1, 3, 5}) owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = id, .number = 1});
    // These gifts go into the present box and are not received, so they lengthen the list there.
    for (int count = 0; count < 120; ++count)
        owned.PutInPresentBox({.type = RESOURCE_TYPE::MONEY, .number = 99'999'999},
                              "長いあいだのご愛顧への感謝の贈り物です。");
}

// `Picture` fails for what runs over, lies over something else or cannot be pressed.
TEST(EveryScreen, HasItsMusicAndHoldsTheLongestNameAndTheLargestNumbers) {
    const Journey journey(Start{.prepare = GrowRich});
    for (const char* scene :
         {"MyPageScene", "QuestScene", "PartyScene", "StrengthScene", "LotteryScene", "ShopScene", "ItemScene",
          "FriendScene", "PlayerInfoScene", "PresentBoxScene", "ChallengeScene", "PvpScene", "PvpLogScene",
          "PvpMapEditScene", "MultiTopScene", "MultiYellTreasureBoxScene", "NovelSelectScene", "MigrationScene"}) {
        SceneSwitcher::ChangeScene(scene);
        // The scene is awaited first, because `PlayerMayAct` does not say which scene the player
        // may act in.
        RunUntil(Scene(scene));
        RunUntil(PlayerMayAct());
        StepSeconds(1);
        Picture(std::string("rich_") + scene);
        EXPECT_FALSE(CueSoundDriver::Get().Manager().PhrasesOfChannel("bgm").empty()) << scene << " has no music";
    }
}

TEST(EveryScreen, HasNoButtonThatActsInSilence) {
    const Journey journey(Start{});
    // Belongs to no screen, so the test does not depend on how any real button is set up.
    Button& button =
        *Build(R"(<Template name="Silent" as="Button" sprite="button_primary" size="200 80" sound=""/>)").Get<Button>();
    RunUntil({"the cover has gone", [&] { return IsWithinReach(button.GetNode()); }});
    Tap(button.GetNode()); // It does nothing yet.
    // From here on the button acts, though the handler is empty: having one is enough.
    button.Clicked.Connect(&button, [] {});
    // Declared only after the first tap. Had that tap already raised the error, nothing would have
    // excused it and the test would fail.
    const ExpectedError silence("Silent was pressed without a sound");
    Tap(button.GetNode());
}

TEST(EveryScreen, ToWhichNoButtonLeadsIsLeftByTheHeader) {
    const Journey journey(Start{});
    // The test jumps to these scenes, so no earlier page is there to return to by a button's path.
    // The header must lead to a fixed place, which for `MultiReadyScene` is not home.
    for (const auto& [scene, wayBack] : {std::pair{"CharacterInfoScene", "MyPageScene"},
                                         {"GuardianInfoScene", "MyPageScene"},
                                         {"MultiReadyScene", "MultiTopScene"}}) {
        JumpTo(scene);
        Tap("BackButtonArea/BackButton");
        ArriveAt(wayBack);
    }
}

} // namespace
} // namespace orvane::test
