/*
 * Plays the item screen by tapping named nodes and labels against a sample server, and compares
 * what is shown with what that server holds. Where a journey needs a particular player, it is
 * prepared before the screen loads; a change made on the server afterwards leaves the screen with
 * old data, and that brings about a refusal. Acknowledge closes a dialog and lets the screen
 * settle, so the checks after it read the updated list.
 */
#include "engine/ui/Image.h"
#include "game/screens/rewards/items/ItemLists.h"
#include "game/screens/rewards/items/UserItemUseDialog.h"
#include "tests/journeys/rewards/Rewards.h"
#include "tests/support/TestDate.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using CommonConstant::RESOURCE_TYPE;
using testing::ElementsAre;

TEST(ItemJourney, APotionFillsTheStaminaOnce) {
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions) { player.stamina = 2; }});
    Tap("MenuButton");
    TapLabel("アイテム");
    ArriveAt("ItemScene");
    CalmPicture("reward_items");
    Tap("UseButton");
    Acknowledge("スタミナ薬・小を使用しますか？", "NoButton");

    Tap("UseButton");
    CalmPicture("reward_item_use");
    Tap("YesButton");
    RunUntil(Reads("スタミナがMAXになりました"));
    // Read while the dialog is still open: the stamina already stands at 20, but the count of
    // potions falls from 3 to 2 only once the dialog is acknowledged.
    EXPECT_EQ(TextOf("StaminaArea/NumText") + TextOf("AmountText"), "20/20所持数：3");
    Acknowledge("スタミナがMAXになりました");
    EXPECT_EQ(TextOf("AmountText"), "所持数：2");
    EXPECT_EQ(journey.OnServer().stamina, 20);

    Tap("UseButton");
    // With full stamina the use is turned down on the device, so item/use has still been called
    // just once, for the first potion.
    Acknowledge("スタミナがMAXのため");
    EXPECT_EQ(CountCalls(journey.Server(), "item/use"), 1);
}

TEST(ItemJourney, ARefusedUseIsToldAndTheListCorrected) {
    Journey journey(Start{.scene = "ItemScene",
                          .prepare = [](sample::Player& player, sample::Possessions) { player.stamina = 2; }});
    // Only the server learns that the potion has expired. The list loaded before still offers it,
    // so the request goes out, is refused, and the row must then read as expired with the stamina
    // still at 2.
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) { player.items.at(0).limit_time = 1; });
    Tap("UseButton");
    Tap("YesButton");
    Acknowledge("エラーのためアイテムを使えませんでした");
    EXPECT_EQ(TextOf("StaminaArea/NumText") + TextOf("ExpireDateText"), "2/20期限切れ");
}

TEST(ItemJourney, ABoxThatTheServerRefusesIsNotShownAsEmpty) {
    Journey journey(Start{});
    journey.Server().FailNext("item/get", Failure::Refused);
    Tap("MenuButton");
    TapLabel("アイテム");
    Tap("OkButton");
    ArriveAt("MyPageScene");
}

TEST(ItemJourney, StaminaThatHasFilledByItselfCostsNoPotion) {
    Journey journey(Start{.scene = "ItemScene",
                          .prepare = [](sample::Player& player, sample::Possessions) { player.stamina = 19; }});
    // A point comes back within these 181 seconds and 19 becomes 20, so the use must be judged by
    // the present stamina and not by the loaded one.
    StepSeconds(181);
    Tap("UseButton");
    RunUntil(Reads("スタミナがMAXのため"));
}

TEST(ItemJourney, TabsAndFiltersExpiryAndInformation) {
    Journey journey(Start{.scene = "ItemScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
                              for (const int id : {2, 3})
                                  owned.Receive({.type = RESOURCE_TYPE::ITEM, .id = id, .number = 1});
                              // An hour to either side of now: 3600 seconds left reads as 0 days,
                              // since only whole days count, and an hour past reads as expired.
                              player.items.at(0).limit_time = testDate + 3600;
                              player.items.at(1).limit_time = testDate - 3600;
                          }});
    CalmPicture("reward_items_expiring");
    EXPECT_THAT(RowTexts("ExpireDateText"), ElementsAre("あと0日", "期限切れ", "", ""));
    EXPECT_THAT(RowTexts("UseButton/Text"), ElementsAre("使用する", "", "使用する", ""));
    Hold("IconButton");
    CalmPicture("reward_item_information");
    EXPECT_EQ(TextOf("ConfirmText"), "3\nあと0日");
    Acknowledge("スタミナを全回復する。");

    Tap("RecoverButton");
    Tap("EnhanceTab");
    Tap("ExpButton");
    CalmPicture("reward_items_filtered");
    EXPECT_THAT(RowTexts("NameText"), ElementsAre("銅の鈴", "技の手引き"));
    Tap("SkillTab");
    Tap("BuffButton");
    EXPECT_TRUE(Reads("アイテムを所持していません。"));
    // The recovery filter switched off before the other tabs were visited still holds, so of the
    // first four rows only the ticket is left.
    Tap("ConsumeTab");
    EXPECT_THAT(RowTexts("NameText"), ElementsAre("召喚チケット"));
    EXPECT_EQ(CountCalls(journey.Server(), "item/get"), 2) << "the first load's and the scene's";

    UserItemUseDialog::ShowReward({.type = RESOURCE_TYPE::WEAPON,
                                   .id = 8,
                                   .number = 2,
                                   .name = "暁針アウローラ",
                                   .description = "昇格の報酬です。"});
    CalmPicture("reward_item_reward");
    EXPECT_EQ(TextOf("ConfirmText"), "x 2");
    EXPECT_TRUE(Gone("ColonText"));
    EXPECT_TRUE(World::Current().FindActive("ItemImg")->Get<Image>()->GetSprite());
}

TEST(ItemJourney, OddHoldingsAreListedOnlyWhileNoFilterIsOff) {
    const Journey journey(Start{});
    // Records are dropped for different reasons: material 1002 has no number, 77 has no master,
    // and item 3 is missing from the masters sent along.
    const api::ItemGetRequest::ResponseParam answer{
        // No masters: those of the download count.
        .user_material = {{.user_material_id = 1, .material_id = 1001, .number = 1},
                          {.user_material_id = 2, .material_id = 1002},
                          {.user_material_id = 3, .material_id = 77, .number = 1}},
        .user_item = {{.user_item_id = 1, .item_id = 1, .number = 1},
                      {.user_item_id = 2, .item_id = 2, .number = 1},
                      {.user_item_id = 3, .item_id = 3, .number = 1}},
        .user_goods = {{.user_goods_id = 1, .goods_id = 1, .number = 1},
                       {.user_goods_id = 2, .goods_id = 2, .number = 1}},
        .master_item = {{.item_id = 1, .name = "potion", .effect_type = 1}, {.item_id = 2, .name = "odd"}},
        .master_goods = {{.goods_id = 1, .goods_type = 4, .name = "ticket"},
                         {.goods_id = 2, .goods_type = 3, .name = "room"}}};
    // Muted filters count only for the tab on show. Muting an enhancement filter leaves the
    // consumables whole, with "odd" and "room", which fit no filter; muting the event filter hides
    // those two, and muting the ticket filter takes the ticket as well.
    const struct {
        ItemTab tab;
        int muted;
        std::string_view names;
    } cases[] = {{ItemTab::Consume, Enhance_Orb, "potion odd ticket room "},
                 {ItemTab::Consume, Consume_Event, "potion ticket "},
                 {ItemTab::Consume, Consume_Ticket, "potion "},
                 {ItemTab::Enhancement, 0, "時のしずく・小 "},
                 {ItemTab::Skill, 0, ""}};
    for (const auto& [tab, muted, expected] : cases) {
        std::string names;
        for (const auto& row : ListHoldings(answer, tab, muted)) names += row.name + ' ';
        EXPECT_EQ(names, expected);
    }
}

} // namespace
} // namespace orvane::test
