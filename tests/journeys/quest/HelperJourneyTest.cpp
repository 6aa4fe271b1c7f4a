/*
 * Plays the screen where a helper is chosen for a quest: the order of its rows, a start that the
 * server refuses, and following an owner from the detail dialog. Each test begins with the first
 * quest already chosen, so the helper list is up. The server is told beforehand to amend or refuse
 * a call, and the outcome is compared on the screen and in the server's own data.
 */
#include "game/screens/quest/helper/RentalUnitController.h"
#include "sample/server/Friendships.h"
#include "tests/support/QuestRoad.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

constexpr std::int64_t leonId = 12;

std::vector<std::string> FirstOwners(std::size_t count) {
    std::vector<std::string> names;
    for (const auto& row : World::Current().Root().GetAllBelow<RentalUnitContent>())
        names.push_back(row->Info().user_name);
    // With fewer rows than asked for this pads with empty names, so a missing row fails the
    // comparison.
    names.resize(count);
    return names;
}

class HelperJourney : public testing::Test {
protected:
    HelperJourney() { ChooseQuest("はじまりの朝"); }

    // As a member it is built before the constructor's body runs, so the quest list is there when
    // ChooseQuest taps it.
    Journey journey{Start{.scene = "QuestScene"}};
};

TEST_F(HelperJourney, SortsByLevelOrByRank) {
    CalmPicture("quest_helpers");
    EXPECT_THAT(FirstOwners(7),
                testing::ElementsAre("レオン", "よふかし", "ねじまき屋", "ハグルマン", "ミナト", "しおり", "トキオ"));

    // The rows a and b tie in level and rank and differ only in character_id. By level c comes
    // last with its 1, by rank it leads with its 5, and both times b with 1011 stands before a
    // with 1021, although a was sent first.
    journey.Server().AmendNext("quest/helper/get", R"({"helper_user_character": [
        {"user_name": "a", "level": 9, "rank": 1, "character_id": 1021},
        {"user_name": "b", "level": 9, "rank": 1, "character_id": 1011},
        {"user_name": "c", "level": 1, "rank": 5, "character_id": 1011}]})");
    // The list has to be left and entered again, or the amended answer would never be asked for.
    Tap("BackButton");
    ChooseQuest("はじまりの朝");
    EXPECT_THAT(FirstOwners(3), testing::ElementsAre("b", "a", "c"));
    EXPECT_EQ(TextOf("QuestHelper/SkillText"), "なし");
    TapLabel("並び替え/Lv");
    EXPECT_THAT(FirstOwners(3), testing::ElementsAre("c", "b", "a"));
    EXPECT_TRUE(Reads("並び替え/ランク"));
}

TEST_F(HelperJourney, ARefusedStartCostsNothingAndLeavesTheListUsable) {
    TapLabel("レオン");
    CalmPicture("quest_helper_confirm");
    Tap("RentalUnitConfirmDialog/CloseButton");

    journey.Server().FailNext("map/start", Failure::Refused);
    SetOutWith("よふかし");
    RunUntil(Shown("CommonDialogOk"));
    Tap("OkButton");
    EXPECT_EQ(journey.OnServer().stamina, 20);
    TapLabel("レオン");
    RunUntil(Reads("最終確認"));
}

TEST_F(HelperJourney, FollowsAnOwnerInThePlayerDetail) {
    const auto favorites = [&] { return journey.OnServer().Area<sample::Favorites>().userIds; };
    Tap("DetailButton");
    RunUntil(Shown("FriendDetailDialog"));
    CalmPicture("friend_detail");
    EXPECT_EQ(TextOf("UserNameText"), "レオン");
    EXPECT_TRUE(Gone("Favorite"));

    TapLabel("フォローする");
    Tap("Favorite");
    RunUntil(Shown("FavoriteRemoveButton"));
    CalmPicture("friend_detail_followed");
    EXPECT_EQ(TextOf("FollowerText"), "1");
    EXPECT_EQ(favorites(), std::vector{leonId});

    TapLabel("フォロー解除");
    RunUntil(Gone("Favorite"));
    EXPECT_EQ(TextOf("FollowerText"), "0");
    EXPECT_TRUE(favorites().empty());

    // The refusal is spent on the first tap, so the second tap on the same button shows that the
    // dialog has remained usable.
    journey.Server().FailNext("friend/add_follow", Failure::Refused);
    TapLabel("フォローする");
    RunUntil(Reads("フォローできません"));
    Tap("OkButton");
    TapLabel("フォローする");
    RunUntil(Shown("FavoriteAddButton"));
    Tap("FriendDetailDialog/CloseButton");
    RunUntil(Shown("QuestHelper/Follow"));
    EXPECT_TRUE(Gone("CommonPlayerDetailManager"));

    Tap("BackButton");
    ChooseQuest("はじまりの朝");
    CalmPicture("quest_helpers_followed");
    EXPECT_TRUE(Shown("QuestHelper/Follower"));
}

} // namespace
} // namespace orvane::test
