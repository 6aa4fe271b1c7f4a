/*
 * Takes presents out of the box one by one and all at once, and checks the rows, badges, balances
 * and history against the sample server. Most journeys start in a box filled with chosen gifts and
 * then make something go wrong: no room, a present that is gone, an unknown code or a term that
 * has run out. What could not be taken must stay in the list. The last journey runs a window that
 * fills itself and never calls present/receive.
 */
#include "game/data/user/UserContainer.h"
#include "game/screens/rewards/presents/PresentBoxController.h"
#include "game/waiting/ui/PresentBoxWindow.h"
#include "tests/journeys/rewards/Rewards.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::RESOURCE_TYPE;
using testing::ElementsAre;

constexpr auto names = "NameTextArea/Text";
constexpr std::int64_t minute = 60, hour = 60 * minute;

// Starts with just these gifts in the box, as the presents already there are cleared first. amend
// runs last, when the gifts lie in the box, so it can change them by index. The lambda copies both
// arguments because it runs after this function has returned.
Start InTheBox(std::vector<sample::Gift> gifts, std::function<void(sample::Player&)> amend = {}) {
    return {.scene = "PresentBoxScene", .prepare = [=](sample::Player& player, sample::Possessions owned) {
                player.presents.clear();
                for (const sample::Gift& gift : gifts) owned.PutInPresentBox(gift, "運営からの贈り物です。");
                if (amend) amend(player);
            }};
}

TEST(PresentJourney, TheLoginBonusesAreTakenOneAndAll) {
    Journey journey;
    journey.WarmDevice();
    WalkHome();
    for (int day = 0; day < 2; ++day) {
        journey.Server().AdvanceTime(24 * hour);
        journey.Restart();
        WalkHome();
    }
    // Taken after the logins and before the first present is received, so the 60 quartz further
    // down come from the presents alone.
    const sample::Player before = journey.OnServer();
    EXPECT_EQ(TextOf("PresentButton/Badge/Text"), "5");
    Tap("PresentButton");
    ArriveAt("PresentBoxScene");
    CalmPicture("reward_presents");
    EXPECT_EQ(RowTexts(names).back(), "クォーツ x 30") << "the oldest comes last";

    TapLabel("受け取る");
    RunUntil(Reads("1件のプレゼント"));
    CalmPicture("reward_present_received");
    Acknowledge("1件のプレゼント");
    // Three texts read as one string: four presents left in the heading, then 4 on the tab and 4
    // on the home badge.
    EXPECT_EQ(TextOf("NumberText") + TextOf("PresentTab/Badge/Text") + TextOf("HomeButton/Badge/Text"),
              "未取得：4件44");

    Tap("AllButton");
    Acknowledge("4件のプレゼント");
    CalmPicture("reward_presents_empty");
    EXPECT_TRUE(Reads("受け取れるプレゼントはありません"));
    EXPECT_FALSE(Works("AllButton"));
    EXPECT_EQ(journey.OnServer().freeQuartz, before.freeQuartz + 60);
    EXPECT_EQ(TextOf("JewelArea/NumText"), std::to_string(before.freeQuartz + 60));
    EXPECT_EQ(UserContainer::GetUserGoodsId(1)->number, 1 + 3); // Three tickets are on the beginner's sheet.
    EXPECT_EQ(UserContainer::GetUserMaterialId(1002)->number, Held(journey, 1002));

    Tap("HistoryTab");
    CalmPicture("reward_present_history");
    EXPECT_EQ(TextOf("NumberText"), "5/50 件");
    EXPECT_EQ(RowTexts("DateTimeTextLongArea/Text").front(), "2030/04/03 受け取り済");
}

TEST(PresentJourney, EachKindHasItsIconAndTimeAndAVoiceIsUnlocked) {
    Journey journey(InTheBox({{.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1},
                              {.type = RESOURCE_TYPE::GUARDIAN, .id = 2, .number = 1},
                              {.type = RESOURCE_TYPE::CHARACTER, .id = 1052, .number = 1},
                              {.type = RESOURCE_TYPE::CHARACTER_VOICE, .id = 101103, .number = 1},
                              {.type = RESOURCE_TYPE::MONEY, .number = 3},
                              {.type = RESOURCE_TYPE::MONEY, .number = 4},
                              {.type = RESOURCE_TYPE::MONEY, .number = 5},
                              {.type = RESOURCE_TYPE::MONEY, .number = 6}},
                             [](sample::Player& player) {
                                 // The time left is rounded up: 25 hours give 2 days, 24 hours are
                                 // still told in hours, 90 minutes give 2 hours. Presents after
                                 // the first four keep their limit of 30 days.
                                 for (int row = 0; const auto left : {25 * hour, 24 * hour, 90 * minute, 50 * minute})
                                     player.presents[row++].limit_time = testDate + left;
                             }));
    CalmPicture("reward_present_kinds");
    EXPECT_THAT(RowTexts("DateTimeTextShortArea/Text"),
                ElementsAre("残り2日", "残り24時間", "残り2時間", "残り50分", "残り30日"));

    // Five of the eight presents have rows so far. Scrolling fills used rows with other presents,
    // so whatever the former kind switched on has to be switched off again.
    for (int drag = 0; drag < 2; ++drag) Drag(Vec2{0, -300}, Vec2{0, 150});
    StepSeconds(2);
    EXPECT_EQ(RowTexts(names).back(), "コイン x 6");
    const auto frame = ListOnShow()->Cells().back()->GetNode().Find("Bg/IconFrame");
    EXPECT_TRUE(frame && !frame->IsActive()) << "the row has shown a guardian before";

    journey.Server().AmendNext("present/receive", R"({"update_user": {}})");
    Tap("AllButton");
    Acknowledge("8件のプレゼント");
    EXPECT_TRUE(UserContainer::GetCharacterVoice(UserContainer::GetUserCharacterId(1011), 101103));
}

TEST(PresentJourney, AFullWeaponBoxKeepsTheWeaponAndOffersTheSaleAndTheShop) {
    Journey journey(
        InTheBox({{.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1}, {.type = RESOURCE_TYPE::MONEY, .number = 100}},
                 [](sample::Player& player) { player.weaponLimit = 4; }));
    // Receiving all takes what fits and tells of the rest: the 100 coins raise 5000 to 5100, while
    // the weapon finds no room and stays in the list.
    Tap("AllButton");
    RunUntil(Reads("1件のプレゼントを受け取りました"));
    CalmPicture("reward_present_some_received");
    Tap("OkButton");
    RunUntil(Reads("武器の所持上限"));
    CalmPicture("reward_present_weapons_full");
    EXPECT_EQ(TextOf("CoinArea/NumText"), "5100");
    Acknowledge("武器の所持上限", "YesButton");
    EXPECT_THAT(RowTexts(names), ElementsAre("暁針アウローラ x 1"));

    TapLabel("受け取る");
    TapLabel("武器売却");
    ArriveAt("StrengthScene");
    EXPECT_TRUE(Shown("WeaponListPanel"));

    JumpTo("PresentBoxScene");
    TapLabel("受け取る");
    TapLabel("ショップ");
    ArriveAt("ShopScene");
}

TEST(PresentJourney, WhatComesWithARefusalCounts) {
    Journey journey(InTheBox({{.type = RESOURCE_TYPE::MONEY, .number = 100}}));
    // Empties the box after the list has loaded, so the row on show asks for a present that is
    // gone. The 5250 coins in the answer must be shown all the same, and the row must go.
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) { player.presents.clear(); });
    journey.Server().AmendNext("present/receive",
                               R"({"coin": 5250, "quartz": {"quartz_free": 8}, "receive_count": 1})");
    TapLabel("受け取る");
    RunUntil(Shown("OkButton"));
    Tap("OkButton");
    EXPECT_EQ(TextOf("CoinArea/NumText"), "5250");
    EXPECT_TRUE(RowTexts(names).empty());
}

TEST(PresentJourney, WhatCannotBeTakenStaysInTheList) {
    Journey journey(InTheBox({{.type = RESOURCE_TYPE::MONEY, .number = 999'999'999}}));
    TapLabel("受け取る");
    Acknowledge("所持数の上限を越えて");
    EXPECT_EQ(journey.OnServer().coin, 5000);

    {
        // The expected error lives only for this block, so the wait for the answer that causes it
        // has to stay inside the braces too.
        const ExpectedError unknownCode("無効なステータス番号");
        journey.Server().AmendNext("present/receive", R"({"receive_error_code": 2})");
        TapLabel("受け取る");
        RunUntil(LineIsQuiet());
        Step(5);
    }
    EXPECT_EQ(LayerController::DialogCount(), 0);

    // The present was put in with 30 days to go, so this brings the server's clock to the end of
    // its term. The refusal leaves the row in the list.
    journey.Server().AdvanceTime(30 * 24 * hour);
    TapLabel("受け取る");
    Acknowledge("受け取り期限を過ぎています");
    EXPECT_EQ(RowTexts(names).size(), 1u);
}

TEST(PresentJourney, TheTrialWindowNeedsNoServer) {
    Journey journey(InTheBox({}));
    Node& canvas = *World::Current().FindActive("Canvas");
    // The scene's own box goes first: the window brings nodes of the same names, and a lookup by
    // name could otherwise find the wrong one.
    canvas.Child("PresentBox")->Destroy();
    PresentBoxWindow& window = PresentBoxWindow::Create(canvas);
    window.Open();
    CalmPicture("reward_present_window");
    EXPECT_EQ(TextOf("NumberText"), "未取得：1000件");
    // One press takes 10 of the 1000 presents, and the last check of this test shows that
    // present/receive was not called for it.
    Tap("AllButton");
    Acknowledge("10件のプレゼント");
    EXPECT_EQ(RowTexts(names).front(), "課金石 x 1000");

    Tap("HistoryTab");
    window.GetNode().GetBelow<PresentBoxController>()->HistoryTab().CompleteLocally();
    Acknowledge("1000件の履歴を削除しました");
    EXPECT_TRUE(Reads("プレゼント履歴がありません"));
    EXPECT_EQ(CountCalls(journey.Server(), "present/receive"), 0);
}

} // namespace
} // namespace orvane::test
