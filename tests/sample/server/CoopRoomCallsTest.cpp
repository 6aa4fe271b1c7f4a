/*
 * Tests cooperative battles from the opening of a room to the last reward, with much weight on
 * what happens when players, connections or the server drop out. CoopCallsTest drives a running
 * server with a host and a guest, who each make calls and hold a connection to the room service.
 * Its usual order is Create, OpenRoom, EnterRoom, Start by the host and then by the guest, and
 * End. CoopBattles works without that server, on the stored battles and routes directly, with a
 * clock the tests set by hand. Throughout, the price of a fight and its rewards exclude each
 * other, and neither is given twice.
 */
#include "game/server/requests/MultiRequests.h"
#include "game/server/room/CoopRoom.h"
#include "sample/server/Possessions.h"
#include "sample/server/coop/CoopBattle.h"
#include "sample/server/coop/CoopHall.h"
#include "sample/server/coop/YellBoard.h"
#include "tests/sample/server/SampleCallTest.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Veteran.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::MULTI_BATTLE_RESULT;
using CommonConstant::MULTI_BATTLE_RESUME_STATUS;

// Damage adds up over the members of a report: 25'900 by the host and 100 by the guest make a win.
constexpr int bossHp = 26'000;
// Whoever was paid for a loss and later shares in the win gets the difference, 1200, and so 1500
// in all.
constexpr int coinsOfAWin = 1500, coinsOfALoss = 300;

// A player with their connection to the room service.
struct CoopPlayer : ServerClient {
    using ServerClient::ServerClient;

    // RESUME means that the fight can still be gone back to, REWARD that a result or a repayment
    // waits to be fetched with End, and NONE that nothing is open.
    int ResumeStatus() { return Ask(MultiTopRequest{}).multi_resume_status.resume_status; }
    // The report names the damage of each member. An empty one serves to fetch what is waiting
    // after the fight.
    MultiResult End(std::vector<MultiClearMember> report) {
        return Ask(MultiEndRequest{{1, std::move(report)}}).multi_result;
    }

    // Events are ignored; the tests look at what the server answers instead.
    CoopRoom room{[](const CoopRoom::Event&) {}};
};

class CoopCallsTest : public SampleServerTest {
protected:
    CoopCallsTest() {
        host.Login();
        guest.Login();
    }

    // Nothing moves in the rooms by itself. Each round steps the hall and then both players, and
    // several rounds let an exchange of question and answer come to its end. A change in a room
    // shows in calls only after this.
    void Pass() {
        for (int step = 0; step < 4; ++step) {
            server.Hall().Step(0.1);
            host.room.Poll(0.1);
            guest.room.Poll(0.1);
        }
    }
    void Connect(CoopPlayer& player) {
        player.room.Connect({.address = server.RoomAddress(),
                             .appId = player.Ask(MultiTopRequest{}).app_id,
                             .accessToken = player.token});
        Pass();
    }

    // Keeps the answer, from which RoomName, OpenRoom and Start take their ids. A second call
    // makes them all speak of the new battle.
    void Create(MultiRoomConditions conditions = {}) { battle = host.Ask(MultiCreateRequest{{1, conditions}}); }
    // The room carries the battle's result id as its name, which ties the two together.
    std::string RoomName() const { return std::to_string(battle.multi_battle_result_id); }
    void OpenRoom() {
        Connect(host);
        host.room.CreateRoom(RoomName(), battle.room_id, 8, host.userId, 5, testDate);
        Pass();
    }
    void EnterRoom() {
        Connect(guest);
        // A failed assertion leaves only this function, not the test that called it.
        ASSERT_TRUE(guest.room.JoinRoom(RoomName()));
        Pass();
    }
    // Both are in it, and have paid.
    void BeginBattle() {
        Create();
        OpenRoom();
        EnterRoom();
        // The host is first in the list because a guest is refused until the host has started.
        for (CoopPlayer* player : {&host, &guest}) player->Ask(Start());
        // Ten minutes later the battle is still running; after one more hour its time is up.
        server.AdvanceTime(600);
    }

    MultiStartRequest Start(int partyNo = 1) const {
        return {{.multi_battle_id = 1, .multi_battle_result_id = battle.multi_battle_result_id, .party_no = partyNo}};
    }
    // Without an id this is the public list, which leaves out rooms that are found by id only.
    // With an id it asks for that one room.
    std::size_t RoomsSeen(int roomId = 0) {
        return guest.Ask(MultiGetRoomListRequest{{roomId}}).multi_room_list.size();
    }
    // Read from the stored player, so it shows what was really credited and not just what an
    // answer said.
    int Coins(const CoopPlayer& player) const { return server.PlayerWith(player.userId).coin; }

    CoopPlayer host{server.Port(), "phone"};
    CoopPlayer guest{server.Port(), "tablet"};
    MultiCreateRequest::ResponseParam battle;
};

TEST_F(CoopCallsTest, EachPaysOnceAndAResumeGetsTheSameStage) {
    Create();
    // A created room costs nothing and leaves nothing to resume until somebody has started.
    EXPECT_EQ(host.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);
    OpenRoom();
    EnterRoom();
    // Refusal gives -1 when the call was accepted, so anything else is a refusal.
    EXPECT_NE(guest.Refusal(Start()), -1); // Not before the host.
    // The second start names no party and is still answered with the same stage. Stamina stays at
    // 15, so the price was taken once.
    const auto first = host.Ask(Start()), again = host.Ask(Start(0));
    EXPECT_EQ(std::pair(first.stamina.stamina, again.stamina.stamina), std::pair(15, 15));
    EXPECT_EQ(ToJson(again.multi_battle_stage), ToJson(first.multi_battle_stage));
    EXPECT_EQ(guest.Ask(Start()).stamina.stamina, 15);
    EXPECT_EQ(host.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::RESUME);

    server.AdvanceTime(hour);
    // The time of the battle is up, so it cannot be gone back to, only settled.
    EXPECT_EQ(host.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::REWARD);
    EXPECT_NE(host.Refusal(MultiCreateRequest{{2}}), -1); // Neither the rank nor the ticket.
}

class CoopBattles : public SampleCallTest {
protected:
    // By the host alone, who has come to the room.
    sample::CoopBattle OpenRoom() {
        sample::CoopBattle battle = sample::CoopBattle::Open(call, 1, {});
        Occupy(battle, {call.player.id});
        return battle;
    }
    // `users` are in the room now; `awaited` are those whose line broke and whose place is kept.
    // Without saving, the lookups below would not see the change.
    void Occupy(sample::CoopBattle& battle, std::vector<std::int64_t> users, std::vector<std::int64_t> awaited = {}) {
        battle.NotePresence(call, std::move(users), std::move(awaited));
        battle.Save(call);
    }
    // Keeps the order in which the battles are listed, as some checks below depend on it.
    std::vector<std::int64_t> Listed() {
        std::vector<std::int64_t> ids;
        for (const sample::CoopBattle& battle : sample::CoopBattle::AllRunning(call)) ids.push_back(battle.resultId);
        return ids;
    }
    // The call holds one player at a time, so the player is lent to it and taken back with all
    // changes. When the route throws, the copy back is skipped and `player` stays as it was.
    template <class Request> Request::ResponseParam Ask(sample::Player& player, const Request& request) {
        call.player = player;
        const std::string answer = sample::Routes::Find(Request::path)->answer(call, ToJson(request.param));
        player = call.player;
        return FromJson<typename Request::ResponseParam>(answer).value();
    }
};

TEST_F(CoopBattles, ToWhichNobodyComesCostOthersNothingAndGoInTheirTurn) {
    sample::CoopBattle fight = OpenRoom(), slow = sample::CoopBattle::Open(call, 1, {});
    const auto openMany = [&] {
        // Thirty rooms into which nobody comes, enough to push others out if such rooms counted.
        for (int room = 0; room < 30; ++room) sample::CoopBattle::Open(call, 1, {});
    };
    const auto count = [&] {
        return database.Run("SELECT count(*) FROM documents WHERE key LIKE 'coop/battle/%'")->front();
    };
    openMany();
    Occupy(slow, {7}); // Whose host was long on the way.
    Occupy(fight, {}, {call.player.id});
    openMany();
    EXPECT_THAT(Listed(), testing::UnorderedElementsAre(fight.resultId, slow.resultId)) << "a lost line loses no fight";
    // Nobody is in it or awaited any more, so it leaves the list, though it is not deleted.
    Occupy(fight, {});
    openMany();
    EXPECT_THAT(Listed(), testing::ElementsAre(slow.resultId));
    Occupy(fight, {call.player.id});
    // The room that was empty for a while now stands behind the one that was occupied throughout.
    EXPECT_THAT(Listed(), testing::ElementsAre(slow.resultId, fight.resultId)) << "who comes back finds it";

    // Whoever read one of the others would fail.
    database.Run("UPDATE documents SET text = '{' || text WHERE key LIKE 'coop/battle/%' AND key NOT IN (?, ?)",
                 {fmt::format("coop/battle/{}", fight.resultId), fmt::format("coop/battle/{}", slow.resultId)});
    EXPECT_EQ(Listed().size(), 2u);
    // Takes the extra brace off again. No valid object begins with two braces, so only the spoilt
    // texts match.
    database.Run("UPDATE documents SET text = substr(text, 2) WHERE text LIKE '{{%'");

    // The two named battles and three times thirty empty ones: nothing has been deleted so far.
    EXPECT_EQ(count(), "92");
    // With their time over, all 92 go as new rooms are opened, and just the 13 new ones remain.
    call.now += 2000;
    for (int room = 0; room < 13; ++room) sample::CoopBattle::Open(call, 1, {});
    EXPECT_EQ(count(), "13");
}

TEST_F(CoopBattles, AreListedForAsLongAsAnyWhateverTheClockSaidAtFirst) {
    constexpr std::int64_t year = 365 * 24 * 60 * 60;
    // Once the clock is a year ahead when the room opens, once a year behind. After the correction
    // the first room is listed and the second is long over.
    for (const std::int64_t error : {year, -year}) {
        call.now = testDate + error;
        OpenRoom();
        call.now = testDate;
        EXPECT_EQ(Listed().size(), error > 0 ? 1u : 0u);
        // A room from the future must not stay for the year its date promises; 2000 seconds later
        // it is gone like any other.
        call.now += 2000;
        EXPECT_TRUE(Listed().empty());
    }
}

TEST_F(CoopBattles, TheFormerRoomOfAHostEndsThoughGuestsAreInItAndTheHostHasVisitedAnother) {
    sample::Player host = call.player;
    sample::CoopBattle former = OpenRoom();
    Occupy(former, {host.id, 7});
    // The host enters another room in between, so the former one is no longer where the host was
    // last. Creating a new room must still find and end it, although player 7 is inside.
    sample::CoopBattle::Open(call, 1, {}).Occupy(call);
    Ask(host, MultiCreateRequest{{1}});
    EXPECT_FALSE(sample::CoopBattle::Find(call, former.resultId));
}

TEST_F(CoopBattles, OfferTheLatestCallsForYellsAndOnlyNeighboursMakeSomeUp) {
    const auto open = [&] { return sample::YellBoard(call).OpenPleas(); };
    const std::string first = accounts.Find(1)->name;
    // Makes account 1 the only neighbour; its name then stands on six calls that nobody has
    // posted. With 0 there are no neighbours and the board is empty.
    tables.lastNeighbour = 1;
    EXPECT_EQ(std::ranges::count(open(), first, &MultiSupportRequest::user_name), 6);
    tables.lastNeighbour = 0;
    EXPECT_TRUE(open().empty());

    constexpr int yell = CommonConstant::MULTI_YELL_TYPE::START;
    // Forty battles, each with a caller of its own and a second apart. The board offers the newest
    // 30, battle 40 first, so 1 to 10 have dropped off.
    for (int battle = 1; battle <= 40; ++battle, ++call.now) sample::YellBoard(call).Post(battle, yell, {100 + battle});
    EXPECT_EQ(std::pair(open().size(), open().at(0).multi_battle_result_id), std::pair(30uz, std::int64_t{40}));
    sample::YellBoard(call).Answer(1, yell); // Somebody may still see it.

    // All forty come from the same caller, 99. One of them is offered, and the other 29 places
    // stay with the earlier callers.
    for (int battle = 41; battle <= 80; ++battle, ++call.now) sample::YellBoard(call).Post(battle, yell, {99});
    const std::vector<MultiSupportRequest> offered = open();
    EXPECT_EQ(offered.size(), 30u);
    EXPECT_EQ(std::ranges::count_if(offered, [](const auto& plea) { return plea.multi_battle_result_id > 40; }), 1)
        << "one host alone pushes nobody off";
}

TEST_F(CoopBattles, AreForgottenWhenTheyOweNothingAndInTheEndAnyway) {
    // A won battle whose only member has or has not seen the end. Whoever has not is still owed
    // something.
    const auto fight = [&](bool hasSeenEnd) {
        sample::CoopBattle battle = sample::CoopBattle::Open(call, 1, {});
        battle.members = {{.userId = call.player.id, .hasSeenEnd = hasSeenEnd}};
        battle.outcome = MULTI_BATTLE_RESULT::WIN;
        battle.Save(call);
        return battle.resultId;
    };
    const auto isKept = [&](std::int64_t battle) { return sample::CoopBattle::Find(call, battle).has_value(); };
    const std::int64_t seen = fight(true), owed = fight(false), next = fight(false);
    // Opening the next battle cleans up: the one that owes nothing is gone, the other stays for
    // its member.
    EXPECT_EQ((std::array{isKept(seen), isKept(owed), isKept(next)}), (std::array{false, true, true}));
    for (int later = 0; later < 1000; ++later) fight(false);
    // `owed` is just one battle older than `next`. That one is dropped and the other kept pins the
    // limit to the exact number.
    EXPECT_EQ((std::array{isKept(owed), isKept(next)}), (std::array{false, true}));
}

TEST_F(CoopBattles, OfAnEarlierBuildKeepTheStagesThatLayAmongTheirMembers) {
    // Opened in the usual way to get a valid id; the stored text is then replaced by the older
    // form, with the stage inside the member.
    const std::int64_t id = sample::CoopBattle::Open(call, 1, {}).resultId;
    accounts.SharedDocuments().Keep(fmt::format("coop/battle/{}", id),
                                    fmt::format(R"({{"resultId":{},"multiBattleId":1,"members":)"
                                                R"([{{"userId":7,"stage":{{"stage_bg_id":5}},"rank":3}}]}})",
                                                id));
    // The second look makes sure that the first has neither lost the stage nor taken it over
    // twice.
    for (int look = 0; look < 2; ++look) {
        const auto battle = sample::CoopBattle::Find(call, id);
        EXPECT_EQ(battle->members.at(0).rank, 3);
        const std::vector<sample::CoopStage> stages = battle->Stages(call);
        ASSERT_EQ(stages.size(), 1u);
        EXPECT_EQ(std::pair(stages[0].userId, stages[0].stage.stage_bg_id), std::pair(std::int64_t{7}, 5));
    }
}

TEST_F(CoopBattles, ThatARestartBrokeOffGiveBackTheirPriceOrWhatTheyHaveWon) {
    // `repaid` asks for the price back before the host reports the win, `patient` waits until
    // after it. Each may get one of the two, never both.
    sample::Player host = call.player, repaid = accounts.Create(), patient = accounts.Create();
    for (sample::Player* guest : {&repaid, &patient}) sample::Possessions(*guest, tables, call.now).SetUpNewPlayer();
    // The routes look players up by their accounts, so all three have to be stored first.
    for (const sample::Player* player : {&host, &repaid, &patient}) accounts.Save(*player);
    const auto status = [&](sample::Player& player) {
        return Ask(player, MultiTopRequest{}).multi_resume_status.resume_status;
    };

    const std::int64_t id = Ask(host, MultiCreateRequest{{1}}).multi_battle_result_id;
    sample::CoopBattle battle = sample::CoopBattle::Find(call, id).value();
    Occupy(battle, {host.id, repaid.id, patient.id});
    // The host comes first, as guests cannot start before.
    for (sample::Player* player : {&host, &repaid, &patient}) Ask(*player, MultiStartRequest{{1, id, 1}});
    const int paid = repaid.stamina, coins = repaid.coin;
    call.now += 2000; // While the server was down, the battle's time ran out too.
    // What the server does with battles still open when it comes up again.
    sample::CoopBattle::BreakAllOff(call);

    // Stamina has refilled during the 2000 seconds. The price has to be measured against this and
    // not against what was left after paying.
    const int rested = sample::Possessions(repaid, tables, call.now).Stamina().stamina;
    EXPECT_GT(rested, paid);
    for (sample::Player* guest : {&repaid, &patient}) EXPECT_EQ(status(*guest), MULTI_BATTLE_RESUME_STATUS::REWARD);
    // No members in the result: this is the repayment of 5 stamina, not the outcome of a fight.
    EXPECT_TRUE(Ask(repaid, MultiEndRequest{{1}}).multi_result.result_member.empty());
    EXPECT_EQ(repaid.stamina, rested + 5);
    EXPECT_EQ(status(repaid), MULTI_BATTLE_RESUME_STATUS::NONE);
    EXPECT_THROW(Ask(repaid, MultiStartRequest{{1, id, 1}}), sample::Rejection) << "for a defeat's rewards";

    // The host has fought on and may still report the win, although the battle was broken off and
    // its time is over.
    EXPECT_EQ(Ask(host, MultiEndRequest{{1, {{host.id, bossHp}}}}).multi_result.result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_EQ(status(repaid), MULTI_BATTLE_RESUME_STATUS::NONE) << "the price is back";
    EXPECT_THROW(Ask(repaid, MultiEndRequest{{1}}), sample::Rejection);
    EXPECT_EQ(repaid.coin, coins);
    EXPECT_EQ(status(patient), MULTI_BATTLE_RESUME_STATUS::REWARD);
    // The win came in before this player asked, so the same call now brings the reward in place of
    // the price.
    EXPECT_EQ(Ask(patient, MultiEndRequest{{1}}).multi_result.result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_EQ(patient.coin, coins + coinsOfAWin);
    EXPECT_LT(patient.stamina, rested + 5) << "both the reward and the price";
    EXPECT_EQ(status(patient), MULTI_BATTLE_RESUME_STATUS::NONE);
}

TEST_F(CoopCallsTest, AFightIsWonThoughTheClockWasPutBackMeanwhile) {
    BeginBattle();
    // The clock now stands before the beginning of the battle, and the win must count even so.
    server.SetTime(testDate - hour);
    EXPECT_EQ(host.End({{host.userId, bossHp}}).result, MULTI_BATTLE_RESULT::WIN);
}

TEST_F(CoopCallsTest, TheTicketIsToldOnceAsWhatItTakesFromTheGoods) {
    constexpr int ticket = 41, held = 3;
    server.Change(host.userId, [](sample::Player& player, sample::Possessions owned) {
        // Battle 2 asks for this rank and for a ticket.
        player.rank = 3;
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::GOODS, .id = ticket, .number = held});
    });
    battle = host.Ask(MultiCreateRequest{{2}});
    OpenRoom();
    const std::int64_t dragon = battle.multi_battle_result_id;
    const auto paid =
        host.Ask(MultiStartRequest{{.multi_battle_id = 2, .multi_battle_result_id = dragon, .party_no = 1}})
            .update_user.user_goods_list;
    ASSERT_EQ(paid.size(), 1u);
    // The list tells the change, -1, and not the 2 tickets that are left. A repeated start takes
    // nothing and so lists nothing.
    EXPECT_EQ(std::pair(paid[0].goods_id, paid[0].number), std::pair(ticket, -1));
    EXPECT_TRUE(host.Ask(MultiStartRequest{{.multi_battle_id = 2, .multi_battle_result_id = dragon, .party_no = 1}})
                    .update_user.user_goods_list.empty());
}

TEST_F(CoopCallsTest, ABattleWhoseQuestHasLeftTheTablesCostsNothing) {
    BeginBattle();
    const int paid = host.HeaderBar().stamina.stamina;
    server.ChangeTables(
        [](sample::Tables& tables) { LoseRows(tables, [](auto table, auto...) { return table == "coop_quest"; }); });
    for (CoopPlayer* player : {&host, &guest}) {
        EXPECT_EQ(player->ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);
        // The price of 5 stamina is back for both, without either having to ask for it.
        EXPECT_EQ(player->HeaderBar().stamina.stamina, paid + 5);
    }
}

TEST_F(CoopCallsTest, ABattleThatHasGivenItsRewardsIsNotPaidBack) {
    BeginBattle();
    ASSERT_EQ(host.End({{host.userId, bossHp}}).result, MULTI_BATTLE_RESULT::WIN);
    const int left = host.HeaderBar().stamina.stamina;
    server.ChangeTables(
        [](sample::Tables& tables) { LoseRows(tables, [](auto table, auto...) { return table == "coop_quest"; }); });
    // One more cooperative call after the tables have changed; had the server still held the
    // battle for unsettled, the stamina would rise.
    host.Ask(MultiGetRoomListRequest{});
    EXPECT_EQ(host.HeaderBar().stamina.stamina, left);
}

TEST_F(CoopCallsTest, ARoomForWhichNobodyHasSetOutIsForgottenWithTheNext) {
    for (int room = 0; room < 3; ++room) Create();
    // Nobody started in these rooms, so the host's log keeps no trace of them and does not grow
    // with each room opened.
    EXPECT_TRUE(server.PlayerWith(host.userId).Area<sample::CoopLog>().left.empty());
}

TEST_F(CoopCallsTest, WhoHasLeftTheRoomDoesNotSetOutWithItsHost) {
    Create();
    OpenRoom();
    EnterRoom();
    server.Hall().Rooms().Drop(guest.userId); // By a bad line, so its place is kept.
    Pass();
    host.Ask(Start());
    // A dropped line is not a departure, so the guest may still start after the host.
    EXPECT_EQ(guest.Refusal(Start()), -1);

    host.room.Disconnect();
    Pass();
    Create();
    OpenRoom();
    EnterRoom();
    // This time the guest leaves of their own accord. The place is given up, and the start is
    // refused.
    guest.room.Disconnect();
    Pass();
    host.Ask(Start());
    EXPECT_NE(guest.Refusal(Start()), -1);
}

TEST_F(CoopCallsTest, ConditionsDecideWhoFindsARoomAndWhoMayFight) {
    Create({.id_flag = 1});
    OpenRoom();
    EnterRoom();
    // With id_flag the room is missing from the public list but found by its id.
    EXPECT_EQ(std::pair(RoomsSeen(), RoomsSeen(battle.room_id)), std::pair(0uz, 1uz));
    // Only the host may change the conditions, even when the guest is in the room.
    EXPECT_NE(guest.Refusal(MultiUpdateRoomInfoRequest{{battle.room_id}}), -1);

    // Replaces the conditions as a whole: the room is public again but asks for followers.
    host.Ask(MultiUpdateRoomInfoRequest{{0, {{.follower_flag = 1}, 1}}});
    host.Ask(Start());
    // That the guest follows the host is not enough. The room opens once the host follows the
    // guest as well.
    server.Change(guest.userId, [&](sample::Player& player, sample::Possessions) { player.follows = {host.userId}; });
    EXPECT_EQ(RoomsSeen(battle.room_id), 0u);
    EXPECT_NE(guest.Refusal(Start()), -1);
    server.Change(host.userId, [&](sample::Player& player, sample::Possessions) { player.follows = {guest.userId}; });
    EXPECT_EQ(RoomsSeen(), 1u);
    EXPECT_EQ(guest.Refusal(Start()), -1);
}

TEST_F(CoopCallsTest, AStrangerNeitherJoinsNorEndsABattleByItsIdAlone) {
    Create();
    // All three ids are right, and the guest is refused all the same: knowing them does not make
    // one a member.
    const MultiBreakupRequest breakUp{{.multi_battle_result_id = battle.multi_battle_result_id,
                                       .room_id = battle.room_id,
                                       .generator_user_id = host.userId}};
    EXPECT_NE(guest.Refusal(breakUp), -1) << "the host has not entered yet";
    OpenRoom();
    EXPECT_NE(guest.Refusal(breakUp), -1);
    host.Ask(Start());
    EXPECT_NE(guest.Refusal(Start()), -1);
    EXPECT_NE(guest.Refusal(MultiEndRequest{{1, {{host.userId, 0}}}}), -1);
    // The refused calls have left the host's battle as it was.
    EXPECT_EQ(host.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::RESUME);

    const int last = battle.multi_battle_result_id;
    Create();
    EXPECT_GT(std::abs(battle.multi_battle_result_id - last), 1) << "the next id can be foreseen";
}

TEST_F(CoopCallsTest, AGuestBreaksUpTheRoomOfAHostWhoHasGone) {
    Create();
    OpenRoom();
    EnterRoom();
    const MultiBreakupRequest breakUp{{.multi_battle_result_id = battle.multi_battle_result_id,
                                       .room_id = battle.room_id,
                                       .generator_user_id = host.userId}};
    // While the host is in the room, a guest cannot end it.
    EXPECT_NE(guest.Refusal(breakUp), -1);
    host.room.Disconnect();
    Pass();
    guest.Ask(breakUp);
    // The host may send the same call afterwards. The room is gone by then, but that is no error.
    host.Ask(breakUp);
    EXPECT_EQ(RoomsSeen(), 0u);
}

TEST_F(CoopCallsTest, WhoIsBeatenFirstGetsTheRestWhenTheOthersWin) {
    BeginBattle();
    const int before = Coins(guest);
    // 21'000 and 100 do not reach the boss's 26'000, so for the guest the fight is lost for now.
    EXPECT_EQ(guest.End({{host.userId, bossHp - 5000}, {guest.userId, 100}}).result, MULTI_BATTLE_RESULT::LOSE);
    EXPECT_EQ(Coins(guest), before + coinsOfALoss);
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);

    EXPECT_EQ(host.End({{host.userId, bossHp - 100}, {guest.userId, 100}}).result, MULTI_BATTLE_RESULT::WIN);
    // `before` was read from the guest. It serves for the host too, as both began with the same
    // coins.
    EXPECT_EQ(Coins(host), before + coinsOfAWin);
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::REWARD);
    // The loss was paid with 300, so the win adds 1200 and leads to the same sum as the host's.
    EXPECT_EQ(guest.End({}).result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_EQ(Coins(guest), before + coinsOfAWin);
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);
    EXPECT_NE(guest.Refusal(MultiEndRequest{{1}}), -1);
}

TEST_F(CoopCallsTest, ALossIsDecidedWhenAllHaveReportedItOrTheTimeIsUp) {
    for (const bool timeRunsOut : {false, true}) {
        SCOPED_TRACE(timeRunsOut);
        BeginBattle();
        const int before = Coins(host);
        // The guest's report alone decides nothing. In the first round the host's makes it
        // complete, in the second the hour has run out before it.
        guest.End({{host.userId, 100}, {guest.userId, 100}});
        if (timeRunsOut) server.AdvanceTime(hour);
        EXPECT_EQ(host.End({{host.userId, 200}, {guest.userId, 100}}).result, MULTI_BATTLE_RESULT::LOSE);
        EXPECT_EQ(Coins(host), before + coinsOfALoss);
        for (CoopPlayer* player : {&host, &guest}) {
            // Both are done at once: with the loss settled, the guest has no later win to wait
            // for.
            EXPECT_EQ(player->ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);
            player->room.Disconnect();
        }
        server.AdvanceTime(2 * hour); // For the stamina.
        Pass();
    }
}

TEST_F(CoopCallsTest, AFightMayBeWonWhileTheGameIsClosed) {
    BeginBattle();
    // Both the maintenance and the newer version would turn players away, but the report of a
    // fight already begun is still taken.
    server.SetMaintenance(true);
    server.SetNewVersion("9.0.0");
    const int before = Coins(host);
    EXPECT_EQ(host.End({{host.userId, bossHp - 100}, {guest.userId, 100}}).result, MULTI_BATTLE_RESULT::WIN);
    EXPECT_EQ(Coins(host), before + coinsOfAWin);
}

TEST_F(CoopCallsTest, WhoWasKeptOutByAMaintenanceGetsBackWhatTheFightCost) {
    BeginBattle();
    // A rise costs 3 quartz, the free ones first. Two of them turn 4 free and 9 paid into 0 and 7,
    // and the repayment has to restore 4 and 9, each in its own kind.
    server.Change(guest.userId, [](sample::Player& player, auto) { player.freeQuartz = 4, player.paidQuartz = 9; });
    for (int rise = 0; rise < 2; ++rise) guest.Ask(MultiContinueRequest{{CommonConstant::MULTI_CONTINUE_TYPE::PRICE}});
    server.SetMaintenance(true);
    guest.room.Disconnect(); // All calls but the last report lead to the title.
    Pass();
    // The host's report lists both members, though the guest has not reported anything.
    EXPECT_EQ(host.End({{host.userId, 200}, {guest.userId, 100}}).result_member.size(), 2u);

    server.SetMaintenance(false);
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::RESUME) << "the room's time is not up";
    server.AdvanceTime(hour);
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::REWARD);
    const int rested = guest.HeaderBar().stamina.stamina;
    // The empty member list again marks a repayment. It covers the stamina and both rises, and a
    // second request is refused.
    EXPECT_TRUE(guest.End({}).result_member.empty());
    const sample::Player after = server.PlayerWith(guest.userId);
    EXPECT_EQ((std::array{after.stamina, after.freeQuartz, after.paidQuartz}), (std::array{rested + 5, 4, 9}));
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);
    EXPECT_NE(guest.Refusal(MultiEndRequest{{1}}), -1);
}

TEST_F(CoopCallsTest, WhoGivesUpIsFreeAndGetsTheirShareAtTheEnd) {
    BeginBattle();
    const int before = Coins(guest);
    guest.Login(); // The game was closed. Being home again does not mean to give up.
    guest.HeaderBar();
    // The place in the room was never given up, so the fight can be gone back to.
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::RESUME);
    guest.Ask(Start());
    EnterRoom();

    // Leaving the room and then being home is what counts as giving up. From here on the guest is
    // free for another battle.
    guest.room.Disconnect();
    guest.HeaderBar();
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::NONE);
    guest.Ask(MultiCreateRequest{{1}});
    host.End({{host.userId, bossHp - 100}, {guest.userId, 100}});
    EXPECT_EQ(guest.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::REWARD);
    EXPECT_EQ(guest.End({}).result_member.size(), 2u);
    EXPECT_EQ(Coins(guest), before + coinsOfAWin);

    // Alone, nobody is left to win.
    Create();
    OpenRoom();
    host.Ask(Start());
    host.room.Disconnect();
    host.HeaderBar();
    // The last member has given up, so the loss is decided at once and waits to be fetched.
    EXPECT_EQ(host.ResumeStatus(), MULTI_BATTLE_RESUME_STATUS::REWARD);
    EXPECT_EQ(host.End({}).result, MULTI_BATTLE_RESULT::LOSE);
    // The first battle's win and this one's loss. `before` is the guest's, who had as many coins
    // as the host.
    EXPECT_EQ(Coins(host), before + coinsOfAWin + coinsOfALoss);
}

TEST_F(CoopCallsTest, ARiseThatEndedWithTheProgramIsPaidBackOnce) {
    BeginBattle();
    server.Change(guest.userId, [](sample::Player& player, auto) { player.freeQuartz = 2, player.paidQuartz = 9; });
    // Rises, fights on for the given time, then logs in again as after a crash and returns to the
    // room. Gives the free and the paid quartz.
    const auto quartzAfter = [&](int secondsOfFight) {
        guest.Ask(MultiContinueRequest{{CommonConstant::MULTI_CONTINUE_TYPE::PRICE}});
        server.AdvanceTime(secondsOfFight);
        guest.Login();
        EnterRoom();
        const sample::Player player = server.PlayerWith(guest.userId);
        return std::pair(player.freeQuartz, player.paidQuartz);
    };
    // 2 free and 1 paid quartz make the price of 3. After 90 seconds the rise has served its
    // purpose and is not paid back.
    EXPECT_EQ(quartzAfter(90), std::pair(0, 8));
    // Soon after the rise, the 3 come back: 8 falls to 5 and returns to 8. The next time it stays
    // at 5, as this happens once in a battle.
    EXPECT_EQ(quartzAfter(5), std::pair(0, 8));
    EXPECT_EQ(quartzAfter(5), std::pair(0, 5));
}

TEST_F(CoopCallsTest, ALostAnswerTakesNoSecondRightToRise) {
    BeginBattle();
    host.Ask(MultiSendSupportRequestRequest{{CommonConstant::MULTI_YELL_TYPE::ANNIHILATION}});
    server.AdvanceTime(8); // Two yells bring one right.
    const MultiContinueRequest rise{{CommonConstant::MULTI_CONTINUE_TYPE::RETRY_RIGHT}};
    // The answer to the next continue is lost on the way, and the player cannot tell whether the
    // right was used.
    server.FailNext("multi/continue", Failure::ClosedConnection);
    host.name = "rise";
    EXPECT_THROW(host.Ask(rise), std::runtime_error);
    // The retry goes out under the same name as the first try, by which the server can answer it
    // again instead of taking a second right.
    host.name = "rise";
    EXPECT_EQ(host.Ask(rise).multi_continue.retry_right_number, 0);
    EXPECT_NE(host.Refusal(rise), -1) << "there were two";
}

TEST_F(CoopCallsTest, ALoneHostHasNoFreeRetryWhateverItReports) {
    Create();
    OpenRoom();
    host.Ask(Start());
    // The host reports 8 for its room, though it is alone in it. The number brings no right to
    // retry.
    host.Ask(MultiUpdateRoomInfoRequest{{0, {{}, 8}}});
    EXPECT_NE(host.Refusal(MultiContinueRequest{{CommonConstant::MULTI_CONTINUE_TYPE::RETRY_RIGHT}}), -1);
}

TEST_F(CoopCallsTest, NobodyDealsMoreThanTheirPartyCan) {
    Create();
    OpenRoom();
    host.Ask(Start());
    const MultiResult result = host.End({{host.userId, std::numeric_limits<int>::max()}});
    EXPECT_EQ(result.result, MULTI_BATTLE_RESULT::LOSE);
    // The claim is not refused but cut to what the party could have dealt, which is too little for
    // the boss.
    EXPECT_LT(result.result_member.at(0).total_damage, bossHp);
}

} // namespace
} // namespace orvane::test
