/*
 * Follows the buttons that lead from home to the pages and measures the time until the player can
 * act there. The first test goes through the home screen's buttons and then the menu's, returning
 * home after each. The second has the server refuse three pages and expects a message and the way
 * home. The third measures the start of each quest up to the dialog that sends out a party.
 */
#include "engine/base/Clock.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// In game time, so without what the network takes.
double SecondsUntil(const Condition& condition) {
    // The clock starts when this is called, so the callers tap first and the tap itself is not
    // counted.
    const double start = Clock::Time();
    RunUntil(condition);
    return Clock::Time() - start;
}

// A scene counts as open only when the player may act in it, so the time under the cover is
// included. The name is captured by copy, because the condition is used after this function has
// returned.
Condition IsOpen(std::string scene) {
    return {scene + " is open", [scene] { return Scene(scene) && PlayerMayAct(); }};
}

TEST(DoorsJourney, EveryMenuLeadsToItsPageAndHomeWithinASecond) {
    Journey journey(Start{});
    journey.SlowDown(0); // Whatever the other journeys play on.
    // Ends on the home page, where the next button has to be found.
    const auto goThereAndBack = [](const char* button, const char* scene) {
        Tap(button);
        EXPECT_LT(SecondsUntil(IsOpen(scene)), 1) << button;
        Tap("HomeButton");
        EXPECT_LT(SecondsUntil(IsOpen("MyPageScene")), 1) << "home from " << scene;
    };
    for (const auto& [button, scene] : {std::pair{"QuestButton", "QuestScene"},
                                        {"PartyButton", "PartyScene"},
                                        {"CharacterStrengthButton", "StrengthScene"},
                                        {"LotteryButton", "LotteryScene"},
                                        {"ShopButton", "ShopScene"},
                                        {"MultiButton", "MultiTopScene"},
                                        {"PvPButton", "PvpScene"},
                                        {"PresentButton", "PresentBoxScene"},
                                        {"ChallengeButton", "ChallengeScene"}})
        goThereAndBack(button, scene);
    for (const auto& [button, scene] : {std::pair{"PlayerInfoButton", "PlayerInfoScene"},
                                        {"GuardianStrengthButton", "StrengthScene"},
                                        {"AutoRunModeButton", "ItemScene"},
                                        {"FriendButton", "FriendScene"},
                                        {"NovelButton", "NovelSelectScene"}}) {
        // The menu must be opened again for each entry, since the last trip ended on a freshly
        // opened home page.
        Tap("MenuButton");
        StepSeconds(1);
        goThereAndBack(button, scene);
    }
}

TEST(DoorsJourney, APageThatTheServerRefusesLeadsBackHome) {
    Journey journey(Start{});
    for (const auto& [button, call] :
         {std::pair{"PartyButton", "character/get"}, {"PvPButton", "pvp/top"}, {"PresentButton", "present/get"}}) {
        // Set before the tap, because the tap is what sends the call. Only the next call fails, so
        // each page needs its own refusal.
        journey.Server().FailNext(call, Failure::Refused);
        Tap(button);
        RunUntil(Reads("処理に失敗しました。"));
        StepSeconds(0.5);
        Picture("refused_page");
        TapLabel("閉じる");
        ArriveAt("MyPageScene");
    }
}

TEST(DoorsJourney, AQuestTakesItsFirstOrderWithinSixSeconds) {
    constexpr std::array quests{101, 102, 103, 104, 201, 202, 203, 204};
    for (const int quest : quests) {
        // Marks all quests before this one in the list as cleared: for 201 these are 101 to 104,
        // for 101 none. Each quest gets a new journey, so nothing from an earlier one carries
        // over.
        Journey journey(Start{.scene = "QuestScene", .prepare = [&](sample::Player& player, sample::Possessions owned) {
                                  for (const int before : quests)
                                      if (before < quest) MarkCleared(player, owned, {before});
                              }});
        journey.SlowDown(0);
        // Chosen by its place in the list and not by its number, so `quest` names the right one
        // only while the newest quest stands first.
        ChooseQuest(QuestNames().at(0));
        Tap("QuestHelper");
        TapLabel("クエスト開始");
        EXPECT_LT(
            SecondsUntil({"a party can be sent out", [] { return Shown("QuestMapSortieDialog") && PlayerMayAct(); }}),
            6)
            << quest;
    }
}

} // namespace
} // namespace orvane::test
