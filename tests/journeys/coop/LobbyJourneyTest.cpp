/*
 * Plays the co-op lobby from recruiting and searching to the start of the battle, with several
 * clients against one server. A Journey holds the server and its named devices. Taps, screen
 * checks and the RelayManager and MultiShareData reads concern the device in use, which AddClient
 * and Use change, so each block must select its device first. Most tests let a host recruit, bring
 * guests in by the room id and then compare the screens with the calls and players on the server.
 * Where screens would only be in the way, a ServerClient and a CoopRoom stand for a player, and
 * the test must poll that room itself.
 */
#include "engine/net/HttpClient.h"
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "game/screens/coop/recruit/MultiSelectController.h"
#include "game/server/AppTime.h"
#include "game/server/requests/MultiRequests.h"
#include "game/ui/Button.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Call.h"
#include "tests/support/Coop.h"
#include "tests/support/Lists.h"
#include "tests/support/Lobby.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

#include <list>

namespace orvane::test {
namespace {

// The half second lets movement on the screen settle. Where a passing moment is to be caught, the
// tests call Picture directly.
void Look(const char* name) {
    StepSeconds(0.5);
    Picture(name);
}

// For a host, whose button opens a question that the second tap confirms. It waits only for the
// device in use, so other clients need their own wait for the battle.
void StartTheBattle() {
    Tap("StartReadyButton");
    Tap("OkButton");
    RunUntil(Scene("MultiBattleScene"));
}

TEST(CoopLobby, AHostRecruitsTwoFindTheRoomAndAllSetOut) {
    Journey journey(AtCoopTop());
    // The host's stamina serves as the starting value for all three, so the guests must begin with
    // the same amount.
    const int stamina = journey.OnServer().stamina;
    Look("coop_top");
    Tap("RecruitmentButton");
    RunUntil(Reads("1/1"));
    Look("coop_quests");
    ChooseToHost();
    Look("coop_party");
    Tap("YesButton");
    RunUntil(Gathered("ホスト"));
    const int roomId = RelayManager::Data().GetRoomId();
    EXPECT_TRUE(Reads(std::to_string(roomId)) && Reads("参加者受付中") && Gone("CommonHeader/Base"));

    // The new device is in use from here on, so the guest does the joining.
    journey.AddClient("tablet", AtCoopTop("アオ"));
    JoinFromList(roomId);
    RunUntil(Gathered("アオ,ホスト"));
    journey.AddClient("laptop", AtCoopTop("<b>ベニ"));
    SearchFor(std::to_string(roomId));
    RunUntil(Shown("MultiJoinSelect"));
    JoinFromList(roomId);
    // Each client lists itself first and the others in the order they came: here guest, host,
    // first guest, and on the host's phone below host, first guest, second guest.
    RunUntil(Gathered("<b>ベニ,ホスト,アオ"));
    Tap("StartReadyButton");
    Tap("StampSelect/Tab");
    StepSeconds(0.3);
    Tap("Stamp3");
    EXPECT_TRUE(Reads("準備OKを解除"));
    Look("coop_waiting_guest");

    journey.Use("phone");
    RunUntil(Gathered("ホスト,アオ,<b>ベニ"));
    // In the host's order, place 3 is the guest who got ready and sent the stamp, and place 2 the
    // one still setting up.
    EXPECT_TRUE(Shown("PlayerInfoContent3/Ready") && Shown("PlayerInfoContent2/Setting"));
    EXPECT_TRUE(Shown("PlayerInfoContent3/MeetUpStampAnim"));
    // Taken without a pause, as the stamp is still playing. The next line waits for its end before
    // anything else is tapped.
    Picture("coop_waiting_host");
    RunUntil(Gone("MeetUpStampAnim"));
    Tap("PlayerInfoContent2/PartyDetail");
    RunUntil(Reads("パーティー詳細"));
    EXPECT_TRUE(Reads("600")) << "the guardian's shield";
    Look("coop_party_detail");
    Tap("CloseButton");

    StartTheBattle();
    for (const char* device : {"tablet", "laptop", "phone"}) {
        journey.Use(device);
        RunUntil(Scene("MultiBattleScene"));
        EXPECT_EQ(journey.OnServer().stamina, stamina - price) << device;
        EXPECT_EQ(RelayManager::Room().PlayerCount(), 3);
    }
    // One start for each client, so nobody has paid twice.
    EXPECT_EQ(std::ranges::count(journey.Server().Calls(), "multi/start"), 3);
}

TEST(CoopLobby, AFifthIsTurnedAwayWhileTheyGatherAndLetInOnceTheyFight) {
    Journey journey(AtCoopTop());
    const int roomId = Recruit();
    // Both see a free place before it is taken.
    for (const char* device : {"fifth", "sixth"}) {
        journey.AddClient(device, AtCoopTop(device));
        // Stops before the confirming tap, so both keep a choice made while the room had places.
        ChooseToJoin(roomId);
    }
    for (const char* device : {"a", "b", "c"}) {
        journey.AddClient(device, AtCoopTop(device));
        // The host and these three make four, which fills the room for gathering.
        JoinFromList(roomId);
    }
    // The leaving of the first must not make a place for the second.
    for (const char* device : {"fifth", "sixth"}) {
        journey.Use(device);
        Tap("YesButton");
        RunUntil(Reads("ルームに接続出来ませんでした。"));
        Tap("OkButton");
    }
    Tap("Reload");
    RunUntil(Reads("4/8"));
    // The count reads 4/8, yet the button is locked: while they gather, the limit is four and not
    // the eight of the battle.
    EXPECT_FALSE(World::Current().FindActive(fmt::format("Room{}", roomId))->Get<Button>()->IsInteractable());

    journey.Use("phone");
    RunUntil(Gathered("ホスト,a,b,c"));
    Look("coop_waiting_full");
    StartTheBattle();
    RunUntil({"all four fight", [] { return RelayManager::Data().GetJoinMemberNum() == 4; }});
    journey.Use("sixth");
    // Gives the news of the started battle time to reach the lobby before the list is loaded
    // again.
    StepSeconds(1);
    Tap("Reload");
    RunUntil(Reads("バトル中"));
    ChooseToJoin(roomId);
    Tap("YesButton");
    // Slot 5 follows the four who fight, so those turned away earlier occupy none.
    RunUntil({"the latecomer has a slot", [] { return RelayManager::Room().MySlot() == 5; }});
}

// For the length of a download, if need be.
TEST(CoopLobby, WhoKnocksWhileTheHostLoadsTheBattleIsLetIn) {
    Journey journey(AtCoopTop());
    journey.SlowDown(0); // The knock must come within a few steps.
    Recruit();
    // A guest without screens, so that the knock can be sent at an exact moment.
    ServerClient guest(journey.Server().Port(), "tablet");
    guest.Login();
    // Empty until the host replies, which keeps a missing answer apart from a refusal.
    std::optional<bool> answer;
    CoopRoom room([&](const CoopRoom::Event& event) {
        if (const auto* called = std::get_if<CoopRoom::Called>(&event))
            if (const auto* heard = std::get_if<rpc::ReceiveJoinRoom>(&called->call)) answer = heard->isOk;
    });
    // Lets the guest's room advance with every step that RunUntil makes. It refers to the room and
    // is declared after it, so it goes first.
    const StepHook polls([&](double seconds) { room.Poll(seconds); });
    room.Connect({.address = journey.Server().RoomAddress(),
                  .appId = std::string(sample::RoomService::appId),
                  .accessToken = guest.token});
    RunUntil({"the guest is in the lobby", [&] { return room.InLobby(); }});
    room.JoinRoom(RelayManager::Room().Name());
    RunUntil({"the guest is in the room", [&] { return room.InRoom(); }});
    StartTheBattle();
    // Being in the relay room is not yet admission: the guest must ask, and the host's answer
    // arrives as ReceiveJoinRoom. The question is sent right after the scene change, while the
    // battle is still loading.
    room.Send(rpc::JoinRoomCheck{guest.userId});
    RunUntil({"the guest is answered", [&] { return answer.has_value(); }}, 1);
    EXPECT_TRUE(*answer);
}

TEST(CoopLobby, ABreakUpSendsTheGuestBackWhoCanThenHost) {
    Journey journey(AtCoopTop());
    const int roomId = Recruit();
    journey.AddClient("tablet", AtCoopTop("アオ"));
    JoinFromList(roomId);
    // For a guest this button means leaving. The room goes on with the host alone, shown as 1/8,
    // and can be joined again.
    Tap("BreakupPullOutButton");
    TapLabel("OK");
    RunUntil(Reads("1/8"));
    journey.Use("phone");
    HttpClient::SetDelay(3); // The server hears of the break-up only after the report of the guest.
    journey.Use("tablet");
    JoinFromList(roomId);

    journey.Use("phone");
    RunUntil(Gathered("ホスト,アオ"));
    Tap("BreakupPullOutButton");
    TapLabel("OK");

    journey.Use("tablet");
    RunUntil(Reads("発生者がマルチバトルを解散しました。"));
    Tap("OkButton");
    RunUntil(Shown("EmptyText"), 2);
    Look("coop_rooms_empty");
    journey.Use("phone");
    // Lets the host finish the way back to the quests before the guest takes over as host.
    RunUntil(Shown("Quest1"));
    journey.Use("tablet");
    Tap("BackButton");
    Recruit();
    StartTheBattle();
    EXPECT_EQ(std::ranges::count(journey.Server().Calls(), "multi/start"), 1); // The closed room's handlers are gone.
}

TEST(CoopLobby, AGuestFollowsAHostWhoHasLostTheLineAtTheStart) {
    Journey journey(AtCoopTop());
    const int roomId = Recruit();
    journey.AddClient("tablet", AtCoopTop("アオ"));
    JoinFromList(roomId);
    journey.Use("phone");
    RunUntil(Gathered("ホスト,アオ"));
    Tap("StartReadyButton");
    Tap("OkButton");
    // Cuts the line after the payment has reached the server, and so in the middle of the host's
    // start.
    RunUntil({"the host pays", [&] { return std::ranges::count(journey.Server().Calls(), "multi/start") > 0; }});
    // Must come before the drop, or the host could reconnect at once.
    journey.Server().Hall().Lines().SetReachable(false);
    journey.Server().Hall().Rooms().Drop(journey.OnServer().id);
    journey.Use("tablet");
    // The guest has to reach the battle while the host is still cut off.
    RunUntil(Scene("MultiBattleScene"));
    journey.Server().Hall().Lines().SetReachable(true);
    for (const char* device : {"phone", "tablet"}) {
        journey.Use(device);
        RunUntil({"both fight", [] { return RelayManager::Data().GetJoinMemberNum() == 2; }});
    }
}

TEST(CoopLobby, ConditionsHideARoomAndWrongIdsAreExplained) {
    Journey journey(AtCoopTop());
    Tap("RecruitmentButton");
    Tap("Quest2");
    Tap("IdSearchOff");
    Look("coop_conditions");
    Tap("CloseButton");
    const int roomId = Recruit({"IdSearch"});
    EXPECT_EQ(RelayManager::Data().GetRoomCondition(), RoomCondition{.id = true});

    journey.AddClient("tablet", AtCoopTop("アオ"));
    Tap("EntryButton");
    // The room exists but asks for a search by id, so the open list stays empty.
    RunUntil(Shown("EmptyText"));
    Tap("BackButton");
    // The counts are running totals. Opening the list above made request 1. The empty text, the
    // leading zero and the lone dash are refused without asking the server, so the total stays 1.
    // 99999 is well formed, so it is looked up and makes it 2.
    for (const auto [typed, requests] : {std::pair{"", 1}, {"01234", 1}, {"-", 1}, {"99999", 2}}) {
        SearchFor(typed);
        RunUntil(Reads("入力されたIDが無効のものです。"));
        EXPECT_EQ(CountCalls(journey.Server(), "multi/get_room_list"), requests) << typed;
        Tap("OkButton");
    }
    Tap("IdSearchButton");
    Tap("InputField");
    Type(std::to_string(roomId));
    Look("coop_id_search");
    Tap("OkButton");
    RunUntil(Shown("MultiJoinSelect"));
    JoinFromList(roomId);
}

TEST(CoopLobby, ThePartyOnTheShownPageIsBroughtAndStampsAreThrottled) {
    Journey journey(Start{.scene = "MultiTopScene", .prepare = [](sample::Player& player, sample::Possessions owned) {
                              owned.FormParty(CommonConstant::PARTY_TYPE::QUEST, 3,
                                              {player.characters.at(3).user_character_id});
                          }});
    ChooseToHost();
    // One tap leads to party 3, and the missing arrow shows that no page follows. The party number
    // in the battle stage confirms at the end that this page was brought.
    Tap("Pages/NextArrow");
    StepSeconds(0.5);
    EXPECT_TRUE(Gone("Pages/NextArrow") && Gone("PartyContent_3"));
    Tap("YesButton");
    Tap("StampSelect/Tab");
    StepSeconds(0.3);

    int sent = 0;
    const Owner listener;
    RelayManager::On<rpc::SendStampInRoom>(&listener, [&](const auto&, int) { ++sent; });
    Tap("Stamp1");
    Tap("Page2");
    Tap("Stamp10");
    // The second stamp follows at once and is dropped, even though the page was changed between.
    // After a second the same stamp goes through.
    EXPECT_EQ(sent, 1);
    StepSeconds(1);
    Tap("Stamp10");
    EXPECT_EQ(sent, 2);

    StartTheBattle();
    EXPECT_EQ(MultiShareData::Get().multiBattleStage->player_party.party_no, 3);
}

TEST(CoopLobby, TheRankLocksAQuest) {
    Journey journey(Start{.scene = "MultiTopScene"});
    // Must be set before the tap below, whose request receives the amended answer. Quest 2 then
    // asks for rank 3.
    journey.Server().AmendNext("multi/get", R"({"multi_battle_list": [
        {"multi_battle_id": 2, "name": "刻喰いのヴォルグ Lv.20", "multi_battle_type": 2, "max_join_number": 8,
         "stamina": 10, "player_rank": 3, "boss_enemy_id": 9002, "lost_goods_list": [{"goods_id": 41, "goods_number": 1}]}
    ]})");
    Tap("RecruitmentButton");
    RunUntil(Reads("Rank 3 以上のみ挑戦可能"));
    Look("coop_quests_locked");
    // The locked quest is still listed, but its button does not react.
    EXPECT_FALSE(Works("Quest2"));
}

TEST(CoopLobby, ANewcomerMeetsWhatTheyCanHostAndStaminaIsChecked) {
    // Leaves less stamina than the quest costs, so the dialog for the conditions must not open.
    Journey journey(Start{.scene = "MultiTopScene",
                          .prepare = [](sample::Player&, sample::Possessions owned) { owned.AddStamina(-16); }});
    Tap("RecruitmentButton");
    RunUntil(Shown("Quest1"));
    Look("coop_quests_newcomer");
    Tap("Quest1");
    RunUntil(Reads("必要なスタミナ数が不足しています。"));
    Tap("OkButton");
    RunUntil(PlayerMayAct());
    EXPECT_TRUE(Gone("MultiConditionSelectDialog"));

    // Under a minute still reads as one: 40 seconds give "1分". Larger units are cut off, not
    // rounded: 9000 seconds are two and a half hours and give "2時間", and 27 hours give "1日".
    for (const auto [seconds, text] : {std::pair{40, "1分"}, {45 * 60, "45分"}, {9000, "2時間"}, {27 * 3600, "1日"}})
        EXPECT_EQ(QuestSelectItemController::RemainingTimeText(AppTime::ServerTime() + seconds), text);
}

TEST(CoopLobby, WhenTheTimeRunsOutAllStartOnceEvenUnderTheQuestion) {
    Journey journey(AtCoopTop());
    Tap("RecruitmentButton");
    Tap("Quest2");
    Tap("OkButton");
    Tap("YesButton");
    RunUntil(Reads("15:00"));
    const int roomId = RelayManager::Data().GetRoomId();
    journey.AddClient("tablet", AtCoopTop("アオ"));
    JoinFromList(roomId);
    journey.Use("phone");
    // Opens the question and leaves it unanswered, so the start has to come from the clock.
    Tap("StartReadyButton");
    Look("coop_start_check");
    // The countdown runs 15 minutes, or 900 seconds. Moving the start back by 899 leaves about
    // one, and the next line passes the new time on to the room.
    RelayManager::Data().SetStartTime(AppTime::GetNowTime() - 899);
    RelayManager::Room().UpdateRoomData();
    RunUntil(Scene("MultiBattleScene"));
    // The host pays with the goods, and the row stays with a number of 0. The guest's row below is
    // untouched at 1.
    EXPECT_EQ(sample::RowsWith(journey.OnServer().goods, &api::UserGoods::goods_id, 41).at(0).number, 0);
    journey.Use("tablet");
    RunUntil(Scene("MultiBattleScene"));
    EXPECT_EQ(sample::RowsWith(journey.OnServer().goods, &api::UserGoods::goods_id, 41).at(0).number, 1);
    // One call per client: the clock and the open question together have not started anything
    // twice.
    EXPECT_EQ(std::ranges::count(journey.Server().Calls(), "multi/start"), 2);
}

TEST(CoopLobby, ARoomWhoseHostHasVanishedIsBrokenUpByWhoeverFindsIt) {
    Journey journey(AtCoopTop());
    journey.SlowDown(0.4); // So the room never hears which battle it is for.
    const int roomId = Recruit();
    journey.Server().Hall().Rooms().Drop(journey.OnServer().id);
    RunUntil(Reads("サーバーとの接続が切れました。"));
    Tap("OkButton");
    RunUntil(Shown("EntryButton"));

    // The abandoned room is still offered. The failed attempt to enter is what clears it away, so
    // the list is empty afterwards.
    ChooseToJoin(roomId);
    Tap("YesButton");
    RunUntil(Reads("ルームに接続出来ませんでした。"));
    Tap("OkButton");
    RunUntil(Shown("EmptyText"));
}

TEST(CoopLobby, AsManyRoomsAsTheServiceTakesAreListedAndTheLastCanBeEntered) {
    constexpr int rooms = 256;
    Journey journey(AtCoopTop());
    journey.SlowDown(0);
    CoopRoom* last = nullptr;
    // A list, because last and the event handlers need addresses that stay valid while more rooms
    // are added.
    std::list<CoopRoom> hosts;
    const auto settle = [&] {
        // Steps at least once before asking, so that a request just made can get under way. last
        // must already point to a room.
        do {
            journey.Server().Hall().Step(0.01);
            last->Poll(0.01);
        } while (last->IsBusy());
    };
    for (int number = 0; number < rooms; ++number) {
        ServerClient host(journey.Server().Port(), fmt::format("host {}", number));
        host.Login();
        const auto created = host.Ask(api::MultiCreateRequest{{.multi_battle_id = 1}});
        // The handler uses last by reference. It is meant for the newest room, the only one that
        // is ever polled, and runs after last has been assigned.
        last = &hosts.emplace_back([&](const CoopRoom::Event& event) {
            if (const auto* called = std::get_if<CoopRoom::Called>(&event))
                if (const auto* knock = std::get_if<rpc::JoinRoomCheck>(&called->call))
                    last->AnswerJoin(called->sender, knock->userId, true);
        });
        last->Connect({.address = journey.Server().RoomAddress(),
                       .appId = std::string(sample::RoomService::appId),
                       .accessToken = host.token});
        settle();
        last->CreateRoom(std::to_string(created.multi_battle_result_id), created.room_id, 8, host.userId, 5,
                         AppTime::GetNowTime());
        settle();
    }
    // Only the last room is still polled, so only its host can answer a knock. That is why this
    // one is entered below.
    const StepHook polls([&](double seconds) { last->Poll(seconds); });
    Tap("EntryButton");
    RunUntil({"all are listed", [] {
                  const auto list = World::Current().FindActive("MultiJoinSelect");
                  return list && list->Find("Content")->ChildCount() == rooms;
              }});
    Tap("BackButton");
    const int lastId = last->Data().GetRoomId();
    SearchFor(std::to_string(lastId));
    RunUntil(Shown(fmt::format("Room{}", lastId)));
    JoinFromList(lastId);
}

TEST(CoopLobby, ACrowdAtTheDoorIsReportedByItsLatestStateAlone) {
    Journey journey(AtCoopTop());
    journey.SlowDown(0); // It counts the steps.
    Recruit();
    // Waits out the reports that recruiting itself causes, so they are not counted.
    RunUntil(LineIsQuiet());
    ServerClient stranger(journey.Server().Port(), "stranger");
    stranger.Login();
    CoopRoom guest{[](const CoopRoom::Event&) {}};
    // Moves messages between the service and the guest without stepping the journey, so the visits
    // pile up before the host's screens go on.
    const auto pass = [&] {
        for (int step = 0; step < 4; ++step) {
            journey.Server().Hall().Step(0.01);
            guest.Poll(0.01);
        }
    };
    guest.Connect({.address = journey.Server().RoomAddress(),
                   .appId = stranger.Ask(api::MultiTopRequest{}).app_id,
                   .accessToken = stranger.token});
    pass();
    const auto reports = [&] { return CountCalls(journey.Server(), "multi/update_room_info"); };
    const int before = reports();
    // Each visit is one coming and one going, so four visits make eight changes.
    for (int visit = 0; visit < 4; ++visit) {
        ASSERT_TRUE(guest.JoinRoom(RelayManager::Room().Name()));
        pass();
        guest.Send(rpc::ReceivePlayerInfo{.userId = stranger.userId,
                                          .charaId = 1011,
                                          .playerName = "よそ者",
                                          .rank = 1,
                                          .partyNo = 1,
                                          .leaderCharacterId = 1011,
                                          .isReceive = true});
        guest.LeaveRoom();
        pass();
    }
    // Two rounds, so that a report held back while the first was under way is sent and counted
    // too.
    for (int report = 0; report < 2; ++report) {
        RunUntil(LineIsQuiet());
        Step(5);
    }
    EXPECT_EQ(reports() - before, 2) << "the first of eight changes, and the last";
}

TEST(CoopLobby, WithoutTheServiceThePlayerIsSentHome) {
    Journey journey(AtCoopTop());
    // Set before the restart, so that the client finds no service to return to.
    journey.Server().Hall().Lines().SetReachable(false);
    journey.Server().Hall().StartAnew();
    Tap("OkButton");
    Tap("ErrorDialog/OkButton");
    RunUntil(Scene("MyPageScene"));
    RunUntil(PlayerMayAct());
}

TEST(CoopLobby, AnInterruptedBattleIsResumedWithoutPayingAgain) {
    Journey journey(Start{});
    const std::int64_t battle = HostCoopBattle(1, "");
    // Read after the battle was paid for, so an equal value at the end means that resuming cost
    // nothing.
    const int stamina = journey.OnServer().stamina;
    RelayManager::Disconnect();
    Tap("MultiButton");
    RunUntil(Scene("MultiBattleScene"));
    EXPECT_TRUE(MultiShareData::Get().isResume);
    // The room bears the battle's id as its name, which shows that the player is back in the same
    // battle.
    EXPECT_EQ(RelayManager::Room().Name(), std::to_string(battle));
    EXPECT_EQ(journey.OnServer().stamina, stamina);
}

TEST(CoopLobby, ABattleThatHasEndedMeanwhileLeadsToItsResult) {
    Journey journey(Start{});
    const std::int64_t battle = HostCoopBattle(1, "");
    const std::int64_t host = journey.OnServer().id;
    journey.AddClient("tablet");
    JoinCoopBattle(battle, "");
    // After ten minutes, 60,000 damage each is a modest 100 a second.
    journey.Server().AdvanceTime(10 * 60);
    // Sent by the tablet. The phone learns of the end only when it tries to return.
    Call(api::MultiEndRequest{{1, {{host, 60'000}, {journey.OnServer().id, 60'000}}}});
    journey.Use("phone");
    RelayManager::Disconnect();
    Tap("MultiButton");
    RunUntil(Scene("MultiResultScene"));
    // The result is shown without entering the room again.
    EXPECT_FALSE(RelayManager::IsConnected());
    EXPECT_EQ(MultiShareData::Get().multiResult->result, CommonConstant::MULTI_BATTLE_RESULT::WIN);
}

TEST(CoopLobby, StandInsJoinThePlayersRoomGreetAndGetReady) {
    Journey journey(AtCoopTop());
    journey.Server().Hall().SetStandIns(true);
    Recruit();
    RunUntil(Shown("PlayerInfoContent2/MeetUpStampAnim"));
    RunUntil(Shown("PlayerInfoContent3/Ready"));
    RunUntil(Shown("PlayerInfoContent2/Ready"));
    StepSeconds(5);
    EXPECT_EQ(RelayManager::Room().PlayerCount(), 3); // The last place is left for a player.
    StartTheBattle();
    RunUntil({"all three fight", [] { return RelayManager::Data().GetJoinMemberNum() == 3; }});
}

TEST(CoopLobby, StandInsHostAndStartWhenThePlayerIsReady) {
    Journey journey(AtCoopTop());
    journey.SlowDown(0); // The stand-ins live beside the service.
    journey.Server().Hall().SetStandIns(true);
    StepSeconds(6);
    Tap("EntryButton");
    RunUntil(Reads("2/8"));
    Look("coop_rooms");
    // Stops the test here if the list is not as expected, since front() needs at least one room.
    ASSERT_EQ(RelayManager::Room().RoomList().size(), 2u);
    JoinFromList(RelayManager::Room().RoomList().front().data.GetRoomId());
    StepSeconds(4);
    Picture("coop_waiting_stand_ins");
    Tap("StartReadyButton");
    RunUntil(Scene("MultiBattleScene"), 6);
}

} // namespace
} // namespace orvane::test
