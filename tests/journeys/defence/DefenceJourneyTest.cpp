/*
 * Plays the editor in which a player arranges a defence map: base map, parties, buffs, vignettes,
 * ground, name and comments. Most tests start from HavePlainMap, whose few placed things make the
 * remaining numbers predictable. They compare what the screen says, the model the editor works on
 * and the map the server has stored. Edits stay in the model until the map is saved, so Saved
 * shows the old map before that and the new one after; taking another base map is stored as soon
 * as its warning is confirmed.
 */
#include "engine/draw/Skeleton.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/map/CommonMapController.h"
#include "sample/server/defence/DefencePlan.h"
#include "tests/support/Defence.h"
#include "tests/support/Lists.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Picture.h"

#include <fmt/ranges.h>
#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using namespace CommonConstant;
using Model = PvpMapMakeShareData;

// The id of the last stage and, as ids start at 1, also the number of stages.
constexpr int boss = 6;

// Two parties, and a saved map with party 1 on the boss stage and no items.
void HavePlainMap(sample::Player& player, sample::Possessions owned) {
    // The parties must exist first, because the plan below places party 1.
    FormDefenceParties(player, owned);
    api::PvpSave plan{.map_id = 5001, .map_name = "はじめの庭", .map_bg_id = 1};
    for (int id = 1; id <= boss; ++id) plan.stage_list.push_back({.stage_id = id, .vignette_id = 11});
    plan.stage_list.front().vignette_id = 1;
    plan.stage_list.back().party_no = 1;
    plan.stage_list.back().vignette_id = 2;
    // Stage ids are one above their index, so this puts fire on stages 2 and 3, wind on 6 and
    // three SPD_UP on 2. Tests count on these: what is placed here is not free for another stage.
    plan.stage_list[1].buff_attribute_list = plan.stage_list[2].buff_attribute_list = {{ATTRIBUTE::FIRE, 1}};
    plan.stage_list[5].buff_attribute_list = {{ATTRIBUTE::WIND, 1}};
    plan.stage_list[1].buff_item_list = {{BUFF_ITEM_TYPE::SPD_UP, 3}};
    player.Area<sample::DefencePlan>().saved = plan;
}

// Throws when the server has no map for the player yet.
api::PvpSave Saved(const Journey& journey) {
    return journey.OnServer().Area<sample::DefencePlan>().saved.value();
}

Node& Active(std::string_view path) {
    RunUntil(Shown(std::string(path)));
    return *World::Current().FindActive(path);
}

void Look(const char* picture) {
    RunUntil(PlayerMayAct());
    StepSeconds(0.4);
    Picture(picture);
}

// Waits for the input first, since a press on locked input would be lost. Held long enough, a plus
// button counts on until its limit stops it.
void HoldFor(std::string_view path, double seconds) {
    RunUntil(PlayerMayAct());
    Press(Active(path));
    StepSeconds(seconds);
    Release();
}

// Ends with the Yes of the name dialog; what opens after that is left to the caller.
void Rename(std::string_view name) {
    Tap("MapNameEditButton");
    Tap("NameInputField");
    Type(name);
    Tap("PvpMapMakeAnnounceNameDialog/YesButton");
}

TEST(DefenceJourney, ANewcomerGetsAFilledMapAndMayTakeAnotherBase) {
    Journey journey(InDefenceEditor(FormDefenceParties));
    Look("defence_top");
    // No button has been tapped yet: the filled map was stored on arrival, which is also why there
    // is nothing to save.
    EXPECT_EQ(Saved(journey).map_id, 5001);
    EXPECT_EQ(Saved(journey).stage_list.back().party_no, 1);
    EXPECT_EQ(TextOf("NumPartyText"), "2/3");
    EXPECT_EQ(TextOf("BonusPowerText"), "20/20");
    EXPECT_FALSE(Works("SaveButton"));

    Tap("CreateButton");
    Look("defence_base_maps");
    EXPECT_TRUE(Active("MiniMapImage").Get<Image>()->GetSprite());
    Tap("NextArrow");
    RunUntil(Reads("マス合計数：8"));
    TapLabel("タイプB");
    Tap("YesButton");
    RunUntil(Reads("最初から作り直します"));
    CalmPicture("defence_base_warning");
    // Choosing a base and reading the warning changes nothing on the server; the second Yes does.
    EXPECT_EQ(Saved(journey).map_id, 5001);
    Tap("YesButton");
    RunUntil({"the other map is saved", [&] { return Saved(journey).map_id == 5012; }});
    RunUntil(Reads("2/5"));
    Look("defence_other_base");
    EXPECT_EQ(StageMap().Stages().size(), 8u);
    // The new map came from the server's side of a save, so the editor must not regard it as
    // changed.
    EXPECT_FALSE(Model::IsUpdate());
}

TEST(DefenceJourney, APartyAndBuffsArePlacedWithinTheLimitsAndSaved) {
    Journey journey(InDefenceEditor(HavePlainMap));
    Tap("StageEditButton");
    Look("defence_stages");
    ZoomOnStage(4);
    Look("defence_stage_menu");

    Tap("PartyButton");
    RunUntil(Reads("既に配置済です"));
    // The dialog begins with party 1, which stands on the boss stage. Here it can be neither
    // placed nor taken off, so the power before and after is the same.
    EXPECT_FALSE(Works("YesButton") || Works("NoButton"));
    EXPECT_EQ(TextOf("AfterTotalPowerText"), TextOf("BeforeTotalPowerText"));
    Tap("NextArrow");
    Look("defence_party");
    // The power foretold in the dialog is kept, to be compared with the stage's real power once
    // the party is placed.
    const std::string promised = TextOf("AfterTotalPowerText");
    EXPECT_NE(promised, TextOf("TotalPowerText"));
    Tap("YesButton");

    Tap("ItemButton");
    EXPECT_EQ(TextOf("TotalPowerText"), promised);
    Tap("Attr_2/AttrBase");
    Tap("Attr_1/AttrBase"); // Both are on other stages.
    Tap("Buff_3/BuffBase");
    HoldFor("Buff/PlusButton", 1);
    EXPECT_EQ(TextOf("Buff/NumNowText"), "2"); // The rest of five.
    Tap("Buff_1/BuffBase");
    // Choosing another buff gives back the two just taken, so they count as owned again.
    EXPECT_EQ(TextOf("Buff_3/NumText"), "所持:2");
    HoldFor("Buff/PlusButton", 1);
    // The hold runs into the limit, and one step down from it leaves the 9 found in the saved
    // stage.
    HoldFor("BonusPower/PlusButton", 2);
    Tap("BonusPower/MinusButton");
    EXPECT_EQ(TextOf("ItemInfo/ValueText"), "15");
    Look("defence_stage_items");
    Tap("StageEditItem/DecisionButton");

    Tap("Buff/DetailButton");
    RunUntil(Reads("3個まで"));
    Look("defence_item_detail");
    Tap("CloseButton");
    Tap("Attr_6/AttrBase"); // Never decided.
    Tap("Buff/MinusButton");
    ReturnToEditorTop();
    Look("defence_unsaved");
    SaveDefenceMap();

    // Index 3 is stage 4. The three ATK_UP are still there although Minus was tapped later,
    // because that tap was never decided.
    const api::PvpSaveStage stage = Saved(journey).stage_list.at(3);
    EXPECT_EQ(stage.party_no, 2);
    EXPECT_EQ(stage.buff_attribute_list.at(0).attribute, ATTRIBUTE::WATER);
    EXPECT_EQ(stage.buff_item_list.at(0).buff_item_type, BUFF_ITEM_TYPE::ATK_UP);
    EXPECT_EQ(stage.buff_item_list.at(0).number, 3);
    EXPECT_EQ(stage.buff_bonus_list.at(0).number, 9);
}

TEST(DefenceJourney, WithoutABossPartyThereIsNoWayBackButTheAutomaticFill) {
    Journey journey(InDefenceEditor(HavePlainMap));
    Tap("StageEditButton");
    ZoomOnStage(boss);
    Tap("PartyButton");
    // In this dialog No takes the party off its stage, leaving none of the three placed.
    Tap("NoButton");
    RunUntil(Reads("0/3"));
    LeaveEditorMode();
    LeaveEditorMode();
    RunUntil(Reads("ボスマスにパーティが配置されていません"));
    TapLabel("OK");

    // The automatic fill puts a party on the boss stage again, after which the way back and the
    // saving are open.
    Tap("EntrustButton");
    Look("defence_filled");
    EXPECT_EQ(TextOf("NumPartyText"), "2/3");
    EXPECT_EQ(StageMap().GetStageBoss()->GetEnemy()->Model(), CommonMapUnit::ModelType::Player);
    ReturnToEditorTop();
    SaveDefenceMap();
    EXPECT_EQ(Saved(journey).stage_list.back().buff_bonus_list.at(0).number, 4);
}

TEST(DefenceJourney, VignettesAndTheGroundAreChanged) {
    Journey journey(InDefenceEditor(HavePlainMap));
    // Stages 2 to 5 carry vignette 11. Once it is out of the owned list it cannot be picked again,
    // so the old look must come from what the editor remembers.
    std::erase_if(Model::MapData().vignette_list,
                  [](const api::MapVignette& owned) { return owned.vignette_id == 11; });

    // Going back restores even a vignette that is not on offer.
    Tap("StageEditButton");
    ZoomOnStage(2);
    const SpritePtr street = StageMap().GetStage(2)->VignetteSprite();
    Tap("VignetteButton");
    Tap("Entry41");
    Look("defence_stage_vignettes");
    EXPECT_NE(StageMap().GetStage(2)->VignetteSprite(), street);
    ReturnToEditorTop();
    EXPECT_EQ(StageMap().GetStage(2)->VignetteSprite(), street);
    EXPECT_FALSE(Model::IsUpdate());

    Tap("VisualEditButton");
    Tap("Entry51");
    // The chosen entry stays in hand for several stages. Stage 1 is tapped as well, yet it keeps
    // its own vignette.
    for (const int stage : {1, 4}) ReachAndTapStage(stage);
    Look("defence_vignettes");
    Tap("BgEditButton");
    // A long press opens the description, where a tap would choose the ground.
    HoldFor("Entry3", 0.7);
    RunUntil(Reads("ランタンが夜どおし"));
    Look("defence_ground_detail");
    Tap("CloseButton");
    Tap("Entry4");
    Look("defence_grounds");
    Tap("ViewMapButton");
    EXPECT_TRUE(Gone("VisualEdit") && Gone("MapEditDescPanel/Header"));
    Tap("ViewAllButton");
    ReturnToEditorTop();
    SaveDefenceMap();

    const api::PvpSave saved = Saved(journey);
    EXPECT_EQ(saved.map_bg_id, 4);
    // By index: stage 1 still has 1 despite the tap, stage 2 has its 11 back, and stage 4 has the
    // new 51.
    for (const auto [index, vignette] : {std::pair(0, 1), {1, 11}, {3, 51}})
        EXPECT_EQ(saved.stage_list.at(index).vignette_id, vignette);
}

TEST(DefenceJourney, ARefusedNameKeepsThePlayerHereUntilItIsMended) {
    Journey journey(InDefenceEditor(HavePlainMap));
    Tap("CustomButton");
    Rename("ばかの庭");
    Tap("MapCommentEditButton");
    Tap("CommentButton5");
    Tap("OrderButton");
    Look("defence_words");
    TapLabel("はじめまして");
    Look("defence_comment");
    Tap("PvpMapMakeAnnounceCommentDialog/YesButton");
    Look("defence_announce");
    Tap("PvpMapMakeAnnounceDialog/YesButton");

    Tap("SceneTextArea/BackButton");
    TapLabel("はい");
    RunUntil(Reads("保存確認"));
    TapLabel("はい");
    RunUntil(Reads("使用できない言葉"));
    TapLabel("OK");
    // The refusal comes on saving, not on typing, and must leave the stored name as it was.
    EXPECT_EQ(Saved(journey).map_name, "はじめの庭");

    Tap("CustomButton");
    Tap("MapNameEditButton");
    RunUntil(Reads("使用できない文字が含まれています"));
    Look("defence_name");
    Tap("CloseButton");
    // A name of nothing but a wide and a narrow space counts as empty and gives way to the default
    // name.
    Rename("　 ");
    RunUntil(Reads("オリジナルマップ"));
    Rename("<b>星</b>の庭");
    Tap("PvpMapMakeAnnounceDialog/YesButton");
    SaveDefenceMap();
    // Each tag is replaced by one asterisk, so the name cannot carry markup into a text.
    EXPECT_EQ(Saved(journey).map_name, "*星*の庭");
    EXPECT_EQ(Saved(journey).comment_list.at(4).comment_id, 1);
}

TEST(DefenceJourney, WordsAreOrderedByWhenTheyWereGotAndThenById) {
    Journey journey(InDefenceEditor(HavePlainMap));
    // Word 2 was got one second before the others, which share a time, so the id decides between
    // them: 2, 1, 3, and 3, 1, 2 the other way round. The times have nine and ten digits; compared
    // as text they would change places.
    Model::MapData().comment_list = {{3, 1'000'000'000}, {2, 999'999'999}, {1, 1'000'000'000}};
    const auto listed = [] {
        std::vector<std::string> words;
        for (const Node* button : Active("CommentButton").Parent()->Children()) words.push_back(LabelOf(*button));
        return fmt::format("{}", fmt::join(words, " "));
    };
    Tap("CustomButton");
    Tap("MapCommentEditButton");
    Tap("CommentButton1");
    EXPECT_EQ(listed(), "（空白） おねがいします はじめまして よろしく") << "as in a dictionary";
    Tap("SortButton");
    EXPECT_EQ(listed(), "（空白） よろしく はじめまして おねがいします");
    Tap("OrderButton");
    EXPECT_EQ(listed(), "（空白） おねがいします はじめまして よろしく");
}

TEST(DefenceJourney, ASavedLeaderHoldsTheirOwnWeapon) {
    Journey journey(InDefenceEditor([](sample::Player& player, sample::Possessions owned) {
        HavePlainMap(player, owned);
        owned.Receive({.type = RESOURCE_TYPE::CHARACTER, .id = 1012, .number = 1});
        owned.Receive({.type = RESOURCE_TYPE::WEAPON, .id = 8, .number = 1});
        // back() picks the character and the weapon just received, so the leader of party 1, who
        // stands on the boss stage, holds that weapon.
        player.weapons.back().user_character_id = player.characters.back().user_character_id;
        owned.FormParty(PARTY_TYPE::PVP, 1, {player.characters.back().user_character_id});
    }));
    EXPECT_EQ(StageMap().GetStageBoss()->GetEnemy()->GetSkeleton()->SkinName(), "weapon_2");
}

TEST(DefenceJourney, WithoutBaseMapsTheirDialogIsEmptyAndCloses) {
    Journey journey(InDefenceEditor(HavePlainMap));
    // Two ways of having no base maps: no group at all, and a group that lists none. The answer is
    // amended anew in each round because it holds for one call.
    for (const char* groups : {R"({"pvp_map_group_list": []})", R"({"pvp_map_group_list": [{"stage_num": 6}]})"}) {
        journey.Server().AmendNext("pvp/get_map_list", groups);
        Tap("CreateButton");
        RunUntil(Reads("マップベース選択"));
        EXPECT_FALSE(Works("YesButton"));
        Tap("CloseButton");
        RunUntil(Gone("YesButton"));
    }
    Tap("StageEditButton");
}

TEST(DefenceJourney, ATouchOnTheClosingBaseMapsLocksNothing) {
    Journey journey(InDefenceEditor(HavePlainMap));
    Tap("CreateButton");
    RunUntil(PlayerMayAct());
    // The place is noted while the arrow can still be found; the second tap then lands there while
    // the dialog is closing.
    const Vec2 arrow = MiddleOf(Active("NextArrow"));
    Tap(MiddleOf(Active("PvpMapMakeSelectMapDialog/Base/CloseButton")));
    Tap(arrow);
    RunUntil(Gone("MapAnimContents"));
    // This tap fails if the touch has left the input locked.
    Tap("StageEditButton");
}

TEST(DefenceJourney, LeavingUnsavedDropsTheChanges) {
    Journey journey(InDefenceEditor(HavePlainMap));
    Tap("StageEditButton");
    Tap("EntrustButton");
    ReturnToEditorTop();
    Tap("SceneTextArea/BackButton");
    Look("defence_leaving");
    TapLabel("いいえ");
    RunUntil(Scene("PvpScene"));
    // The automatic fill had given the boss stage a bonus; the stored map has none, so nothing was
    // written on leaving.
    EXPECT_TRUE(Saved(journey).stage_list.back().buff_bonus_list.empty());
    EXPECT_FALSE(Model::IsUpdate());
}

TEST(DefenceJourney, ARefusedFirstSaveIsToldAndLeavesTheMapUnsaved) {
    Start start = InDefenceEditor();
    // The journey must return before the first save is answered, or the failure would be set too
    // late.
    start.waitsForPlayer = false;
    Journey journey(start);
    journey.Server().FailNext("pvp/save_map", Failure::Refused);
    RunUntil(Reads("エラー"));
    TapLabel("OK");
    EXPECT_TRUE(Model::MapData().is_new);
    // The refusal held for one call, so a save by hand now goes through.
    SaveDefenceMap();
    EXPECT_EQ(Saved(journey).map_id, 5001);
}

} // namespace
} // namespace orvane::test
