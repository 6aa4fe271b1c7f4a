// The master's rules, among bare members on a real room service.

#include "game/server/room/BattleMaster.h"

#include "engine/net/LocalHost.h"
#include "game/server/room/RoomFighter.h"
#include "sample/server/rooms/RoomService.h"

#include <gtest/gtest.h>

#include <deque>

namespace orvane::test {
namespace {

using Types = std::vector<int>;

// One player: a connection to the room, the fighter that acts on it, and a master that Arrive adds
// later. The fighter is built from the room, so the room has to be declared first.
struct Member {
    explicit Member(int id) : fighter(room, id, fmt::format("P{}", id), {{1000, 1}}) {}

    // The master hears a call before it is recorded here. Events that arrive before there is a
    // master are dropped altogether, and Entry lines are left out so that lines holds just the
    // announcements.
    void Hear(const CoopRoom::Event& event) {
        const auto* called = std::get_if<CoopRoom::Called>(&event);
        if (!called || !master) return;
        master->Hear(called->call, called->sender);
        if (const auto* line = std::get_if<rpc::SendLog>(&called->call); line && line->type != BattleLog::Entry)
            lines.push_back(line->msg);
        if (const auto* buff = std::get_if<rpc::AddYellBuff>(&called->call)) buffs.push_back(buff->yellType);
        if (const auto* answer = std::get_if<rpc::ReceiveJoinRoom>(&called->call)) {
            wasAdmitted = answer->isOk;
            ++answers;
        }
    }

    CoopRoom room{[this](const CoopRoom::Event& event) { Hear(event); }};
    RoomFighter fighter;
    std::optional<BattleMaster> master;
    std::vector<std::string> lines;
    Types buffs;
    // Empty until an answer comes, so that silence can be told from a refusal.
    std::optional<bool> wasAdmitted;
    int answers = 0;
};

// Two kinds with two tiers each: type 1 changes tier at 5 yells, type 4 at 3. The upper tiers
// state no maximum.
const YellBenefits benefits{
    {{.multi_battle_yell_benefit_id = 11, .benefit_type = 1, .benefit = 5, .yell_number_min = 1, .yell_number_max = 4},
     {.multi_battle_yell_benefit_id = 12, .benefit_type = 1, .benefit = 10, .yell_number_min = 5},
     {.multi_battle_yell_benefit_id = 41, .benefit_type = 4, .benefit = 1, .yell_number_min = 1, .yell_number_max = 2},
     {.multi_battle_yell_benefit_id = 42, .benefit_type = 4, .benefit = 2, .yell_number_min = 3}}};
// The bands meet at 4. Four members still belong to the first and the fifth moves the battle into
// the second, which the first test sees by the line about the changed action.
const BattleMaster::AiBands bands{{.multi_battle_enemy_ai_pattern_id = 1,
                                   .enemy_ai_pattern_id = 1,
                                   .limit_max = 4,
                                   .enemy_number_pattern_id = 1,
                                   .enemy_action_pattern_id = 1},
                                  {.multi_battle_enemy_ai_pattern_id = 2,
                                   .enemy_ai_pattern_id = 1,
                                   .limit_min = 4,
                                   .limit_max = 8,
                                   .enemy_number_pattern_id = 1,
                                   .enemy_action_pattern_id = 2}};

class BattleMasterTest : public testing::Test {
protected:
    // A call needs the service and then a poll by its receivers, and an answer to it needs both
    // again; several rounds let such exchanges run out.
    void Settle() {
        for (int round = 0; round < 6; ++round) {
            service.Update(0.2);
            for (Member& member : members) member.room.Poll(0);
        }
    }

    // Connects the next member under its running number and puts it into the room, which the first
    // one creates. It does not enter the battle; Join does that, and tests that need an outsider
    // call this alone.
    Member& Arrive() {
        const int id = static_cast<int>(members.size()) + 1;
        Member& member = members.emplace_back(id);
        member.room.Connect({.address = lines.Address(),
                             .appId = std::string(sample::RoomService::appId),
                             .accessToken = std::to_string(id)});
        Settle();
        id == 1 ? member.room.CreateRoom("1", 10000, 8, id, 5, 0) : member.room.JoinRoom("1");
        Settle();
        member.master.emplace(member.fighter, benefits, bands);
        return member;
    }

    // Members enter one by one, each synchronised first and settled before the next arrives, so
    // that the effect of a certain number can be observed.
    void Join(int count) {
        while (count-- > 0) {
            Member& member = Arrive();
            ASSERT_TRUE(member.fighter.Synchronise());
            member.fighter.Enter(0);
            Settle();
        }
    }

    // Values go to members by position, and a shorter list leaves the remaining members as they
    // were. UpdateRoomData follows for everybody before the exchange is settled.
    void Report(std::vector<int> damages, std::vector<int> hps = {}) {
        for (std::size_t index = 0; index < damages.size(); ++index)
            members[index].fighter.AddDamage(0, damages[index]);
        for (std::size_t index = 0; index < hps.size(); ++index) members[index].fighter.SetPartyHp(hps[index]);
        for (Member& member : members) member.room.UpdateRoomData();
        Settle();
    }

    // Valid while the first member is connected; after it leaves, the tests turn to members[1].
    BattleMaster& Master() { return *members.front().master; }

    LocalHost lines;
    // The account is the first digit of the token, so ids must stay below 10: "10" would be read
    // as 1.
    sample::RoomService service{{[](std::string_view token) { return std::optional<std::int64_t>(token[0] - '0'); }},
                                {&lines}};
    // The room's callback holds a pointer to its Member, so members must not move. A deque leaves
    // its elements in place when one is added at the end.
    std::deque<Member> members;
};

TEST_F(BattleMasterTest, TheFourthBringsARetryAndTheFifthWeakensTheEnemy) {
    Join(3);
    EXPECT_EQ(members[2].fighter.RetriesLeft(), 0);
    Join(1);
    EXPECT_EQ(members[2].fighter.RetriesLeft(), 1);
    EXPECT_TRUE(members[2].lines.empty());
    Join(1);
    EXPECT_EQ(members[2].lines, std::vector<std::string>{BattleLog::changeActionText});
    Join(3);
    EXPECT_EQ(members[7].fighter.RetriesLeft(), 2);

    // A slot outlives its member's presence.
    members[4].room.Disconnect();
    Member& ninth = Arrive();
    ninth.room.Send(rpc::JoinRoomCheck{9});
    Settle();
    EXPECT_EQ(ninth.wasAdmitted, false);
    // Eight are still counted: the one who left is among them, the ninth is not.
    EXPECT_EQ(members[0].fighter.ClearMembers().size(), 8u);
}

// Or the service would end the connection of a master who answers each time.
TEST_F(BattleMasterTest, WhoAsksWithoutEndIsAnsweredOnce) {
    Join(1);
    Member& guest = Arrive();
    for (int call = 0; call < 500; ++call) guest.room.Send(rpc::JoinRoomCheck{2});
    Settle();
    EXPECT_EQ(guest.answers, 1);
    EXPECT_EQ(guest.wasAdmitted, true);

    guest.room.Send(rpc::JoinNewMember{2, "P2"});
    Settle();
    // The master has already heard this join through the room, so the repeat changes nothing.
    EXPECT_FALSE(Master().Hear(rpc::JoinNewMember{2, "P2"}, guest.room.MyActor())) << "there is nothing to report";
}

TEST_F(BattleMasterTest, AsksForEachKindOfYellOnceWhoeverIsMaster) {
    Join(3);
    Report({500}, {60, 42, 48});
    EXPECT_EQ(Master().TakeDueRequests(10), Types{});
    Report({1}, {60, 41, 48});
    // Asked before the acting master, a guest gets nothing, although it knows the same reports.
    EXPECT_EQ(members[1].master->TakeDueRequests(11), Types{});
    EXPECT_EQ(Master().TakeDueRequests(11), (Types{1, 2, 3}));

    Report({}, {60, 0, 0});
    members[0].room.Disconnect();
    Settle();
    // The new master has never asked itself, yet kinds 1 to 3 do not come up again.
    EXPECT_EQ(members[1].master->TakeDueRequests(12), Types{4});
}

TEST_F(BattleMasterTest, ANewTierIsGrantedOnceAlsoAcrossAChangeOfMaster) {
    Join(2);
    // Pairs of kind and count. Two yells of kind 1 reach its first tier, three of kind 4 its
    // second, and kind 2 has no benefits in the table.
    Master().TakeYells({{1, 2}, {4, 3}, {2, 50}});
    Master().TakeYells({{1, 4}, {4, 3}});
    Settle();
    EXPECT_EQ(members[1].buffs, Types{1});
    EXPECT_EQ(members[1].fighter.RetriesLeft(), 1);

    members[0].room.Disconnect();
    Settle();
    members[1].master->TakeYells({{1, 4}, {4, 9}});
    EXPECT_EQ(members[1].buffs, Types{1});
    EXPECT_EQ(members[1].fighter.RetriesLeft(), 1);
    // The fifth yell reaches the second tier of kind 1. The master's own member hears the grant at
    // once, so no Settle is needed.
    members[1].master->TakeYells({{1, 5}});
    EXPECT_EQ(members[1].buffs, (Types{1, 1}));
}

TEST_F(BattleMasterTest, DamageIsToldInTurnAndEverybodyWhoIsBestIsNamed) {
    Join(3);
    Report({500, 100, 300});
    for (const double time : {20.0, 21.0, 42.0, 63.0, 84.0}) Master().Announce(time);
    using namespace BattleLog;
    // At one point per 500 damage, 500 gives 1, 300 gives 0.6 and is rounded to 1, and 100 gives
    // 0. So P1 and P3 share the best contribution and get a line each.
    EXPECT_EQ(members[0].lines,
              (std::vector{TopDamageText("P2", 100), TopDamageText("P3", 300), TopContributionText("P1"),
                           TopContributionText("P3"), TopDamageText("P1", 500), TopDamageText("P2", 100)}));
    EXPECT_TRUE(TopDamageText("", 100'000'000).contains("1億以上"));
}

TEST(MultiBattleRule, AHalfPointGoesToTheEvenNeighbour) {
    // 1250 is two and a half points and goes down to 2; below, 1750 is three and a half and goes
    // up to 4.
    EXPECT_EQ(MultiBattleRule::GetContributionValue({.total_damage = 1250}), 2);
    EXPECT_EQ(MultiBattleRule::GetContributionValue({0, 1750, 1, 2, 3}), 4 + 45 + 150);
}

} // namespace
} // namespace orvane::test
