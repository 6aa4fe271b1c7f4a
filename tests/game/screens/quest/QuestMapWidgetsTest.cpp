/*
 * Runs the quest map's party card, helper unit and status panel on their real templates and reads
 * back the texts, sprites and visibility that result. The fixture mounts the archives and
 * instantiates a template in the current scene; each widget test then adds the component itself
 * and feeds it server records. The attack total needs no node, just master data and the user's
 * characters.
 */
#include "engine/scene/Template.h"
#include "game/screens/quest/map/QuestMapPartyContent.h"
#include "game/screens/quest/map/hud/QuestMapBattleUIController.h"
#include "game/server/CommonConstant.h"
#include "tests/game/ui/UiTest.h"
#include "tests/support/Records.h"

namespace orvane::test {
namespace {

class QuestMapWidgets : public UiTest {
protected:
    static Node& Make(std::string_view templateName) {
        for (const char* path : {"ab/ui/questmap/questmap.ab", "ab/ui/common/battleui.ab"}) MountArchive(path);
        return Instantiate(templateName, World::Current().Scene());
    }
};

// The third main slot names user 8, and the character list holds user 7's characters alone, so
// that slot adds nothing although the character id 1 exists. The two mains found give 100 + 200. A
// tenth of the supports' 3 + 4 is 0.7; one point for each of those two mains makes 302, where
// cutting off the fraction would leave 300.
TEST_F(QuestMapWidgets, SupportsLendATenthToEachMainMemberWhoIsThere) {
    LoadMasters(R"({"master_character": [{"character_id": 1, "attack": 100}, {"character_id": 2, "attack": 200},
                                         {"character_id": 3, "attack": 3}, {"character_id": 4, "attack": 4}],
                    "master_character_growth": [{"character_growth_id": 1, "level": 1}]})");
    std::vector<api::UserCharacter> characters;
    for (const int id : {1, 2, 3, 4})
        characters.push_back({.user_character_id = id, .user_id = 7, .character_id = id, .level = 1});
    const api::SortieParty party{.main_character_list = {{.slot_no = 1, .user_id = 7, .user_character_id = 1},
                                                         {.slot_no = 2, .user_id = 7, .user_character_id = 2},
                                                         {.slot_no = 3, .user_id = 8, .user_character_id = 1}},
                                 .support_character_list = {{.slot_no = 1, .user_id = 7, .user_character_id = 3},
                                                            {.slot_no = 2, .user_id = 7, .user_character_id = 4}}};
    EXPECT_EQ(QuestMapPartyContent::GetPartyTotalAttack(party, characters), 302);
}

TEST_F(QuestMapWidgets, ACardMarksAPartyThatStandsOnADefenceMap) {
    Node& node = Make("QuestMapPartyContent");
    auto& card = node.Add<QuestMapPartyContent>();
    card.Initialize({.party_no = 2}, {}, {});
    EXPECT_EQ(TextOf(node, "LeaderSkillText"), "なし");

    // The first stage stays without an enemy party, so the card has to pass over it and compare
    // its own number 2 with the second stage's.
    std::vector<api::Stage> stages(2);
    stages[1].pvp_enemy_party = MakeShared<api::PlayerEnemyParty>(api::PlayerEnemyParty{.party_no = 1});
    card.SetPvpMapPartyStatus(stages);
    EXPECT_FALSE(Shows(node, "Status"));
    stages[1].pvp_enemy_party->party_no = 2;
    card.SetPvpMapPartyStatus(stages);
    EXPECT_TRUE(Shows(node, "Status"));
    EXPECT_EQ(TextOf(node, "Status/Text"), "既に配置済です");
}

// The name holds a tag on purpose: it has to appear as typed and not be taken for markup.
TEST_F(QuestMapWidgets, AHelpersNameIsShownLetterForLetterBesideWhoFollowsWhom) {
    Node& node = Make("QuestMapRentalUnit");
    node.Add<QuestMapRentalUnit>().Initialize(
        {.user_name = "<b>x", .follow_condition = CommonConstant::FOLLOW_STATUS::FOLLOWER});
    EXPECT_EQ(TextOf(node, "HelperText"), "<b>x");
    EXPECT_TRUE(Shows(node, "Follower") && !Shows(node, "Follow"));
}

TEST_F(QuestMapWidgets, OnlyWoodenBoxesAreCountedAndNoFurtherThan99) {
    Node& node = *Make("QuestMapHud").Find("Info");
    auto& info = node.Add<QuestMapStatusInfo>();
    // Joins the sprite's name and the digits, so one string tells both the picture and the count.
    // A hidden BoxNum adds nothing, and a hidden Treasure gives an empty string.
    const auto shown = [&](std::vector<api::TreasureBox> boxes) -> std::string {
        info.SetTreasure(boxes);
        if (!Shows(node, "Treasure")) return "";
        return node.Find<Image>("BoxImage")->GetSprite()->Name() +
               (Shows(node, "BoxNum") ? node.Find<DigitRow>("BoxNum")->GetText() : "");
    };
    EXPECT_EQ(shown({}), "");
    EXPECT_EQ(shown({{1, 1, 0, 7}}), "cmnicn_treas_wood7");
    // 123 is shown as 99, the highest count.
    EXPECT_EQ(shown({{1, 1, 0, 123}}), "cmnicn_treas_wood99");
    EXPECT_EQ(shown({{2, 3, 0, 1}}), "cmnicn_treas_silv");
    EXPECT_EQ(shown({{2, 2, 0, 1}}), "");

    // The 4 of type 3 arrives at Speed, while the 5 of type 2 must not turn up under Attack.
    info.SetMapInfoBuffItem(
        std::array{api::StageBuff{.buff_type = 2, .number = 5}, api::StageBuff{.buff_type = 3, .number = 4}});
    EXPECT_EQ(node.Find<CommonBattleBuffItem>("Speed")->Count(), 4);
    EXPECT_EQ(node.Find<CommonBattleBuffItem>("Attack")->Count(), 0);
}

} // namespace
} // namespace orvane::test
