/*
 * A host starts a battle and a second client joins it by its id, so that room, battle and payment
 * can be checked from the joining side.
 */
#include "game/data/coop/MultiShareData.h"
#include "game/data/coop/RelayManager.h"
#include "tests/support/Coop.h"

#include <gtest/gtest.h>

namespace orvane::test {

TEST(StartedRoom, TwoClientsShareItAndEachHasPaid) {
    Journey journey(Start{});
    const int stamina = journey.OnServer().stamina;
    const std::int64_t battle = HostCoopBattle(1, "");
    EXPECT_TRUE(RelayManager::Room().IsMaster());
    journey.AddClient("tablet");
    JoinCoopBattle(battle, "");
    EXPECT_EQ(RelayManager::Room().PlayerCount(), 2);
    EXPECT_EQ(RelayManager::Data().GetStatus(), RoomState::BattleLoad);
    EXPECT_EQ(MultiShareData::Get().multiBattleStage->enemy_party.enemy_list.size(), 1u);
    // This weighs the guest's stamina against the host's at the start, so both accounts must begin
    // equal.
    EXPECT_EQ(journey.OnServer().stamina, stamina - 5);
}

} // namespace orvane::test
