#include "game/data/coop/RelayManager.h"
#include "tests/support/Lobby.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Out of a dialog or a waiting room.
const PatientPlayer::WayHome wayOut{.buttons = {"CancelButton", "YesButton", "BreakupPullOutButton"}};

// Goes all the way back to the choice of quests, so that `multi/breakup` falls within the walk and
// is not left to the way home.
void RecruitAndBreakUp(Journey&) {
    Recruit();
    Tap("PartyDetail");
    Tap("CloseButton");
    Tap("BreakupPullOutButton");
    Tap("YesButton");
    RunUntil(Shown("Quest1"));
}

void WaitForStandIns(Journey& journey) {
    journey.Server().Hall().SetStandIns(true);
    // The number must be exactly 2; the wait does not end on one room or on three.
    RunUntil(IsListed("they have rooms", [] { return RelayManager::Room().RoomList().size() == 2; }));
    journey.Server().Hall().SetStandIns(false);
}

void Browse(Journey&) {
    Tap("EntryButton");
    Tap("Reload");
    // `front` needs a list that is not empty, which is why this walk has WaitForStandIns as its
    // `setOut`.
    ChooseToJoin(RelayManager::Room().RoomList().front().data.GetRoomId());
}

void WelcomeAGuest(Journey& journey) {
    journey.Server().Hall().SetStandIns(true);
    RunUntil(Shown("PlayerInfoContent2/BaseNormal"));
    journey.Server().Hall().SetStandIns(false);
    StepSeconds(0.2);
}

void NothingIsPaid(Journey& journey) {
    // Holds even after a room was created, because recruiting alone must not cost stamina; a
    // battle's start may, as PaysOnce allows.
    EXPECT_GE(journey.OnServer().stamina, 20);
}

const Errands coopLobbyErrands{
    {.name = "EnterTheCoopTop", .walk = [](Journey&) { JumpTo("MultiTopScene"); }, .asks = {"multi/top", "item/get"}},
    {.name = "RecruitAndBreakUp",
     .start = AtCoopTop(),
     .walk = RecruitAndBreakUp,
     .asks = {"multi/get", "multi/start_check", "multi/create", "player/get", "multi/breakup"},
     .wayHome = wayOut,
     .check = NothingIsPaid},
    {.name = "BrowseTheRooms",
     .start = AtCoopTop(),
     .setOut = WaitForStandIns,
     .walk = Browse,
     .asks = {"multi/get_room_list", "multi/start_check"},
     .wayHome = wayOut},
    {.name = "WelcomeAGuest",
     .start = AtCoopTop(),
     .setOut = [](Journey&) { Recruit(); },
     .walk = WelcomeAGuest,
     .asks = {"multi/update_room_info"},
     .disturbs = Only("multi/update_room_info"),
     .wayHome = wayOut}};

} // namespace
} // namespace orvane::test
