/*
 * Walks through the profile and the friend lists: changing name, comment and favourite, looking at
 * followers, and following a player and parting again. Two errands start inside their scene, while
 * the others jump there, so that the scene's opening requests belong to the walk.
 */
#include "tests/journeys/friends/Friends.h"
#include "tests/sweep/Errand.h"

namespace orvane::test {

namespace {

void EditTheProfile(Journey&) {
    Tap("NameEdit");
    FillIn("InputField", "ハル");
    Tap("ChangeButton");
    // Each change is sent from a dialog that covers the profile, so the next edit has to wait
    // until it has closed.
    AwaitNoDialog();
    Tap("CommentEdit");
    Tap("Button1");
    TapLabel("毎日");
    Tap("ChangeButton");
    AwaitNoDialog();
    Tap("ChangeFavoriteButton");
    Tap("Content/1021");
    AwaitNoDialog();
}

void MakeAFriendAndPart(Journey& journey) {
    SearchFor(journey, 1);
    // The order matters, as each press brings up the button for its opposite. Removing the
    // favourite and the follow in turn ends where it began, with `FollowAddButton` on show again.
    for (const char* button : {"FollowAddButton", "FavoriteAddButton", "FavoriteRemoveButton", "FollowRemoveButton"})
        Tap(button);
    RunUntil(Shown("FollowAddButton"));
}

void LookAtTheLists(Journey&) {
    JumpTo("FriendScene");
    Tap("TabPanel/Follower/OffButton");
    // Needs at least one follower, which GainFollowers provides in the errand's `setOut`.
    RunUntil(Shown("FollowerMark"));
}

const Errands friendErrands{
    {.name = "EnterTheProfile", .walk = [](Journey&) { JumpTo("PlayerInfoScene"); }, .asks = {"player/get"}},
    {.name = "EditTheProfile",
     .start = {.scene = "PlayerInfoScene"},
     .walk = EditTheProfile,
     .asks = {"player/change_name", "player/change_comment", "player/change_favorite_character"},
     .disturbs = [](std::string_view path) { return path.starts_with("player/"); }},
    {.name = "LookAtTheFriendLists",
     .setOut = [](Journey& journey) { GainFollowers(journey, 2); },
     .walk = LookAtTheLists,
     .asks = {"friend/get_list"}},
    {.name = "MakeAFriendAndPart",
     .start = {.scene = "FriendScene"},
     .walk = MakeAFriendAndPart,
     .asks = {"player/get", "friend/add_follow", "friend/add_favorite", "friend/remove_favorite",
              "friend/remove_follow"}}};

} // namespace

} // namespace orvane::test
