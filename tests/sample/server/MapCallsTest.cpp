/*
 * Plays the start, resumption, recovery and end of a map run through a test client, and checks the
 * map layouts straight from the content tables. The client tests share one server and one
 * logged-in player, and prepare unusual states by changing the stored player between calls. Order
 * matters in them, because a later request acts on the run, battle and quartz that earlier ones
 * left behind. The layout test needs no server and walks through the map of each quest in the
 * tables.
 */
#include "engine/data/Folders.h"
#include "game/server/requests/BattleRequests.h"
#include "game/server/requests/MapRequests.h"
#include "sample/server/maps/MapLayout.h"
#include "sample/server/maps/MapRun.h"
#include "tests/sample/server/ServerClient.h"

#include <set>

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;
using CommonConstant::STAGE_TYPE;

class MapCalls : public SampleServerTest {
protected:
    // The user_quest_id belongs to the account, so it is read from the stored player on each call
    // and not written down as a number.
    MapStartRequest FirstQuest() {
        return {{.map_id = 101, .user_quest_id = server.PlayerWith(client.userId).quests.at(0).user_quest_id}};
    }
};

TEST_F(MapCalls, OnlyPartiesWithALeaderSetOutAndWithoutOneNoStaminaIsSpent) {
    const UserPartyQuest first = server.PlayerWith(client.userId).questParties.at(0);
    // Writes straight into the stored player, past the checks of the party calls. Party numbers
    // count from 1 and the list from 0, so the slot must already exist or at() throws.
    const auto put = [&](int number, std::vector<UserPartyMember> members) {
        server.Change(client.userId, [&](sample::Player& player, sample::Possessions) {
            player.questParties.at(number - 1) = {.party_no = number, .main_member_list = members};
        });
    };
    // The second member alone makes a party without a leader. The stamina must still equal its
    // maximum after the refusal.
    put(1, {first.main_member_list.at(1)});
    EXPECT_EQ(client.Refusal(FirstQuest()), ERROR_CODE::FAILED);
    EXPECT_EQ(client.HeaderBar().stamina.stamina, client.HeaderBar().stamina.stamina_max);

    // first is a copy taken before party 1 was overwritten, so its leader is still at hand. Party
    // 1 stays without one, which is why only party 4 may appear on the map.
    put(4, {first.main_member_list.at(0), first.main_member_list.at(2)});
    const Map map = client.Ask(FirstQuest()).map;
    ASSERT_EQ(map.player_list.at(0).party_list.size(), 1u);
    const SortieParty& party = map.player_list[0].party_list[0];
    EXPECT_TRUE(party.party_no == 4 && party.hp_total > 0 && !party.sortie_flag);
    EXPECT_EQ(map.character_list.size(), 2u);
}

TEST_F(MapCalls, ATokenResumesItsOwnRunUntilThatEnds) {
    client.Ask(FirstQuest());
    const std::string first = client.Login().app_resume.map_token;
    // Starting again replaces the run, so the token of the first one must no longer resume
    // anything.
    client.Ask(FirstQuest());
    const std::string second = client.Login().app_resume.map_token;
    EXPECT_NE(client.Refusal(MapResumeRequest{{first}}), -1);
    EXPECT_EQ(client.Ask(MapResumeRequest{{second}}).map.map_id, 101);

    client.Ask(MapRetireRequest{{101}});
    // Retiring again with no run left must still be answered, not refused.
    client.Ask(MapRetireRequest{{101}});
    EXPECT_EQ(client.Login().app_resume.map_token, "");
}

TEST_F(MapCalls, ARecoveryNeedsAPartyThatIsOutAndOneQuartz) {
    EXPECT_NE(client.Refusal(MapRecoveryRequest{}), -1);
    client.Ask(FirstQuest());
    // A run alone is not enough: no battle has begun, so no party is out yet.
    EXPECT_NE(client.Refusal(MapRecoveryRequest{}), -1);
    // Exactly one quartz pays for one recovery and leaves the second one short.
    server.Change(client.userId, [](sample::Player& player, sample::Possessions) { player.freeQuartz = 1; });

    client.Ask(BattleStartRequest{{1, 1}});
    client.Ask(BattleStartRequest{{2, 1}});
    const BattleContinue granted = client.Ask(MapRecoveryRequest{}).battle_continue;
    EXPECT_TRUE(granted.quartz_free == 0 && !granted.sortie_party_list.at(0).sortie_flag);
    EXPECT_EQ(client.Login().app_resume.battle_token, "");

    client.Ask(BattleStartRequest{{1, 1}});
    EXPECT_EQ(client.Refusal(MapRecoveryRequest{}), ERROR_CODE::SHORT_CURRENCY);
}

TEST(SampleMaps, EachQuestsMapHasOneStartOneBossAndARoadToEveryStage) {
    const sample::Tables tables = sample::Tables::Load(Folders::Content() / "tables").value();
    for (const CacheMasterQuest& quest : tables.master.master_quest) {
        SCOPED_TRACE(quest.quest_id);
        const Map map = sample::LayOutMap(tables, quest.map_id);
        EXPECT_EQ(std::ranges::count(map.stage_list, STAGE_TYPE::START, &Stage::stage_type), 1);
        EXPECT_EQ(std::ranges::count(map.stage_list, STAGE_TYPE::BOSS, &Stage::stage_type), 1);
        EXPECT_TRUE(sample::FindRow(tables.master.master_bgm, &CacheMasterBgm::bgm_id, map.bgm_id));

        // Follows the routes from the start stage in their own direction only. One pass may miss
        // stages when the routes are out of order: with 2 to 3 listed before 1 to 2, the first
        // pass reaches 2 and the second reaches 3. As many passes as there are stages is enough
        // for any order.
        std::set reached{sample::RequireRow(map.stage_list, &Stage::stage_type, STAGE_TYPE::START).stage_id};
        for (const Stage& stage : map.stage_list) {
            EXPECT_TRUE(sample::FindRow(map.vignette_list, &MapVignette::vignette_id, stage.vignette_id));
            for (const StageRoute& route : map.stage_route_list)
                if (reached.contains(route.start_map_stage_id)) reached.insert(route.end_map_stage_id);
        }
        EXPECT_EQ(reached.size(), map.stage_list.size());
    }
}

} // namespace
} // namespace orvane::test
