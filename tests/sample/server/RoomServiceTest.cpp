/*
 * Drives the room service and its clients together and checks what each side sees afterwards. The
 * fixture runs both over a LocalHost with a clock of its own: a test calls a client, lets Pass
 * carry the requests and answers, then looks at the client's phase, table or heard calls. Where a
 * client would hold a request back, a bare Link sends it, and two tests feed randomly damaged
 * bytes to the service and to a client. The tests over real UDP poll and sleep until something
 * comes true.
 */
#include "sample/server/rooms/RoomService.h"
#include "engine/base/Parsing.h"
#include "engine/net/LocalHost.h"
#include "engine/net/UdpLink.h"
#include "game/server/room/CoopRoom.h"

#include <gmock/gmock.h>

#include <deque>
#include <random>
#include <thread>

namespace orvane::test {
namespace {

using sample::RoomService;
using Phase = CoopRoom::Phase;

// The token of user 7 is "7".
RoomService::Hooks NumbersAreTokens() {
    // ParseNumber gives nothing for text that is not a number, and a token without a user is not
    // admitted. That is how "forged" is turned away below.
    return {[](std::string_view token) -> std::optional<std::int64_t> { return ParseNumber<std::int64_t>(token); }};
}

// One client and what it was told. The room's handler keeps the address of its Peer, so a Peer has
// to stay where it was made; the fixture holds them in a deque, whose emplace_back moves no
// element.
struct Peer {
    template <class Call> int Count() const {
        return int(
            std::ranges::count_if(heard, [](const rpc::Call& call) { return std::holds_alternative<Call>(call); }));
    }

    // These stand before the room because its handler writes to them: members are destroyed in
    // reverse order, so both outlive the room.
    std::vector<rpc::Call> heard;
    int masterChanges = 0;
    CoopRoom room{[this](const CoopRoom::Event& event) {
        if (const auto* called = std::get_if<CoopRoom::Called>(&event)) heard.push_back(called->call);
        masterChanges += std::holds_alternative<CoopRoom::MasterChanged>(event);
    }};
};

// User 1 has created the room "r", and user 2 is in it; each has the slot of that number.
class RoomServiceTest : public testing::Test {
protected:
    RoomServiceTest() {
        // The 3 is the number of places, so one more user fills the room.
        host.CreateRoom("r", 12345, 3, 1, 5, 1000);
        Pass();
        // The guest connected before the room existed, so its list lacks the room until it asks
        // again.
        Refresh(guest);
        guest.JoinRoom("r");
        Pass();
        for (const int user : {1, 2}) {
            // Joining gives only an actor number. The slot in the shared table comes from
            // SeatMember, and UpdateRoomData sends it to the others.
            host.Data().SeatMember(user, "name", user);
            host.UpdateRoomData();
        }
        Pass();
    }

    // The reference stays valid while later calls add peers. Success is not demanded here; the
    // caller looks at the phase.
    CoopRoom& Connect(std::string token, std::string appId = std::string(RoomService::appId)) {
        CoopRoom& room = peers.emplace_back().room;
        room.Connect({.address = lines.Address(), .appId = std::move(appId), .accessToken = std::move(token)});
        Pass();
        return room;
    }

    // In four steps, which is enough for a question and its answer.
    void Pass(double seconds = 0.1) {
        // Within a step the clock moves first, then the service works, and the clients read last,
        // so without a delay a request can be answered and read in the same step.
        for (int step = 0; step < 4; ++step) {
            lines.Advance(seconds / 4);
            service.Update(seconds / 4);
            for (Peer& peer : peers) peer.room.Poll(seconds / 4);
        }
    }

    void Refresh(CoopRoom& visitor) {
        visitor.AskForRoomList();
        Pass();
    }

    // A link that sends what it likes.
    std::unique_ptr<Link> LinkOf(int user) {
        // Speaks the protocol without a CoopRoom, so no client logic holds a request back. The
        // user stays only as long as the caller keeps the link.
        auto link = Link::Open(lines.Address());
        link->Send(Encode(relay::Hello{.appId = std::string(RoomService::appId),
                                       .version = std::string(CoopRoom::GameVersion),
                                       .accessToken = std::to_string(user)}));
        return link;
    }
    // User 3's, in the room.
    std::unique_ptr<Link> Intruder() {
        auto link = LinkOf(3);
        link->Send(Encode(relay::JoinRoom{"r"}));
        return link;
    }

    // The order counts: the initialisers of host and guest call Connect, which already uses lines,
    // service and peers. It also makes the host peers[0] and the guest peers[1].
    LocalHost lines;
    RoomService service{NumbersAreTokens(), {&lines}};
    std::deque<Peer> peers;
    CoopRoom& host = Connect("1");
    CoopRoom& guest = Connect("2");
};

TEST_F(RoomServiceTest, OnlyAValidTokenOfThisGameIsAdmittedAndAUserOnlyOnce) {
    EXPECT_FALSE(Connect("forged").IsConnected());
    EXPECT_FALSE(Connect("3", "another game").IsConnected());
    // The later connection with the same token wins. The earlier one is cut off and its actor
    // leaves, so the host counts only itself.
    EXPECT_TRUE(Connect("2").InLobby());
    EXPECT_FALSE(guest.IsConnected());
    EXPECT_EQ(host.PlayerCount(), 1);
}

TEST_F(RoomServiceTest, TheLobbyShowsTheListedKeysUntilAnEmptyRoomExpires) {
    host.Data().SetEnemyHp(0, 600);
    host.Data().SetYellFlag(2);
    host.UpdateRoomData();
    CoopRoom& visitor = Connect("3");
    Pass(1.5);
    const CoopRoom::Listing listed = visitor.RoomList().at(0);
    EXPECT_EQ(std::tuple(listed.playerCount, listed.data.GetRoomId(), listed.data.GetEnemyHp(0)),
              std::tuple(2, 12345, 600));
    // The yell flag is not among the listed keys, so the visitor reads 0 instead of the 2 that the
    // host has written.
    EXPECT_EQ(listed.data.GetYellFlag(), 0);

    // From here the room is empty. About 299.2 seconds later it is still listed; after 3.1 more it
    // is gone and JoinRoom itself says no.
    host.LeaveRoom();
    guest.Disconnect();
    Pass();
    Pass(299);
    Refresh(visitor);
    EXPECT_TRUE(visitor.IsExistRoom("r"));
    Pass(3);
    Refresh(visitor);
    EXPECT_FALSE(visitor.JoinRoom("r"));
}

TEST_F(RoomServiceTest, NobodyGetsThePlaceOfOneWhoHasJustLostTheLine) {
    CoopRoom &third = Connect("3"), &stranger = Connect("4");
    third.JoinRoom("r");
    Pass();
    // Drop cuts the line against the client's will, so the place stays reserved: two players and
    // one reservation fill all three places.
    service.Drop(3);
    stranger.JoinRoom("r");
    Pass();
    EXPECT_TRUE(stranger.InLobby());
    third.Rejoin();
    Pass(1);
    EXPECT_EQ(third.MyActor(), 3);

    third.Disconnect(); // By choice.
    Pass();
    // Whoever disconnects by choice gives the place up at once, so the stranger gets in without
    // waiting for a minute to pass.
    stranger.JoinRoom("r");
    Pass();
    EXPECT_TRUE(stranger.InRoom());
    service.Drop(4);
    Pass(61);
    CoopRoom& late = Connect("5");
    late.JoinRoom("r");
    Pass();
    EXPECT_TRUE(late.InRoom());
}

TEST_F(RoomServiceTest, NobodyHoldsPlacesInSeveralRooms) {
    CoopRoom &wanderer = Connect("3"), &other = Connect("4"), &friendOfTheHost = Connect("5");
    // Room "s" takes two: its creator and one more.
    other.CreateRoom("s", 1, 2, 4, 5, 0);
    Pass();
    for (const char* room : {"r", "s"}) {
        Refresh(wanderer);
        wanderer.JoinRoom(room);
        Pass();
        ASSERT_TRUE(wanderer.InRoom());
        service.Drop(3);
        Pass();
        // Connect, unlike Rejoin, leads back to the lobby, while the place in the room stays
        // reserved.
        wanderer.Connect({.address = lines.Address(), .appId = std::string(RoomService::appId), .accessToken = "3"});
        Pass();
    }
    Refresh(friendOfTheHost);
    // The creator and the wanderer's reservation fill "s". The place in "r" was given up when the
    // wanderer entered "s", so there the host and the guest leave one of three free.
    friendOfTheHost.JoinRoom("s");
    Pass();
    EXPECT_TRUE(friendOfTheHost.InLobby());
    friendOfTheHost.JoinRoom("r");
    Pass();
    EXPECT_TRUE(friendOfTheHost.InRoom());
}

TEST_F(RoomServiceTest, AFullRoomATakenNameAndAFinishedRoomLeaveTheClientInTheLobby) {
    CoopRoom &third = Connect("3"), &fourth = Connect("4");
    third.JoinRoom("r");
    fourth.JoinRoom("r");
    Pass();
    EXPECT_TRUE(third.InRoom() && fourth.InLobby());
    fourth.CreateRoom("r", 1, 8, 4, 5, 0);
    Pass();
    EXPECT_TRUE(fourth.InLobby());

    // User 3 is dropped before the end and so still has a reservation when the room finishes.
    // Others neither see nor enter a finished room, but that user may return.
    service.Drop(3);
    host.Data().SetStatus(RoomState::End);
    host.UpdateRoomData();
    fourth.JoinRoom("r");
    Pass();
    EXPECT_TRUE(fourth.InLobby() && fourth.RoomList().empty());
    third.Rejoin(); // To learn how it has ended.
    Pass();
    EXPECT_EQ(third.Data().GetStatus(), RoomState::End);
}

TEST_F(RoomServiceTest, AGuestWritesItsOwnSlotAndNothingElse) {
    // Changes gather in the client until UpdateRoomData: the damage reads 0 before it and 30 + 12
    // = 42 after it, with no answer needed. The 999 for slot 1 and the status are not the guest's
    // to write, and after the Pass even its own table is without them.
    guest.Data().AddUserTotalDamage(2, 30, 0);
    guest.Data().AddUserTotalDamage(2, 12, 0);
    guest.Data().AddUserTotalDamage(1, 999, 0);
    guest.Data().SetStatus(RoomState::End);
    EXPECT_EQ(guest.Data().GetDamageTo(0), 0);
    guest.UpdateRoomData();
    EXPECT_EQ(guest.Data().GetUserTotalDamage(2, 0), 42);
    Pass();
    for (const CoopRoom* room : {&host, &guest}) {
        EXPECT_EQ(room->Data().GetDamageTo(0), 42);
        EXPECT_EQ(room->Data().GetStatus(), RoomState::MeetUp);
    }
    // A finished room would be missing from the list, so this shows that the lobby did not take
    // the status either.
    EXPECT_TRUE(Connect("3").IsExistRoom("r"));
}

TEST_F(RoomServiceTest, CrossingWritesEndAlikeAndALateAnswerUndoesNothing) {
    // The delay is longer than the 0.1 seconds between the guest's writes. Several are therefore
    // under way at once, and an answer describes an older total than the guest already has.
    lines.SetDelay([] { return 0.2; });
    host.Data().SetUserRetryCount(2, 2);
    host.UpdateRoomData();
    // No Pass lies between the two writes, so neither client knows the other's value. Which one
    // wins is left open; the tables only have to agree.
    guest.Data().SetUserRetryCount(2, 1);
    for (int hit = 0; hit < 10; ++hit) {
        guest.Data().AddUserTotalDamage(2, 10, 1);
        guest.UpdateRoomData();
        Pass();
    }
    Pass(2);
    EXPECT_EQ(host.Data().GetUserRetryCount(2), guest.Data().GetUserRetryCount(2));
    EXPECT_EQ(host.Data().GetDamageTo(1), 100);
}

TEST_F(RoomServiceTest, WhoeverReturnsWithinAMinuteIsTheSameActorAndHasLostNoWrite) {
    host.Data().AddUserTotalDamage(1, 50, 0);
    host.UpdateRoomData();
    // No Pass has carried the write of 50 yet, so it has to reach the guest after the return.
    service.Drop(1);
    Pass();
    EXPECT_TRUE(guest.IsMaster());
    EXPECT_EQ(std::pair(peers[1].masterChanges, guest.Data().GetViewId()), std::pair(1, 2001));
    EXPECT_EQ(host.Data().GetRoomId(), 12345); // The table stays.

    host.Rejoin();
    Pass();
    // The slot is kept, but the role of master is not handed back.
    EXPECT_EQ(std::pair(host.MySlot(), host.IsMaster()), std::pair(1, false));
    EXPECT_EQ(guest.Data().GetDamageTo(0), 50);

    service.Drop(1);
    Pass(61);
    host.Rejoin();
    Pass();
    // After 61 seconds the reservation is over and the user enters as a new actor. Numbers 1 and 2
    // are not given out again, so it is 3, and slot 0 means that it has none.
    EXPECT_EQ(std::pair(host.MyActor(), host.MySlot()), std::pair(3, 0));
    // The table still knows user 1, so seating that user under actor 3 gives slot 1 back, and the
    // member count stays 2.
    EXPECT_EQ(guest.Data().SeatMember(1, "name", 3), RelayRoomData::Seating::Returned);
    guest.UpdateRoomData();
    Pass();
    EXPECT_EQ(std::pair(host.MySlot(), host.Data().GetJoinMemberNum()), std::pair(1, 2));
}

TEST_F(RoomServiceTest, CallsReachTheirTargetsAndUnbelievableOnesNobody) {
    const MultiSupportData support{.user_character_id = 0xFFFF'FFFF'0000, .user_id = 2, .user_rank = 30};
    guest.Send(rpc::SendSupportMember{support});
    EXPECT_EQ(peers[1].heard.size(), 1u); // Inside the sending.
    // This one goes to the host and not back to the sender, unlike the support call, which the
    // guest hears as well.
    guest.Send(rpc::JoinRoomCheck{2});
    host.Send(rpc::ReceiveJoinRoom{true, 2});
    // None of these may reach the host, which must end with the two calls sent above. MultiStart
    // is delivered when a host sends it, and JoinNewMember fails both for number 1, which is not
    // the sender's, and for the sender's own 2 with a name of 500 characters.
    for (const rpc::Call& forged : std::initializer_list<rpc::Call>{
             rpc::MultiStart{}, rpc::JoinNewMember{1, "host"}, rpc::AddYellBuff{1, 99}, rpc::SendLog{"best", 5},
             rpc::SendStampInRoom{-1}, rpc::JoinNewMember{2, std::string(500, 'x')}})
        guest.SendTo(1, forged);
    Pass();
    ASSERT_EQ(peers[0].heard.size(), 2u);
    EXPECT_EQ(std::get<rpc::SendSupportMember>(peers[0].heard[0]).support, support);
    EXPECT_EQ(std::pair(peers[1].Count<rpc::ReceiveJoinRoom>(), peers[1].Count<rpc::JoinRoomCheck>()), std::pair(1, 0));

    // A plain 64-bit integer would give 00 00 FF FF FF FF 00 00 in either byte order. The expected
    // bytes have the two 32-bit halves the other way round. Their length is passed because a C
    // string would end at the first zero byte.
    const auto body = std::get<relay::Custom>(ArgumentsOf(rpc::SendSupportMember{support}).at(0));
    EXPECT_EQ(std::pair(body.code, body.bytes.size()), std::pair(std::uint8_t('M'), 40uz));
    EXPECT_EQ(body.bytes.substr(0, 8), std::string("\xFF\xFF\0\0\0\0\xFF\xFF", 8));
}

TEST_F(RoomServiceTest, ASilentServiceAndAFloodEndTheConnection) {
    for (int stamp = 0; stamp < 1000; ++stamp) guest.Send(rpc::SendStampInRoom{1});
    Pass();
    EXPECT_FALSE(guest.IsConnected());

    // With this delay no answer can come within the ten seconds that pass, so the client has to
    // give up by itself.
    lines.SetDelay([] { return 100; });
    CoopRoom& waiting = Connect("3");
    EXPECT_TRUE(waiting.IsBusy());
    Pass(10);
    EXPECT_EQ(waiting.GetPhase(), Phase::Offline);
}

TEST_F(RoomServiceTest, NobodyWearsOutARoomByComingAndGoing) {
    const auto link = Intruder();
    Pass();
    // The intruder came in as actor 3. The burst brings three more entries, 4 to 6, and the rest
    // are refused, which leaves it outside. The link survives, and two seconds later one more
    // entry is granted, as actor 7.
    for (int time = 0; time < 250; ++time) {
        link->Send(Encode(relay::LeaveRoom{}));
        link->Send(Encode(relay::JoinRoom{"r"}));
    }
    Pass();
    EXPECT_EQ(host.PlayerCount(), 2);
    Pass(2);
    link->Send(Encode(relay::JoinRoom{"r"}));
    Pass();
    ASSERT_EQ(host.PlayerCount(), 3);
    EXPECT_EQ(host.Actors().back().number, 7) << "four entries at once, and one later";
}

TEST_F(RoomServiceTest, AccountsAndConnectionsWithoutEndKeepNobodyOut) {
    // Eighty users make four rooms each and leave them. That is 320 empty rooms, more than the 256
    // of mostRooms below, and as no time passes none of them expires.
    for (int user = 100; user < 180; ++user) {
        const auto link = LinkOf(user);
        for (int room = 0; room < 4; ++room) {
            link->Send(Encode(relay::JoinLobby{std::string(CoopRoom::LobbyName)}));
            link->Send(Encode(
                relay::CreateRoom{.name = fmt::format("{}/{}", user, room), .maxPlayers = 8, .secondsKeptEmpty = 300}));
            link->Send(Encode(relay::LeaveRoom{}));
        }
        // Reads the requests while the link is still open; it closes at the end of each turn.
        service.Update(0);
    }
    // None of these says Hello, and still the newcomer has to find a line and a room.
    std::vector<std::unique_ptr<Link>> silent(1000);
    for (auto& link : silent) link = Link::Open(lines.Address());
    service.Update(0);
    // Counts the links with exactly one event waiting: the first Poll takes it and the second
    // finds nothing.
    EXPECT_LE(std::ranges::count_if(silent, [](auto& link) { return link->Poll() && !link->Poll(); }), 256);

    CoopRoom& newcomer = Connect("4");
    newcomer.CreateRoom("mine", 1, 8, 4, 5, 0);
    Pass();
    EXPECT_TRUE(newcomer.InRoom());
    EXPECT_TRUE(host.InRoom());
}

// ORVANE_FUZZ_ROUNDS asks for more.
int FuzzRounds() {
    // Text that is not a number counts as 0, and then no round runs.
    const char* rounds = std::getenv("ORVANE_FUZZ_ROUNDS");
    return rounds ? std::atoi(rounds) : 1000;
}

// Makes none to three changes, so about a quarter of the messages stay whole and get past the
// decoding. A cut at place 0 leaves nothing, and the loop must stop there because a remainder by
// zero is undefined.
std::string Mutated(std::string bytes, std::mt19937& dice) {
    for (unsigned changes = dice() % 4; changes > 0 && !bytes.empty(); --changes) {
        const std::size_t place = dice() % bytes.size();
        const char byte = "\x00\x01\x7F\x80\xFF"[dice() % 5];
        switch (dice() % 8) {
        case 0: bytes.resize(place); break;
        case 1: bytes.insert(place, 1, byte); break;
        case 2: bytes[place] = char(dice()); break;
        default: bytes[place] = byte;
        }
    }
    return bytes;
}

TEST_F(RoomServiceTest, DamagedRequestsHarmNobodyElse) {
    const rpc::Call info = rpc::ReceivePlayerInfo{.userId = 3,
                                                  .charaId = 1,
                                                  .playerName = "name",
                                                  .rank = 1,
                                                  .partyNo = 1,
                                                  .leaderCharacterId = 1,
                                                  .isReceive = true};
    const relay::Request samples[] = {
        relay::Hello{.appId = "a", .version = "b", .accessToken = "c"},
        relay::JoinLobby{"Velmora"},
        relay::JoinRoom{"r", true},
        relay::JoinRoom{"r"},
        relay::LeaveRoom{},
        relay::CloseRoom{},
        relay::CreateRoom{.name = "s",
                          .maxPlayers = 8,
                          .secondsKeptEmpty = 300,
                          .properties = {{"a", 1}, {"b", std::string("x")}},
                          .listedKeys = {"a"},
                          .grants = {{"b", "a"}}},
        relay::Write{{{"u1_0_td", 5}, {"st", std::int64_t(5)}, {"u3_nm", std::string("x")}}},
        relay::SendCall{.target = 0, .name = "ReceivePlayerInfo", .arguments = ArgumentsOf(info)},
        relay::SendCall{.target = -1,
                        .name = "SendSupportMember",
                        .arguments = ArgumentsOf(rpc::SendSupportMember{{.user_id = 3}})}};
    // The fixed seed makes each run send the same bytes, so a failure can be repeated.
    std::mt19937 dice(1);
    for (int round = 0; round < FuzzRounds(); ++round) {
        // Each round gets a new link, since the damage may have cost the last one its connection.
        const auto link = Intruder();
        for (int count = 0; count < 4; ++count) link->Send(Mutated(Encode(samples[dice() % std::size(samples)]), dice));
        Pass();
    }
    Pass();
    // The samples include a CloseRoom and a write of u1_0_td, the damage of slot 1 to enemy 0.
    // User 3 has a say in neither, so the room goes on and the damage stays 0.
    EXPECT_TRUE(host.IsMaster() && guest.InRoom());
    EXPECT_EQ(std::pair(host.PlayerCount(), guest.Data().GetDamageTo(0)), std::pair(2, 0L));
    EXPECT_GT(peers[0].heard.size(), 0u); // Some got through, so the whole way was tried.
}

TEST(RoomClient, DamagedNoticesLeaveItsTableInRange) {
    const relay::Properties values{
        {"su", 1}, {"tn", 2}, {"st", std::int64_t(9)}, {"u1_nm", std::string("名前")}, {"u1_yi", 1}};
    // The loop relies on this order: 0 and 1 bring the client into the lobby, and 2 answers its
    // JoinRoom.
    const relay::Notice samples[] = {
        relay::Welcome{},
        relay::RoomList{{{.name = "r", .playerCount = 1, .properties = values}}},
        relay::Joined{.actor = 1, .master = 2, .maxPlayers = 8, .actors = {{1, 1}, {2, 2}}, .properties = values},
        relay::JoinFailed{},
        relay::ActorJoined{{3, 3}},
        relay::ActorLeft{2, 1},
        relay::Written{true, values},
        relay::Written{false, values},
        relay::Called{.sender = 2, .name = "SendLog", .arguments = ArgumentsOf(rpc::SendLog{"text", 4})}};
    std::mt19937 dice(1);
    LocalHost service;
    Peer peer;
    // The test itself plays the service here. The round is also the number of the connection to
    // answer, which is why it starts at 1.
    for (int round = 1; round <= FuzzRounds(); ++round) {
        peer.room.Connect({service.Address()});
        for (const int step : {0, 1}) service.Send(round, Encode(samples[step]));
        peer.room.Poll(0);
        peer.room.JoinRoom("r");
        service.Send(round, Mutated(Encode(samples[2]), dice));
        for (int count = 0; count < 4; ++count)
            service.Send(round, Mutated(Encode(samples[dice() % std::size(samples)]), dice));
        peer.room.Poll(0);
        // Drops what the client has sent, so that nothing piles up over the rounds.
        while (service.Poll()) {
        }
        const RelayRoomData& data = peer.room.Data();
        ASSERT_TRUE(data.GetStatus() >= RoomState::MeetUp && data.GetStatus() <= RoomState::End);
        ASSERT_TRUE(data.GetJoinMemberNum() >= 0 && data.GetJoinMemberNum() <= RelayRoomData::SlotCount);
        ASSERT_TRUE(data.GetStartTime() >= 0 && data.GetStartTime() <= 1LL << 40);
    }
    EXPECT_GT(peer.heard.size(), 0u);
}

TEST(RoomTable, ANewOneHasEveryKeyAndEightSlots) {
    const relay::CreateRoom created = RelayRoomData::NewRoom(12345, 7, 1000);
    // There are 22 keys for the room and 13 for each of the 8 slots, taken or not, which makes
    // 126.
    EXPECT_EQ(std::pair(created.properties.size(), created.listedKeys.size()), std::pair(22uz + 8 * 13, 13uz));
    const RelayRoomData data(created.properties);
    EXPECT_EQ(
        std::tuple(data.GetHostId(), data.GetLimitTime(), data.GetViewId(), data.GetUserId(8), data.GetUserPartyHp(8)),
        std::tuple(7, 900, 1001, -1, 100));
    // A table may be built from a single key. Enemies are not numbered alike: u3_1_td belongs to
    // enemy 1, but EH2 is what GetEnemyHp calls 1, because that key counts from one.
    EXPECT_EQ(RelayRoomData({{"u3_1_td", 5}}).GetUserTotalDamage(3, 1), 5);
    EXPECT_EQ(RelayRoomData({{"EH2", 5}}).GetEnemyHp(1), 5);
}

TEST_F(RoomServiceTest, TheNinthGetsNoSlotAndRetriesStopAtTwo) {
    // Users 3 to 8 take the six slots that are left. Seating touches only the table, so no clients
    // are needed and the room's three places do not matter. Each turn also adds a retry, seven in
    // all, yet the count ends at 2.
    for (int user = 3; user <= 9; ++user) {
        EXPECT_EQ(host.Data().SeatMember(user, "name", user) == RelayRoomData::Seating::Full, user == 9);
        host.Data().AddRetryNum();
        host.UpdateRoomData();
    }
    EXPECT_EQ(std::tuple(host.Data().GetJoinMemberNum(), host.Data().GetTyingId(9), host.Data().GetUserRetryCount(1)),
              std::tuple(8, 0, 2));
}

TEST(RoomServiceOverUdp, TwoClientsMeetAndSeeEachOtherGo) {
    const auto udp = ListenOverUdp(0, 8, relay::largestRequest);
    RoomService service(NumbersAreTokens(), {udp.get()});
    Peer host, guest;
    // Gives up after 5000 polls, which is at least five seconds. The condition is asked once more
    // after the loop, so it must bear repeated calls.
    const auto comesTrue = [&](auto condition) {
        for (int poll = 0; poll < 5000 && !condition(); ++poll) {
            service.Update(0);
            for (Peer* peer : {&host, &guest}) peer->room.Poll(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    };
    host.room.Connect({.address = udp->Address(), .appId = std::string(RoomService::appId), .accessToken = "1"});
    // The same port under a host name, which the client has to resolve first.
    const std::string byName = "localhost" + udp->Address().substr(udp->Address().find(':'));
    guest.room.Connect({.address = byName, .appId = std::string(RoomService::appId), .accessToken = "2"});
    ASSERT_TRUE(comesTrue([&] { return host.room.InLobby(); }));
    host.room.CreateRoom("r", 12345, 8, 1, 5, 0);
    // The guest may have fetched its list before the room existed, so the condition itself asks
    // again until the room shows.
    ASSERT_TRUE(comesTrue([&] {
        const bool isListed = guest.room.IsExistRoom("r");
        if (!isListed) guest.room.AskForRoomList();
        return isListed;
    }));
    guest.room.JoinRoom("r");
    ASSERT_TRUE(comesTrue([&] { return guest.room.InRoom(); }));
    // The sender disconnects right after this call, and the call still has to arrive.
    host.room.Send(rpc::MultiStart{});
    host.room.Disconnect();
    EXPECT_TRUE(comesTrue([&] { return guest.room.IsMaster(); }));
    EXPECT_EQ(guest.Count<rpc::MultiStart>(), 1);

    host.room.Connect({"no address"});
    EXPECT_TRUE(comesTrue([&] { return host.room.GetPhase() == Phase::Offline; }));
}

TEST(RoomServiceOverUdp, AsManyRoomsAsItTakesAreListedAndCanBeEntered) {
    constexpr int mostRooms = 256, roomsOfAHost = 4;
    LocalHost lines;
    const auto udp = ListenOverUdp(0, 8, relay::largestRequest);
    RoomService service(NumbersAreTokens(), {&lines, udp.get()});
    Peer host, guest;
    // Local lines need no real time but UDP does, so only the guest's polls sleep.
    const auto settle = [&](CoopRoom& room) {
        for (int poll = 0; poll < 5000 && room.IsBusy(); ++poll) {
            service.Update(0.01);
            room.Poll(0);
            if (&room == &guest.room) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    for (int number = 0; number < mostRooms; ++number) {
        const std::string name = std::to_string(number);
        // Every fourth room gets a new user, 64 in all. The "1" in front keeps these tokens apart
        // from the guest's "2".
        if (number % roomsOfAHost == 0)
            host.room.Connect(
                {.address = lines.Address(), .appId = std::string(RoomService::appId), .accessToken = "1" + name});
        settle(host.room);
        host.room.CreateRoom(name, number, 8, 1, 5, 0);
        settle(host.room);
        host.room.LeaveRoom();
    }
    guest.room.Connect({.address = udp->Address(), .appId = std::string(RoomService::appId), .accessToken = "2"});
    settle(guest.room);
    ASSERT_EQ(guest.room.RoomList().size(), std::size_t(mostRooms));
    guest.room.JoinRoom("255");
    settle(guest.room);
    EXPECT_TRUE(guest.room.InRoom());
}

} // namespace
} // namespace orvane::test
