// The co-op result alone, with a result that no one battle would bring.

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/coop/result/ResultMembers.h"
#include "tests/support/Lists.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;

// The first and third members tie at 82 points although their damage differs, so only the points
// can make them equal. The two money rewards add up to 1500 + 200 = 1700. The experience of 80 was
// all gained here, which crosses the old limit of 60 and leads from level 1 to 2. The player's own
// id is read when this is called, so the player must be known by then.
MultiResult TiedWin() {
    return {
        .result = MULTI_BATTLE_RESULT::WIN,
        .result_member = {{.user_id = 1,
                           .user_name = "ミナト",
                           .rank = 28,
                           .character_id = 1012,
                           .level = 30,
                           .total_damage = 41200,
                           .capture_point = 82,
                           .generation_flag = 1},
                          {.user_id = GlobalMemoryData::Player().userId,
                           .user_name = "旅人",
                           .rank = 1,
                           .character_id = 1011,
                           .level = 1,
                           .total_damage = 9400,
                           .capture_point = 19},
                          {.user_id = 2,
                           .user_name = "<b>こはる",
                           .rank = 12,
                           .character_id = 1041,
                           .level = 16,
                           .total_damage = 41000,
                           .capture_point = 82},
                          {.user_id = 3,
                           .user_name = "ねじまき屋",
                           .rank = 35,
                           .character_id = 1022,
                           .level = 30,
                           .total_damage = 28400,
                           .capture_point = 57}},
        .multi_reward = {{MULTI_BATTLE_REWARD_TYPE::VICTORY,
                          {{.type = RESOURCE_TYPE::MONEY, .number = 1500},
                           {.type = RESOURCE_TYPE::MATERIAL, .id = 1002, .number = 3}}},
                         {MULTI_BATTLE_REWARD_TYPE::VICTORY_ENTRY, {{.type = RESOURCE_TYPE::MONEY, .number = 200}}}},
        .multi_battle = {.name = "大時計のホロウ討伐", .multi_battle_type = MULTI_BATTLE_TYPE::NORMAL},
        .levelup_user = MakeShared<LevelUpUser>(LevelUpUser{
            .level = 2, .exp = 80, .exp_min = 60, .exp_max = 160, .get_exp = 80, .old_level = 1, .old_exp_max = 60})};
}

TEST(CoopResultJourney, ShowsTheBestAndOffersToFollowWhoIsNotFollowedYet) {
    // The server already has the state after the battle, rank 2, while the stamina handed to the
    // client is still the old 3 of 20. Member 3 is followed from the start, which decides the
    // buttons at the end.
    Journey journey(
        Start{.scene = "MultiResultScene",
              .prepare = [](sample::Player& player, auto) { player.rank = 2, player.coin = 100, player.follows = {3}; },
              .handOver =
                  [] {
                      MultiShareData::Get().multiResult = MakeShared<MultiResult>(TiedWin());
                      GlobalMemoryData::Player().SetStamina({.stamina = 3, .stamina_max = 20}); // As before the battle.
                  },
              .waitsForPlayer = false});
    RunUntil(Reads("スタミナが全回復しました"));
    // The header began at 3/20, so 21/21 can only come from fresh data.
    RunUntil({"the header knows the new rank's stamina", [] { return TextOf("StaminaArea/NumText") == "21/21"; }});
    StepSeconds(0.5);
    // Looks the button up in the scene itself, so the tap goes to the button that would otherwise
    // lead on from the result.
    Tap(*World::Current().Scene().Find("OkButton"));
    RunUntil(Gone("TinyPopup"));
    EXPECT_EQ(CountCalls(journey.Server(), "player/get"), 0) << "the tap only closes the notice";

    // 1500 + 200 is what was won, and the 100 held before makes 1800 in the header.
    RunUntil({"the coins are counted", [] { return TextOf("MoneyValue") == "1700"; }});
    EXPECT_EQ(GlobalMemoryData::Player().header.coin, 1800);
    // Two entries, for the two members with 82 points.
    EXPECT_EQ(World::Current().Scene().Find("CharaListContent")->ChildCount(), 2);
    EXPECT_EQ(TextOf("PlayerInitiatorInfo/NameText"), "ミナト");
    CalmPicture("coop_result_tied");

    Tap("Detail");
    RunUntil(Shown("OwnInfoPosition/OwnInfo"));
    EXPECT_EQ(TextOf("member2/PlayerText"), "<b>こはる");
    EXPECT_FALSE(Shown("OwnInfo/DetailButton"));
    CalmPicture("coop_result_detail");
    Tap("CloseButton");
    RunUntil(Gone("OwnInfo"));

    Tap("OkButton");
    // This is the member with id 1, so the id is added behind the 3 that was there: {3, 1}. The
    // member with id 2 keeps the button, and the one already followed is not offered at all.
    Tap("MultiPlayer1/FollowButton");
    RunUntil(Shown("MultiPlayer1/Mark"));
    EXPECT_TRUE(Shown("MultiPlayer2/FollowButton"));
    EXPECT_FALSE(Shown("MultiPlayer3"));
    EXPECT_EQ(journey.OnServer().follows, (std::vector<std::int64_t>{3, 1}));
    CalmPicture("coop_result_follow");
    Tap("Front/OkButton");
    RunUntil(Scene("MultiTopScene"));
}

TEST(CoopResult, AllWhoShareTheHighestContributionAreTheBest) {
    const auto bestOf = [](std::vector<int> points) {
        std::vector<MultiResultMember> members;
        // The id is the number of members so far, so each id equals the index of its points.
        for (const int each : points) members.push_back({.user_id = std::ssize(members), .capture_point = each});
        IdList ids;
        for (const MultiResultMember& member : MostValuableOf(members)) ids.push_back(member.user_id);
        return ids;
    };
    // The highest value, 7, stands at indexes 1 and 3.
    EXPECT_EQ(bestOf({3, 7, 5, 7}), (IdList{1, 3}));
    // A highest value of 0 still counts as the best, and the negative one between is left out.
    EXPECT_EQ(bestOf({0, -1, 0}), (IdList{0, 2}));
}

} // namespace
} // namespace orvane::test
