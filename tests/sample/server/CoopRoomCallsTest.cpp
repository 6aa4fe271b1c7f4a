#include "game/server/requests/MultiRequests.h"
#include "game/server/room/CoopRoom.h"
#include "sample/server/Possessions.h"
#include "sample/server/coop/CoopHall.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;

class CoopRoomCallsTest : public SampleServerTest {
protected:
    CoopRoomCallsTest() { guest.Login(); }

    void Create(MultiRoomConditions conditions = {}) { room = client.Ask(MultiCreateRequest{{1, conditions}}); }
    MultiStartRequest Start(int partyNo = 1) const { return {{1, room.multi_battle_result_id, partyNo}}; }
    std::size_t RoomsSeen(int roomId = 0) {
        return guest.Ask(MultiGetRoomListRequest{{roomId}}).multi_room_list.size();
    }
    int ResumeStatus() { return client.Ask(MultiTopRequest{}).multi_resume_status.resume_status; }

    ServerClient guest{server.Port(), "tablet"};
    MultiCreateRequest::ResponseParam room;
};

TEST_F(CoopRoomCallsTest, EachPaysOnceAndAResumeGetsTheSameStage) {
    Create();
    EXPECT_EQ(ResumeStatus(), 0);
    EXPECT_NE(guest.Refusal(Start()), -1); // Not before the host.
    const auto first = client.Ask(Start()), again = client.Ask(Start(0));
    EXPECT_EQ(std::pair(first.stamina.stamina, again.stamina.stamina), std::pair(15, 15));
    EXPECT_EQ(ToJson(again.multi_battle_stage), ToJson(first.multi_battle_stage));
    EXPECT_EQ(guest.Ask(Start()).stamina.stamina, 15);
    EXPECT_EQ(ResumeStatus(), 1);

    server.AdvanceTime(hour);
    EXPECT_EQ(ResumeStatus(), 2);
    ServerClient late(server.Port(), "laptop");
    late.Login();
    EXPECT_NE(late.Refusal(Start()), -1);
    EXPECT_NE(late.Refusal(MultiCreateRequest{{2}}), -1); // Neither the rank nor the ticket.
}

TEST_F(CoopRoomCallsTest, TheTicketIsToldOnceAsWhatItTakesFromTheGoods) {
    constexpr int ticket = 41, held = 3;
    server.Change(client.userId, [](sample::Player& player, sample::Possessions owned) {
        player.rank = 3;
        owned.Receive({CommonConstant::RESOURCE_TYPE::GOODS, ticket, held});
    });
    const std::int64_t battle = client.Ask(MultiCreateRequest{{2}}).multi_battle_result_id;
    const auto paid = client.Ask(MultiStartRequest{{2, battle, 1}}).update_user.user_goods_list;
    ASSERT_EQ(paid.size(), 1u);
    EXPECT_EQ(std::pair(paid[0].goods_id, paid[0].number), std::pair(ticket, -1));
    EXPECT_TRUE(client.Ask(MultiStartRequest{{2, battle, 1}}).update_user.user_goods_list.empty());
}

TEST_F(CoopRoomCallsTest, ConditionsDecideWhoFindsARoomAndWhoMayFight) {
    Create({.id_flag = 1});
    EXPECT_EQ(std::pair(RoomsSeen(), RoomsSeen(room.room_id)), std::pair(0uz, 1uz));
    EXPECT_NE(guest.Refusal(MultiUpdateRoomInfoRequest{{room.room_id}}), -1);

    client.Ask(MultiUpdateRoomInfoRequest{{0, {{.follower_flag = 1}, 1}}});
    client.Ask(Start());
    server.Change(guest.userId, [&](sample::Player& player, sample::Possessions) { player.follows = {client.userId}; });
    EXPECT_EQ(RoomsSeen(room.room_id), 0u);
    EXPECT_NE(guest.Refusal(Start()), -1);
    server.Change(client.userId, [&](sample::Player& player, sample::Possessions) { player.follows = {guest.userId}; });
    EXPECT_EQ(RoomsSeen(), 1u);
    EXPECT_EQ(guest.Refusal(Start()), -1);
}

TEST_F(CoopRoomCallsTest, AStrangerBreaksUpOnlyARoomThatIsEmpty) {
    Create();
    CoopRoom hostsRoom([](const CoopRoom::Event&) {});
    const auto pass = [&] {
        for (int step = 0; step < 4; ++step) {
            server.Hall().Step(0.1);
            hostsRoom.Poll(0.1);
        }
    };
    hostsRoom.Connect({server.RoomAddress(), client.Ask(MultiTopRequest{}).app_id, client.token});
    pass();
    hostsRoom.CreateRoom(std::to_string(room.multi_battle_result_id), room.room_id, 8, client.userId, 5, testDate);
    pass();
    const MultiBreakupRequest breakUp{{room.multi_battle_result_id, room.room_id, client.userId}};
    EXPECT_NE(guest.Refusal(breakUp), -1);
    EXPECT_EQ(RoomsSeen(), 1u);

    hostsRoom.Disconnect();
    pass();
    guest.Ask(breakUp);
    client.Ask(breakUp);
    EXPECT_EQ(RoomsSeen(), 0u);
}

} // namespace
} // namespace orvane::test
