// The quest list, the choice of the helper with the player detail, and the answer that ends a quest.

#include "tests/support/Battles.h"
#include "tests/support/QuestRoad.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// The stamina check counts from these two: one start of the first quest takes 20 to 17.
constexpr int fullStamina = 20;
constexpr int firstQuestStamina = 3;

const Start atTheList{.scene = "QuestScene"};

// Takes a Journey it does not use so that it can stand as a set-out as well as be called from a
// walk.
void ChooseFirstQuest(Journey&) {
    ChooseQuest("はじまりの朝");
}

// Ties the stamina to the play count on the server: no start leaves 20, one leaves 17. A repeated
// map/start that counted twice breaks the first expectation, and one that only charged twice
// breaks the second.
void ExpectStaminaPaidAtMostOnce(Journey& journey) {
    const sample::Player player = journey.OnServer();
    EXPECT_LE(player.quests.at(0).play_count, 1);
    EXPECT_EQ(player.stamina, fullStamina - firstQuestStamina * player.quests.at(0).play_count);
}

// A clear pays 300 coins and 20 experience together: 0 clears leave 5000 and 0, 1 clear leaves
// 5300 and 20. A report sent again after a lost answer must not pay a second time.
void ExpectRewardsAtMostOnce(Journey& journey) {
    const sample::Player player = journey.OnServer();
    const int clears = player.quests.at(0).clear_count;
    EXPECT_LE(clears, 1);
    EXPECT_EQ(player.coin, 5000 + 300 * clears);
    EXPECT_EQ(player.exp, 20 * clears);
}

const PatientPlayer::WayHome throughDialogs{.buttons = {"NoButton"}};
const PatientPlayer::WayHome byLeavingQuest{.buttons = {"リタイアする", "RetireButton", "やめる", "MenuBtn"}};
// A refused report leads back to the map.
const PatientPlayer::WayHome byWinning{
    .buttons = {"リタイアする", "RetireButton", "MenuBtn", "NoButton", "AllScreenButton"}, .act = PlayOn};

// Where a call comes before the part under test, it belongs in setOut; the walk must itself
// request the paths listed in asks.
const Errands questErrands{
    {.name = "BrowseTheQuests",
     .walk =
         [](Journey&) {
             Tap("QuestButton");
             ArriveAt("QuestScene");
             OpenQuestTab("Event");
         },
     .asks = {"quest/get"},
     .disturbs = IsCall},
    {.name = "BuyAQuest",
     .start = atTheList,
     .setOut = [](Journey&) { OpenQuestTab("TimeLimit"); },
     .walk =
         [](Journey&) {
             TapLabel("時計塔の貯金箱");
             // The check lets at most 1000 coins go: 4000 left passes, while a second purchase at
             // that price would leave 3000 and fail.
             TapLabel("購入する");
             // The remaining time appears once the quest is bought, so its text marks the end of
             // the purchase.
             RunUntil(Reads("あと30分"));
         },
     .asks = {"quest/buy"},
     .endsTheClient = true,
     .check = [](Journey& journey) { EXPECT_GE(journey.OnServer().coin, 5000 - 1000); }},
    {.name = "RecoverStamina",
     .start = {.scene = "QuestScene", .prepare = [](auto&, sample::Possessions owned) { owned.AddStamina(-19); }},
     .walk =
         [](Journey&) {
             // The start takes 19 from the full 20, and the 1 left is less than the 3 this quest
             // costs. Choosing it therefore leads to the offer of a potion instead of the helpers.
             // At most one of the 3 potions may be used up.
             TapLabel("はじまりの朝");
             TapLabel("使用する");
             RunUntil(Reads("スタミナがMAXになりました。"));
         },
     .asks = {"quest/stamina_check", "item/use"},
     .wayHome = throughDialogs,
     .check = [](Journey& journey) { EXPECT_GE(journey.OnServer().items.at(0).number, 3 - 1); }},
    {.name = "SetOutOnAQuest",
     .start = atTheList,
     .walk =
         [](Journey& journey) {
             // Choosing the quest is part of this walk, because quest/helper/get is among the
             // calls to disturb.
             ChooseFirstQuest(journey);
             SetOutWith("レオン");
             RunUntil(Scene("QuestMapScene"));
         },
     .asks = {"quest/helper/get", "map/start"},
     .disturbs = [](std::string_view path) { return path == "quest/helper/get" || path == "map/start"; },
     .endsTheClient = true,
     .wayHome = byLeavingQuest,
     .check = ExpectStaminaPaidAtMostOnce},
    {.name = "BefriendAHelpersOwner",
     .start = atTheList,
     .setOut = ChooseFirstQuest,
     .walk =
         [](Journey&) {
             // Follows, marks as favourite, then undoes both in reverse order, so an undisturbed
             // walk ends as it began.
             Tap("DetailButton");
             TapLabel("フォローする");
             Tap("Favorite");
             // "Favorite" is tapped both to add and to remove, so the walk waits for the button's
             // new state before the second tap.
             RunUntil(Shown("FavoriteRemoveButton"));
             Tap("Favorite");
             RunUntil(Shown("FavoriteAddButton"));
             TapLabel("フォロー解除");
             // The favourite button goes away with the follow, which shows that the removal is
             // through.
             RunUntil(Gone("Favorite"));
         },
     .asks = {"player/get", "friend/add_follow", "friend/add_favorite", "friend/remove_favorite",
              "friend/remove_follow"},
     .check =
         [](Journey& journey) {
             // Both sides of the follow must agree: a walk cut short after following has 1
             // follower and 1 follow, a complete one has 0 and 0.
             EXPECT_EQ(journey.Server().PlayerWith(12).followerCount, std::ssize(journey.OnServer().follows));
         }},
    {.name = "FinishAQuest",
     .setOut = [](Journey& journey) { EnterBattle(journey, {.isBoss = true, .amend = MakeEnemiesFrail}); },
     .walk =
         [](Journey&) {
             // The set-out made the enemies frail and the battle a boss's, so the win comes soon
             // and its report, battle/end, is the call under test.
             WinBattle();
             RunUntil(Scene("QuestResultScene"));
         },
     .asks = {"battle/end"},
     .disturbs = [](std::string_view path) { return path == "battle/end"; },
     .endsTheClient = true,
     .wayHome = byWinning,
     .check = ExpectRewardsAtMostOnce}};

} // namespace
} // namespace orvane::test
