#include "game/server/requests/PvpRequests.h"
#include "sample/server/defence/BaseMap.h"
#include "sample/server/defence/DefencePlan.h"
#include "sample/server/defence/DefendedMap.h"
#include "sample/server/defence/StageBuffs.h"
#include "tests/sample/server/SampleCallTest.h"

namespace orvane::test {
namespace {

using namespace api;
using namespace CommonConstant;

// The caller has four parties of one and a plan for the first base map.
class SampleDefence : public SampleCallTest {
protected:
    SampleDefence() {
        for (int number = 2; number <= 4; ++number)
            call.Owned().FormParty(PARTY_TYPE::PVP, number, {call.player.characters.at(number - 1).user_character_id});
        plan.stage_list.back().party_no = 1;
    }

    int Refusal(const PvpSave& tried) {
        try {
            sample::RequireSoundPlan(call, tried);
            return ERROR_CODE::NONE;
        } catch (const sample::Rejection& rejection) {
            return rejection.code;
        }
    }

    Map Defended() {
        call.player.Area<sample::DefencePlan>().saved = plan;
        return sample::DefendedMapOf(call, call.player).value().map;
    }

    PvpSave plan = sample::BaseMap::Of(tables, 5001).BlankPlan(tables);
};

TEST_F(SampleDefence, ABlankWordOfTheCommentIsKept) {
    plan.comment_list = {{.slot_no = 1}, {.slot_no = 2, .comment_id = tables.master.master_comment.front().comment_id}};
    call.player.Area<sample::DefencePlan>().saved = plan;
    EXPECT_EQ(sample::PlanOf(tables, call.player)->comment_list.size(), 2u);
}

TEST_F(SampleDefence, AFaultyPlanIsRefused) {
    using Stages = std::vector<PvpSaveStage>;
    const std::pair<const char*, std::function<void(PvpSave&, Stages&)>> faults[] = {
        {"no boss party", [](PvpSave&, Stages& s) { s[5].party_no = 0; }},
        {"an empty party", [](PvpSave&, Stages& s) { s[1].party_no = 5; }},
        {"a party that is not the caller's", [](PvpSave&, Stages& s) { s[1].party_no = 6; }},
        {"a party twice", [](PvpSave&, Stages& s) { s[1].party_no = 1; }},
        {"a party on the start", [](PvpSave&, Stages& s) { s[0].party_no = 2; }},
        {"four parties", [](PvpSave&, Stages& s) { s[1].party_no = 2, s[2].party_no = 3, s[3].party_no = 4; }},
        {"an attribute thrice",
         [](PvpSave&, Stages& s) { s[2].buff_attribute_list = s[3].buff_attribute_list = s[1].buff_attribute_list; }},
        {"two attributes", [](PvpSave&, Stages& s) { s[1].buff_attribute_list.push_back({ATTRIBUTE::DARK, 1}); }},
        {"four items on a stage", [](PvpSave&, Stages& s) { s[1].buff_item_list = {{1, 4}}; }},
        {"six items of a type", [](PvpSave&, Stages& s) { s[1].buff_item_list = s[2].buff_item_list = {{1, 3}}; }},
        {"a debt of items", [](PvpSave&, Stages& s) { s[1].buff_item_list = {{1, -1}}; }},
        {"too much bonus on a stage", [](PvpSave&, Stages& s) { s[1].buff_bonus_list = {{1, 11}}; }},
        {"more bonus than in stock",
         [](PvpSave&, Stages& s) { s[1].buff_bonus_list = s[2].buff_bonus_list = s[3].buff_bonus_list = {{1, 7}}; }},
        {"a stage missing", [](PvpSave&, Stages& s) { s.erase(s.begin() + 1); }},
        {"an unknown vignette", [](PvpSave&, Stages& s) { s[1].vignette_id = 99; }},
        {"an unknown ground", [](PvpSave& p, Stages&) { p.map_bg_id = 99; }},
        {"a quest's map", [](PvpSave& p, Stages&) { p.map_id = 101; }},
        {"no name", [](PvpSave& p, Stages&) { p.map_name = ""; }},
        {"a long name", [](PvpSave& p, Stages&) { p.map_name = std::string(16, 'a'); }},
        {"a banned word", [](PvpSave& p, Stages&) { p.map_name = "おおばかの砦"; }},
        {"an unknown word", [](PvpSave& p, Stages&) { p.comment_list = {{1, 9999}}; }},
        {"a seventh word", [](PvpSave& p, Stages&) { p.comment_list = {{7, 1}}; }}};

    EXPECT_EQ(Refusal(plan), ERROR_CODE::NONE);
    for (const auto& [what, spoil] : faults) {
        PvpSave faulty = plan;
        spoil(faulty, faulty.stage_list);
        EXPECT_NE(Refusal(faulty), ERROR_CODE::NONE) << what;
    }
}

TEST_F(SampleDefence, AnAttackerMeetsThePartiesWithTheirBuffsAndTheBossesGuardian) {
    EXPECT_FALSE(sample::DefendedMapOf(call, call.player));
    plan.map_bg_id = 5;
    plan.stage_list[1].party_no = 2;
    plan.stage_list[1].buff_item_list = {{BUFF_ITEM_TYPE::HP_UP, 2}};
    plan.stage_list[5].buff_item_list = {{BUFF_ITEM_TYPE::ATK_UP, 3}};
    plan.stage_list[5].buff_bonus_list = {{BUFF_BONUS_TYPE::POWER, 8}};
    const Map map = Defended();

    const std::vector<SortieParty>& parties = map.player_list.at(0).party_list;
    ASSERT_EQ(parties.size(), 2u);
    const PlayerEnemyParty& outpost = *map.stage_list[1].pvp_enemy_party;
    EXPECT_EQ(outpost.hp_max_total, parties[1].hp_max_total * 110 / 100);
    EXPECT_EQ(outpost.guardian_list.at(0).user_guardian_id, call.player.guardians.at(0).user_guardian_id);
    EXPECT_TRUE(map.stage_list[1].enemy_party.enemy_list.empty());
    EXPECT_FALSE(map.stage_list[2].enemy_party.enemy_list.empty());
    EXPECT_EQ(sample::BattleGroundOf(call.master, map), 3);

    int attackPercent = 0;
    for (const BuffEffect& buff : sample::BattleBuffsOf(map.stage_list[5]))
        if (buff.buff_effect_type == BUFF_TYPE::UP_PERCENT_ATK)
            attackPercent += buff.buff_effect_value * buff.buff_effect_value;
    EXPECT_EQ(attackPercent, 3 * 5 + 8);
}

TEST_F(SampleDefence, Party1TakesThePlaceOfADissolvedBossParty) {
    plan.stage_list[1].party_no = 1;
    plan.stage_list[5].party_no = 2;
    call.Owned().FormParty(PARTY_TYPE::PVP, 2, {});
    const Map map = Defended();
    EXPECT_FALSE(map.stage_list[1].pvp_enemy_party);
    EXPECT_EQ(map.stage_list[5].pvp_enemy_party->party_no, 1);
}

TEST_F(SampleDefence, ABossPartyThatIsSavedWithoutALeaderStillHoldsItsStage) {
    const api::UserCharacter second = call.player.characters.at(0);
    call.Owned().FormParty(PARTY_TYPE::PVP, 1, {0, second.user_character_id});
    EXPECT_EQ(Defended().stage_list[5].pvp_enemy_party->leader_player_enemy.character_id, second.character_id);
}

TEST_F(SampleDefence, TheNeighboursMapsAreSoundAndRiseWithTheirRank) {
    std::map<int, int> powerByTier;
    for (int id = 1; sample::IsNeighbour(tables, id); ++id) {
        call.player = accounts.Find(id).value();
        EXPECT_EQ(Refusal(call.player.Area<sample::DefencePlan>().saved.value()), ERROR_CODE::NONE) << id;
        powerByTier[std::min(call.player.rank / 10, 3)] = sample::DefendedMapOf(call, call.player).value().totalPower;
    }
    ASSERT_EQ(powerByTier.size(), 4u);
    for (int tier = 1; tier < 4; ++tier) EXPECT_GT(powerByTier[tier], powerByTier[tier - 1]);
}

} // namespace
} // namespace orvane::test
