/*
 * Exercises the model behind the editor for defence maps: automatic filling, the limits on parties
 * and items, saving, and the texts that are announced. A map is loaded from the server into the
 * static model, SetEntrust fills it, and MakeSaveRequest turns it into what the server stores.
 * Seeded random parties make many different maps that can be repeated. As the model holds one map
 * at a time, whatever is to be compared later must be read before the next load.
 */
#include "engine/base/Random.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/server/CommonConstant.h"
#include "tests/support/Call.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using namespace CommonConstant;
using Model = PvpMapMakeShareData;

void Load(int mapId, bool isReset) {
    Model::SetMapData(Call(api::PvpLoadMapRequest{{mapId, isReset}}).pvp_map);
}

// Every hero at some level, in one to five parties.
void FormByChance(sample::Player& player, sample::Possessions owned) {
    for (const int id : {1012, 1022, 1032, 1042, 1051, 1052, 1061, 1062})
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    for (api::UserCharacter& character : player.characters) character.level = Random::Range(1, 21);
    // Drops the members from an earlier call and keeps just the owner and the number, so that no
    // old party remains where none is formed below.
    for (api::UserPartyPvp& party : player.pvpParties) party = {player.id, party.party_no};
    // Party n takes heroes 2n - 2 and 2n - 1, so no hero serves twice. The fifth party reaches
    // index 9, and at() throws if the player has fewer than ten heroes.
    const auto hero = [&](int index) { return player.characters.at(index).user_character_id; };
    for (int number = 1; number <= MAP_PARTY_MAX; ++number)
        if (number == 1 || Random::Range(0, 3) > 0)
            owned.FormParty(PARTY_TYPE::PVP, number,
                            {.main1_user_character_id = hero(2 * number - 2),
                             .support1_user_character_id = Random::Range(0, 2) ? hero(2 * number - 1) : 0});
}

void ExpectWithinLimits() {
    const api::PvpMap& map = Model::MapData();
    // The fill must use as many parties as it can: all the player has, or the map's maximum if
    // that is smaller.
    EXPECT_EQ(Model::GetCurrentNumParty(), std::min<int>(map.sortie_party_max, Model::GetUserPartyList().size()));
    // What remains may be zero, but a negative number means that more was placed than the map
    // allows.
    for (const int attribute : {1, 2, 3, 5, 6}) EXPECT_GE(Model::GetStageItemRemainAttr(attribute), 0);
    for (const int type : {1, 3, 4}) EXPECT_GE(Model::GetStageItemRemainBuff(type), 0);
    EXPECT_GE(Model::GetStageItemRemainBonus(BUFF_BONUS_TYPE::POWER), 0);

    const auto& parties = Model::GetUserPartyList();
    // The last stage must hold the party with the greatest total power.
    EXPECT_EQ(Model::PartyNoOn(map.stage_list.back()),
              std::ranges::max_element(parties, {}, Model::GetPartyTotalPower)->party_no);
}

// The server counts for itself, so each save checks the limits a second time.
TEST(DefenceMap, TheAutomaticFillKeepsTheLimitsAndLoadsBackEqual) {
    Journey journey(Start{});
    constexpr int baseMaps[] = {5001, 5002, 5003, 5011, 5012, 5013};
    for (int seed = 1; seed <= 60; ++seed) {
        SCOPED_TRACE(seed);
        Random::Seed(seed);
        journey.ChangeOnServer(FormByChance);
        // The remainder runs from 0 to 5, so sixty seeds try each base map ten times.
        Load(baseMaps[seed % 6], true);
        // Filling again starts from a map that is already full, so leftovers of the previous fill
        // would soon break a limit.
        for (int fill = 0; fill < 5; ++fill) {
            Model::SetEntrust();
            ExpectWithinLimits();
        }
        // Taken before the reload, which overwrites the model.
        const api::PvpSaveMapRequest saved = Model::MakeSaveRequest();
        const int power = Model::GetPvpMapTotalPower();
        Call(saved);
        Load(0, false);
        EXPECT_EQ(ToJson(Model::MakeSaveRequest().param), ToJson(saved.param));
        EXPECT_EQ(Model::GetPvpMapTotalPower(), power);
    }
}

TEST(DefenceMap, OpponentsAreToldTheTotalPowerThatTheEditorShows) {
    Journey journey(Start{});
    journey.AddClient("tablet");
    for (int seed = 1; seed <= 8; ++seed) {
        // The previous round ended on the other client, and the map must be edited and saved by
        // its owner.
        journey.Use("phone");
        Random::Seed(seed);
        journey.ChangeOnServer(FormByChance);
        Load(5011, true);
        Model::SetEntrust();
        Call(Model::MakeSaveRequest());
        const int power = Model::GetPvpMapTotalPower();

        journey.Use("tablet");
        const auto offers = Call(api::PvpGetMatchingRequest{}).pvp_matching_list;
        const auto offer = std::ranges::find(offers, "旅人の庭", &api::PvpMatching::map_name);
        // Stops the test if the map is not on offer, before the iterator is dereferenced.
        ASSERT_NE(offer, offers.end());
        EXPECT_EQ(offer->map_total_power, power) << seed;
    }
}

TEST(DefenceMap, TheFillBearsAMapWithoutPartiesOrStages) {
    Journey journey(Start{.prepare = FormByChance});
    Load(5001, true);
    api::PvpMap whole = Model::MapData();
    // With room for five parties, the shortened stage list becomes the tighter limit.
    whole.sortie_party_max = 5;

    for (const std::size_t stages : {1, 2}) {
        api::PvpMap small = whole;
        small.stage_list.resize(stages);
        Model::SetMapData(small);
        Model::SetEntrust();
        // At least one stage stays without a party: a single stage gets none, and two get at most
        // one.
        EXPECT_LT(Model::GetCurrentNumParty(), std::ssize(small.stage_list));
    }
    whole.player_list.clear();
    Model::SetMapData(whole);
    Model::SetEntrust();
    EXPECT_EQ(Model::GetPvpMapTotalPower(), 0);
    EXPECT_FALSE(Model::IsSetBossParty());
}

TEST(DefenceMap, BareStagesCountByTheirOwnAttributeAndAnUntypedListIsNotSaved) {
    Model::SetMapData({.stage_list = {{.stage_id = 1, .stage_attribute = ATTRIBUTE::FIRE},
                                      {.stage_id = 2, .buff_item_list = {{}}, .buff_attribute_list = {{1, 0}}}},
                       .buff_bonus_list = {{BUFF_BONUS_TYPE::SWAP, 1}, {1, 7}, {1, 9}},
                       .use_buff_attribute_max = 1});
    // The remainder is not cut off at zero, which is why ExpectWithinLimits can notice an overfull
    // map.
    EXPECT_EQ(Model::GetStageItemRemainAttr(ATTRIBUTE::FIRE), -1);
    // Of the two rows with type 1 the first one counts, giving 7 and not 9.
    EXPECT_EQ(Model::GetMaxNumBonusPower(), 7);
    const auto stages = Model::MakeSaveRequest().param.pvp_save.stage_list;
    // A stage given without items is saved with one entry, whereas a list holding just a default
    // item is saved empty.
    EXPECT_EQ(stages.at(0).buff_item_list.size(), 1u);
    EXPECT_TRUE(stages.at(1).buff_item_list.empty());
}

TEST(DefenceMap, OnlyAChangedNameOrCommentIsUnsaved) {
    Model::SetMapData({.map_name = "オリジナルマップ", .comment_slot_list = {{1, 3}}});
    AnnounceEditData data = Model::GetAnnounceEditData();
    // An emptied name does not count as a change, and the comment chosen below is only a selection
    // until SaveCommentSelectData takes it over. The first save therefore leaves nothing to
    // update.
    data.mapName.clear();
    data.MakeCommentSelectData();
    data.SetCommentSelect(2, 5);
    Model::SaveAnnounceEditData(data);
    EXPECT_FALSE(Model::IsUpdate());

    data.SaveCommentSelectData();
    Model::SaveAnnounceEditData(data);
    EXPECT_TRUE(Model::IsUpdate());
    EXPECT_EQ(Model::MapData().comment_slot_list.at(0).comment_id, 3);
    EXPECT_EQ(Model::MapData().comment_slot_list.at(1).comment_id, 5);
}

} // namespace
} // namespace orvane::test
