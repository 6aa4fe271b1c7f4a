/*
 * Checks how the character list sorts, filters and marks its members, how the same panel serves as
 * a picker, and how its tabs are locked. The tests compare master ids, while cells are named by
 * the ids of the player's own characters, so the helpers at the top translate between the two.
 * Most tests open the list, tap its buttons and read the cells in order. Those that save settings
 * or need a picker replace the panel first, because it takes up its settings and role when it is
 * initialized.
 */
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/character/list/CharacterList.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "tests/support/Lists.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// Beside the four that everybody starts with: 1011, 1021, 1031 and 1041.
void MoreFriends(sample::Player& player, sample::Possessions owned) {
    // These follow the four starters, so 1052, 1012, 1062 and 1051 take the places 4 to 7. The
    // levels below go to 1021, 1031 and 1062, and index 6 exists only after this loop.
    for (const int id : {1052, 1012, 1062, 1051})
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
    player.characters[1].level = 7;
    player.characters[2].level = 7;
    player.characters[6].level = 7;
}

std::int64_t IdOf(int characterId) {
    return UserContainer::GetUserCharacterId(characterId);
}

// Cell(1011, "AtkNum") gives "CharacterSimple_", the player's id for 1011, and "/AtkNum"; without
// a part the path ends at the id.
std::string Cell(int characterId, std::string_view part = {}) {
    return fmt::format("CharacterSimple_{}{}{}", IdOf(characterId), part.empty() ? "" : "/", part);
}

// As master ids.
IdList Cells() {
    IdList ids = CellIds("CharacterSimple_");
    for (std::int64_t& id : ids) id = UserContainer::GetCharacter(id)->CharacterId();
    return ids;
}

TEST(CharacterListJourney, EachKeyHasItsOrder) {
    Journey journey(Start{.prepare = MoreFriends});
    Tap("CharacterStrengthButton");
    ArriveAt("StrengthScene");
    EXPECT_TRUE(Reads("キャラ強化"));
    EXPECT_EQ(CountCalls(journey.Server(), "character/get"), 1); // That of the first load.
    CalmPicture("character_list");

    // Ascending is not always descending reversed. By rarity, equals keep their order both ways,
    // as 1012 stays before 1052. Attribute and weapon type ignore the direction, and only the
    // level order turns round completely.
    const struct {
        std::string_view label;
        IdList descending, ascending;
    } keys[] = {
        {"レア", {1012, 1052, 1011, 1051, 1062, 1021, 1031, 1041}, {1021, 1031, 1041, 1011, 1051, 1062, 1012, 1052}},
        {"属性", {1011, 1012, 1031, 1021, 1041, 1062, 1051, 1052}, {1011, 1012, 1031, 1021, 1041, 1062, 1051, 1052}},
        {"装備種", {1011, 1051, 1012, 1052, 1021, 1041, 1062, 1031}, {1011, 1051, 1012, 1052, 1021, 1041, 1062, 1031}},
        {"Lv", {1021, 1031, 1062, 1041, 1011, 1051, 1012, 1052}, {1052, 1012, 1051, 1011, 1041, 1062, 1031, 1021}},
    };
    for (const auto& key : keys) {
        EXPECT_EQ(TextOf("SortButton/Text"), fmt::format("並び替え/{}", key.label));
        EXPECT_EQ(Cells(), key.descending) << key.label;
        Tap("OrderButton");
        EXPECT_EQ(Cells(), key.ascending) << key.label;
        // Back to descending, so that the next key is also checked in that direction first.
        Tap("OrderButton");
        Tap("SortButton");
    }
    for (const std::string_view name : {"ATK", "SPD", "HP"}) {
        std::vector<int> values;
        // The cell has one number field for all three keys; ParamName tells which value it holds.
        for (const auto id : Cells()) values.push_back(std::stoi(TextOf(Cell(id, "AtkNum"))));
        EXPECT_TRUE(std::ranges::is_sorted(values, std::greater())) << name;
        EXPECT_EQ(TextOf(Cell(1011, "ParamName")), name);
        Tap("SortButton");
    }
    // Seven taps on the button, four in the first loop and three in the second, come round to the
    // first key.
    EXPECT_EQ(TextOf("SortButton/Text"), "並び替え/レア");

    Tap("BackButton");
    ArriveAt("MyPageScene");
}

TEST(CharacterListJourney, ASavedOrderIsReadInAnyCaseAndNonsenseIsTheDefault) {
    Journey journey(OnTab(StrengthType::Character));
    for (const auto& [key, order, shown] :
         {std::tuple("sPEED", "ASC", "並び替え/SPD▲"), {"Luck", "Sideways", "並び替え/レア▼"}}) {
        AppLocalSettings::SetCharacterSortCondition(key);
        AppLocalSettings::SetCharacterOrderCondition(order);
        // The settings are read here, so they must be saved before it, and each pair needs a new
        // panel.
        ReplacePanel().Initialize(World::Current().Scene(), StrengthType::Character);
        EXPECT_EQ(TextOf("SortButton/Text") + TextOf("OrderButton/Text"), shown);
    }
}

TEST(CharacterListJourney, WhoBelongsToNoGroupIsLeftOutWhileThatKeyHolds) {
    Journey journey(OnTab(StrengthType::Character));
    api::CacheMasterCharacter odd = *MasterContainer::GetCharacterMaster(1021);
    odd.attribute = 4;
    MasterContainer::SetCharacterMaster(odd);
    // Set again after the master has changed, so that the player's character takes up the new
    // attribute.
    UserContainer::SetCharacter(*UserContainer::GetCharacter(IdOf(1021))->UserData());
    Tap("SortButton");
    // Attribute 4 has no place in this order, so 1021 is missing here and returns with the next
    // key.
    EXPECT_EQ(Cells(), (IdList{1011, 1031, 1041}));
    Tap("SortButton");
    EXPECT_EQ(Cells(), (IdList{1011, 1021, 1041, 1031}));

    // No list shows the support action's sign by itself.
    EXPECT_FALSE(Shown("LvSupportActionPanel"));
    const auto cell = World::Current().FindActive(Cell(1011))->Get<CharacterSimple>();
    cell->ShowSupportAction(UserContainer::GetCharacter(IdOf(1011)).Get());
    EXPECT_TRUE(Shown(Cell(1011, "LvSupportActionPanel")));
}

TEST(StrengthMainController, APackedColourHasAnAlphaByteOnlyWhenItIsTooBigWithout) {
    // 0x32, 0x3C and 0x46 are 50, 60 and 70. The second value needs more than 24 bits, so its
    // lowest byte, 0x80, is read as an alpha of 128.
    EXPECT_EQ(StrengthMainController::GetRgbColor(0x323C46), Color::FromBytes(50, 60, 70));
    EXPECT_EQ(StrengthMainController::GetRgbColor(0x323C4680), Color::FromBytes(50, 60, 70, 128));
}

TEST(CharacterListJourney, TheFilterNeverLeavesARowEmpty) {
    Journey journey(OnTab(StrengthType::Character, MoreFriends));
    SetFilter({"Attribute4", "Attribute5", "Reality4"});
    EXPECT_EQ(Cells(), (IdList{1051, 1062}));

    Tap("SqueezeButton");
    // Switches off the only rarity chosen. The row then falls back to all, which brings in 1052
    // and 1041 beside the two from before.
    Tap("Reality4");
    EXPECT_TRUE(Shown("RealityAll/On"));
    CalmPicture("character_filter");
    TapLabel("OK");
    EXPECT_EQ(Cells(), (IdList{1052, 1051, 1062, 1041}));

    SetFilter({"WeaponType3"});
    EXPECT_TRUE(Reads("対象のキャラクターは存在しません。"));
    SetFilter({"ResetButton"});
    EXPECT_EQ(Cells().size(), 8u);
    EXPECT_FALSE(Shown("NoneItemBase"));
}

TEST(CharacterListJourney, ThePickerHasItsOwnFilterAndTheSlotsMemberFirst) {
    Journey journey(OnTab(StrengthType::Character, MoreFriends));
    // Filters the list itself first, to show that the picker neither uses this choice nor
    // overwrites it.
    SetFilter({"Reality5"});
    auto& panel = ReplacePanel();
    IdList picked;
    panel.InitializeCharacter(*panel.GetNode().Parent(), 0, IdOf(1021),
                              {&panel, [&](std::int64_t id) { picked.push_back(id); }});
    // Seven of eight: the slot's member 1021 has a "select" cell of its own and is not among the
    // others.
    EXPECT_EQ(Cells().size(), 7u);
    Step();
    CalmPicture("character_picker");

    SetFilter({"Reality3"});
    EXPECT_EQ(Cells(), (IdList{1031, 1041}));
    EXPECT_TRUE(AppLocalSettings::GetCharacterSqueezeCondition()->isRarity5);
    Tap(fmt::format("CharacterSimple_select_{}", IdOf(1021)));
    Tap(Cell(1041));
    EXPECT_EQ(picked, (IdList{IdOf(1021), IdOf(1041)}));
    // Picking leaves the new marks alone, unlike a tap in the list.
    EXPECT_EQ(CountCalls(journey.Server(), "remove_new_flag"), 0);
}

TEST(CharacterListJourney, ATapClearsTheNewMarkAndTheDetailGoesRoundTheList) {
    Journey journey(OnTab(StrengthType::Character, MoreFriends));
    const auto shownName = [] { return TextOf("CharacterDetailPanel/CharacterName"); };
    Tap(Cell(1041));
    EXPECT_EQ(shownName(), "ヨルン");
    // 1041 is the last by rarity, so the next one is the first of the list, 1012.
    Tap("CharacterDetailPanel/RightTap");
    EXPECT_EQ(shownName(), "ティカ");
    Tap("CharacterDetailPanel/BackButton");
    EXPECT_FALSE(Shown(Cell(1041, "NewIcon")));
    // Passing 1012 in the detail did not clear its mark; only a tap on its own cell would.
    EXPECT_TRUE(Shown(Cell(1012, "NewIcon")));
    Tap(Cell(1041));
    Tap("CharacterDetailPanel/BackButton");
    // The second tap on 1041 found no mark to clear and sent nothing.
    EXPECT_EQ(CountCalls(journey.Server(), "character/remove_new_flag"), 1);

    // In a picker it takes a long press, which picks nobody. The first cell shows its member alone.
    auto& panel = ReplacePanel();
    panel.InitializeCharacter(*panel.GetNode().Parent(), 0, IdOf(1021), {&panel, [](std::int64_t) { ADD_FAILURE(); }});
    Hold(fmt::format("CharacterSimple_select_{}", IdOf(1021)));
    EXPECT_EQ(shownName(), "ガロ");
    EXPECT_FALSE(Shown("CharacterDetailPanel/RightTap") && IsWithinReach(*World::Current().FindActive("RightTap")));
}

TEST(CharacterListJourney, TheFirstTutorialIsHandedTheList) {
    Journey journey(Start{.scene = "StrengthScene",
                          .handOver = [] { GlobalMemoryData::TutorialManager()->SetInitialScenarioRunning(true); }});
    EXPECT_EQ(GlobalMemoryData::TutorialManager()->NowStep(), Tutorial::Step::StrengthCharacterIconSelect);
    EXPECT_EQ(GlobalMemoryData::TutorialManager()->StepUseObj()->Name(), "CharacterScrollView");
}

TEST(CharacterListJourney, ALockedTabBarLeavesOneTab) {
    Journey journey(OnTab(StrengthType::Character));
    auto& panel = *World::Current().Scene().GetBelow<StrengthMainController>();
    EXPECT_FALSE(panel.TabLock(2));
    // Every call moves the lock, so their order counts. The first call found no lock and returned
    // false, these return true, and the last one leaves tab 2 open, which is why the weapon tab
    // does not answer below.
    EXPECT_TRUE(panel.TabLock(0) && panel.TabLock(2));
    Tap(*World::Current().FindActive("WeaponTab"));
    EXPECT_TRUE(Reads("キャラ強化"));
    Tap("GuardianTab");
    EXPECT_TRUE(Reads("ガーディアン情報"));
}

} // namespace

} // namespace orvane::test
