/*
 * Walks through the requests around a coop battle: entering it as host, as guest or once it is
 * running, asking for and sending yells, retrying, reporting the victory, and following a fellow
 * player afterwards. The `setOut` steps bring one client, or two in turn, to the edge of the
 * request, and on the way home FinishCoopBattle deals with a battle that is still open. Most
 * checks set a limit on the server's record instead of an exact value, since a failed call may or
 * may not have taken effect there.
 */
#include "game/battle/rules/BattleContainer.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/data/user/PlayerInfo.h"
#include "sample/server/coop/YellBox.h"
#include "tests/support/CoopBattles.h"
#include "tests/support/Lobby.h"
#include "tests/support/Road.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

constexpr int quartzToSpend = 10;
// The most a single victory may bring. A report that never arrived leaves 0 and passes; one that
// was rewarded twice would leave 3000 and fail.
constexpr int coinsOfAWin = 1500;

const Start thrifty{.prepare = [](sample::Player& player, sample::Possessions) {
    // Coins start at 0, so the balance at the end is what the battle brought. Without paid quartz,
    // a retry can only be paid from `freeQuartz`.
    player.coin = player.paidQuartz = 0;
    player.freeQuartz = quartzToSpend;
}};

const PatientPlayer::WayHome wayHomeFromCoop{.buttons = {"離脱する", "マイページ", "AllScreenButton"},
                                             .act = FinishCoopBattle};

// The same as above with two more buttons, because a client that never got into the battle is
// still in the waiting room and has to leave it and confirm that.
const PatientPlayer::WayHome wayHomeFromTheLobby{
    .buttons = {"離脱する", "マイページ", "AllScreenButton", "YesButton", "BreakupPullOutButton"},
    .act = FinishCoopBattle};

void Fight(Journey& journey) {
    BeginCoopBattle(journey);
}

// Gives the id of the first listed room for battle 1 and passes over rooms for others. 0 stands
// for no such room, which AwaitRoom relies on.
int ListedRoom() {
    for (const CoopRoom::Listing& room : RelayManager::Room().RoomList())
        if (room.data.GetMultiBattleId() == 1) return room.data.GetRoomId();
    return 0;
}

int AwaitRoom() {
    RunUntil(IsListed("there is a room", [] { return ListedRoom() != 0; }));
    return ListedRoom();
}

// One of the server's other players hosts.
void BeAGuest(Journey& journey) {
    journey.Server().Hall().SetStandIns(true);
    const int room = AwaitRoom();
    journey.Server().Hall().SetStandIns(false);
    JoinFromList(room);
}

// Its members have all lost their lines.
void FindARunningBattle(Journey& journey) {
    // Two clients take turns. The tablet hosts and then drops its own line, so the battle goes on
    // with nobody connected; after that the phone picks the room from the list. It stops at the
    // question whether to join, since the answer sends the request and belongs to the walk.
    journey.AddClient("tablet");
    HostCoopBattle(1, "");
    RelayManager::Disconnect();
    Step();
    journey.Use("phone");
    ChooseToJoin(AwaitRoom());
}

void PaysOnce(Journey& journey) {
    // A floor, so that no payment passes as well as one. The lobby errands have the same start and
    // expect at least 20 when nothing is paid, so up to 5 may go here; paying 5 twice would leave
    // 10 and fail.
    EXPECT_GE(journey.OnServer().stamina, 15);
}

void BringARankUp(Journey&) {
    // Puts a finished battle's result straight into the client's data, so that the result scene
    // can be opened without a fight. It holds a rise from rank 1 to 2, and one member whom the
    // walk can follow.
    MultiShareData::Get().multiResult = MakeShared<api::MultiResult>(api::MultiResult{
        .result_member = {{.user_id = 1, .user_name = "ミナト", .rank = 28, .character_id = 1012, .level = 30}},
        .levelup_user = MakeShared<api::LevelUpUser>(api::LevelUpUser{.level = 2, .exp_max = 100, .old_level = 1})});
}

const Errands coopBattleErrands{
    {.name = "SendAYell",
     .walk =
         [](Journey&) {
             // Jumps straight to the scene, so its own opening requests belong to the walk. The
             // check then allows the power of one sent yell at most, which a repeated one would
             // exceed.
             JumpTo("MultiYellTreasureBoxScene");
             Tap("MultiYellTarget");
             RunUntil(Reads("だんだん溜まってきた"));
             Tap("YellUpdateButton");
             RunUntil(PlayerMayAct());
         },
     .asks = {"multi/get_support_request", "multi/get_yell_treasure", "multi/send_yell"},
     .check =
         [](Journey& journey) {
             EXPECT_LE(journey.OnServer().Area<sample::YellBox>().power, sample::YellBox::powerOfASentYell);
         }},

    {.name = "SetOutForCoop",
     .start = AtCoopTop(),
     .setOut = [](Journey&) { Recruit(); },
     .walk =
         [](Journey&) {
             // The host confirms in a dialog; a guest, in the next errand, only reports ready.
             // Both end up sending `multi/start`.
             Tap("StartReadyButton");
             Tap("OkButton");
             RunUntil(Scene("MultiBattleScene"));
         },
     .asks = {"multi/start"},
     .disturbs = Only("multi/start"),
     .endsTheClient = true,
     .wayHome = wayHomeFromTheLobby,
     .check = PaysOnce},

    {.name = "FollowTheHostIntoCoop",
     .start = AtCoopTop(),
     .setOut = BeAGuest,
     .walk =
         [](Journey&) {
             Tap("StartReadyButton");
             RunUntil(Scene("MultiBattleScene"));
         },
     .asks = {"multi/start"},
     .disturbs = Only("multi/start"),
     .endsTheClient = true,
     .wayHome = wayHomeFromTheLobby,
     .check = PaysOnce},

    {.name = "JoinARunningCoopBattle",
     .start = AtCoopTop(),
     .setOut = FindARunningBattle,
     .walk =
         [](Journey&) {
             Tap("YesButton");
             RunUntil(Scene("MultiBattleScene"));
         },
     .asks = {"multi/start"},
     .disturbs = Only("multi/start"),
     .wayHome = wayHomeFromTheLobby,
     .check = PaysOnce},

    {.name = "AskForYellsInBattle",
     .setOut = [](Journey& journey) { GatherForCoop(journey, 1); },
     .walk =
         [](Journey& journey) {
             OpenCoopScene();
             RunUntil(IsSeated());
             // Brings the boss down to about a third: of 900 points 600 go and 300 stay.
             // Multiplying before dividing keeps the rounding loss below one point.
             HitTheBoss(BossHp() * 2 / 3);
             // Asks the server's record of calls instead of the screen, so the wait ends once the
             // request has come in; the steps after it give the client time to go on.
             RunUntil({"yells are asked for", [&] { return CountCalls(journey.Server(), "multi/send_support") > 0; }});
             Step(3);
         },
     .asks = {"multi/get_yell", "multi/send_support_request"},
     .disturbs = [](std::string_view path) { return path.contains("yell") || path.contains("support"); },
     .wayHome = wayHomeFromCoop},

    {.name = "RetryInCoop",
     .start = thrifty,
     .setOut =
         [](Journey& journey) {
             Fight(journey);
             WipeOutTheParty();
             RunUntil(Reads("リトライしますか"));
         },
     .walk =
         [](Journey&) {
             // A retry may take 3 quartz at most: 10 or 7 left passes, while 4, after a second
             // payment, does not.
             Tap("YesButton");
             BeginBattle();
         },
     .asks = {"multi/continue"},
     .disturbs = Only("multi/continue"),
     .endsTheClient = true,
     .wayHome = wayHomeFromCoop,
     .check = [](Journey& journey) { EXPECT_GE(journey.OnServer().freeQuartz, quartzToSpend - 3); }},

    {.name = "ReportACoopVictory",
     .start = thrifty,
     .setOut = Fight,
     .walk =
         [](Journey&) {
             HitTheBoss(BossHp());
             RunUntil(Scene("MultiResultScene"));
         },
     .asks = {"multi/end"},
     .disturbs = Only("multi/end"),
     .endsTheClient = true,
     .wayHome = wayHomeFromCoop,
     .check = [](Journey& journey) { EXPECT_LE(journey.OnServer().coin, coinsOfAWin); }},

    {.name = "FollowAfterCoop",
     .setOut = BringARankUp,
     .walk =
         [](Journey&) {
             JumpTo("MultiResultScene");
             // The rank up is announced before the members can be followed, so its dialogs are
             // waited for and closed first.
             RunUntil(Reads("スタミナが全回復しました"));
             StepSeconds(0.5);
             Tap("AllScreenButton");
             Tap("OkButton");
             Tap("FollowButton");
             RunUntil(Reads("フォロー中"));
         },
     .asks = {"mypage/get", "player/get", "friend/add_follow"},
     .wayHome = wayHomeFromCoop},
};

} // namespace
} // namespace orvane::test
