/*
 * Plays the friends screen through its own controls against a sample server, then compares labels,
 * list rows, client data and the server's player records. A Journey comes first in each test, and
 * the helpers act on whatever the current World shows. Where two clients take part, taps, reads
 * and OnServer belong to the client added or chosen last, so the order of AddClient, Use and
 * OnServer decides whose player is meant. List and TopRow look their objects up anew at each call
 * and keep nothing across a change of scene or client.
 */
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/friends/list/FriendContent.h"
#include "game/screens/friends/list/FriendListController.h"
#include "game/screens/friends/list/FriendTabController.h"
#include "tests/journeys/friends/Friends.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Dereferences without a check, so a node called Scroll must be active, which needs the friends
// screen to be open.
FriendScrollView& List() {
    return *World::Current().FindActive("Scroll")->Get<FriendScrollView>();
}

// The first cell of the view, not entry 0 of the data: after scrolling, its DataIndex tells which
// entry it holds. The list must not be empty, as front() needs a cell.
FriendContent& TopRow() {
    return *List().Cells().front()->GetNode().Get<FriendContent>();
}

// The sign of `way` sets the direction: 200 leads to later pages, -60 back to earlier ones. Ten
// drags are the limit, so an unreachable page fails the check instead of looping forever. The
// ASSERT leaves only this helper; the calling test goes on.
void DragUntilPage(int page, float way) {
    for (int drags = 0; drags < 10 && List().CurrentPage() != page; ++drags) {
        Drag(List().GetNode(), {0, way}, 10);
        StepSeconds(1);
        RunUntil(PlayerMayAct());
    }
    ASSERT_EQ(List().CurrentPage(), page);
}

TEST(FriendJourney, APlayerIsFoundFollowedAndUnfollowedAndSeesTheNewFollower) {
    // The unclosed tag must come out as plain characters in the other client's list, where
    // NameText is compared with the whole name.
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions) { player.name = "<b>ハル"; }});
    journey.AddClient("tablet", {.scene = "FriendScene"});
    // Read while the tablet is still in use, so it is the tablet's player whom the phone then
    // searches for.
    const std::int64_t other = journey.OnServer().id;
    journey.Use("phone");
    JumpTo("FriendScene");
    CalmPicture("friend_nobody");
    EXPECT_EQ(TextOf("NowText") + TextOf("MaxText"), "0/10人");

    SearchFor(journey, other);
    Tap("FollowAddButton");
    Tap("FavoriteAddButton");
    RunUntil(Shown("FavoriteMark"));
    CalmPicture("friend_found");

    journey.Use("tablet");
    JumpTo("MyPageScene");
    // This counts new followers only: it is 1 before the follower tab has been opened and 0 after,
    // although the phone's player still follows.
    EXPECT_EQ(GlobalMemoryData::Player().header.follower_count, 1);
    JumpTo("FriendScene");
    Tap("TabPanel/Follower/OffButton");
    EXPECT_EQ(TextOf("NameText"), "<b>ハル");
    EXPECT_TRUE(Shown("FollowerMark") && Gone("FollowMark"));
    Tap("FriendContentButton");
    Tap("FriendDetailDialog/FollowAddButton");
    RunUntil(Shown("FriendDetailDialog/FollowRemoveButton"));
    Tap("Base/CloseButton");
    RunUntil(Shown("FollowMark"));
    JumpTo("MyPageScene");
    EXPECT_EQ(GlobalMemoryData::Player().header.follower_count, 0) << "the follower is new no more";
    JumpTo("FriendScene");
    // The tab chosen before leaving is open again on return.
    EXPECT_TRUE(Shown("TabPanel/Follower/OnButton"));

    journey.Use("phone");
    // The phone still stands on its search result, so no jump is needed. Unfollowing takes the
    // favorite mark along and disables the button that would set it again.
    Tap("FollowRemoveButton");
    RunUntil(Shown("FollowAddButton"));
    EXPECT_TRUE(Gone("FavoriteMark"));
    EXPECT_FALSE(World::Current().FindActive("FavoriteAddButton")->Get<Button>()->IsInteractable());
    EXPECT_TRUE(journey.OnServer().follows.empty());
}

TEST(FriendJourney, TheSearchAsksOnlyForOthersAndKeepsAnUnknownId) {
    Journey journey(Start{.scene = "FriendScene"});
    SearchFor(journey, journey.OnServer().id);
    Tap("SearchButton"); // The field is empty by now.
    Tap("CopyButton");
    EXPECT_EQ(Platform::ClipboardText(), journey.OnServer().key);
    // Neither the search for one's own key nor the empty one got as far as the server.
    EXPECT_EQ(CountCalls(journey.Server(), "player/get"), 0);

    FillIn("IdInputField", "4711");
    Tap("SearchButton");
    RunUntil(Shown("MatchFailLabel"));
    EXPECT_TRUE(Reads("4711"));
    CalmPicture("friend_search");

    FillIn("IdInputField", journey.Server().PlayerWith(1).key);
    Tap("SearchButton");
    EXPECT_EQ(TextOf("NameText") + TextOf("SearchResult/LevelText"), "ミナト30");
    Tap("FriendContentButton");
    Tap("FriendDetailDialog/FollowAddButton");
    RunUntil(Shown("FriendDetailDialog/FollowRemoveButton"));
    Tap("Base/CloseButton");
    // The follow was made in the dialog, so the result beneath has to take it over once the dialog
    // closes.
    RunUntil(Shown("SearchResult/FollowRemoveButton"));
    Tap("SearchResult/BackButton");
    EXPECT_TRUE(Shown("IdInputField") && Gone("MatchFailLabel"));

    Tap("TabPanel/Follow/OffButton");
    RunUntil(Shown("FollowerMark")); // A neighbour follows back.
    // Set straight on the controller, with no new follower on the server, so this checks the
    // display alone.
    World::Current().FindActive("TabPanel")->Get<FriendTabController>()->SetBadge(FriendTabType::Follower, 3);
    EXPECT_EQ(TextOf("TabPanel/Follower/BadgeText"), "3");
}

TEST(FriendJourney, APlayerWithAllTheFollowersThereMayBeIsNotFollowed) {
    Journey journey(Start{.prepare = [](sample::Player& player, sample::Possessions) { player.followerCount = 100; }});
    // Must be read before AddClient, since OnServer speaks of the tablet's player from then on.
    const std::int64_t popular = journey.OnServer().id;
    journey.AddClient("tablet", {.scene = "FriendScene"});
    SearchFor(journey, popular);
    Tap("FollowAddButton");
    RunUntil(Reads("相手のフォロワー数が上限"));
    EXPECT_TRUE(Reads("フォローできません"));
    Tap("OkButton");
    AwaitNoDialog();
    EXPECT_TRUE(Shown("FollowAddButton") && PlayerMayAct());
    EXPECT_TRUE(journey.OnServer().follows.empty());
}

TEST(FriendJourney, AListIsSortedAndPagedAlsoWhenItsLastPageIsShort) {
    Journey journey(Start{.scene = "FriendScene"});
    // Twelve rows leave a short second page: its top row is index 10, so only indexes 10 and 11
    // belong to it.
    GainFollowers(journey, 12);
    Tap("TabPanel/Follower/OffButton");
    Tap("SortButton");
    RunUntil(PlayerMayAct());
    // Ascending puts the lowest rank, 7, on top; after the order button the highest, 44, is there.
    EXPECT_EQ(TopRow().ContentData()->player.rank, 7);
    Tap("SortOrderButton");
    RunUntil(PlayerMayAct());
    EXPECT_EQ(TopRow().ContentData()->player.rank, 44);
    CalmPicture("friend_followers");
    // Has to be set before the tap that sends the request. Both the rows and the label must then
    // stay with the old order.
    journey.Server().FailNext("friend/get_list", Failure::Refused);
    Tap("SortButton");
    RunUntil(Reads("処理に失敗しました"));
    Tap("OkButton");
    AwaitNoDialog();
    EXPECT_EQ(TopRow().ContentData()->player.rank, 44) << "a refused order leaves the rows";
    EXPECT_TRUE(Reads("ランク順"));

    DragUntilPage(1, 200);
    StepSeconds(2);
    EXPECT_EQ(TopRow().DataIndex(), 10);
    // In descending order the last entry, index 11, is the lowest rank 7, so index 10 holds the
    // next one up, 9.
    EXPECT_EQ(TopRow().ContentData()->player.rank, 9);
    Tap("TabPanel/Follower/OnButton");
    RunUntil(PlayerMayAct());
    EXPECT_EQ(List().CurrentPage(), 1) << "a tab comes back to its page";

    DragUntilPage(0, -60);
    // The page already counts as 0 with entry 6 on top, before the list is back at its start.
    EXPECT_EQ(TopRow().DataIndex(), 6);
    Tap("TabPanel/Follow/OffButton");
    // The order is shared by the tabs: set on the followers, it also holds for the followed.
    EXPECT_TRUE(Reads("ランク順") && Reads("▼"));
}

} // namespace
} // namespace orvane::test
