/*
 * Checks a character icon, an image path lookup and a character info panel against literal
 * expectations. One icon frame goes through five initialisations in a row, so a part left visible
 * by an earlier call spoils the next comparison. The info panel is likewise filled twice, first
 * with a known id and then with an unknown one.
 */
#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/character/detail/CharacterBasicInfo.h"
#include "game/server/records/GachaRecords.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "tests/support/Growth.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

TEST(CharacterIcon, KeepsNoMarkOfWhatItShowedBefore) {
    Journey journey(OnTab(StrengthType::Character));
    CharacterIconFrame& icon = CharacterIconFrame::Create(Build(R"(<Template name="Shelf"/>)"));
    // Names the visible ones among six watched parts, in array order and with a space after each.
    // Comparing the whole string therefore also fails on a part that ought to be hidden.
    const auto marks = [&] {
        std::string shown;
        for (const char* part : {"PartyNumber", "NewIcon", "ItemIcon", "LevelUpPanel", "Rarity4", "EmptyIconPanel"})
            if (icon.GetNode().Find(part)->IsActiveInTree()) shown += std::string(part) + " ";
        return shown;
    };
    const auto tika = UserContainer::GetCharacter(OwnId(1011));

    icon.InitializeList(*tika);
    EXPECT_EQ(marks(), "PartyNumber NewIcon Rarity4 ");
    // With an item in the overlap list, the icon is expected to show that item in place of the
    // character's rarity.
    icon.InitializeGachaResult({.character_id = 1021, .overlap_item_list = {{.type = 4, .id = 4002}}});
    EXPECT_EQ(marks(), "ItemIcon ");
    EXPECT_EQ(icon.GetNode().Find<Image>("ItemIcon")->GetSprite()->Name(), "cmnicn_lbitem_m");
    icon.InitializeGuardian(*UserContainer::GetGuardianList().front(), true);
    EXPECT_EQ(marks(), "LevelUpPanel ");
    icon.InitializeEmpty();
    EXPECT_EQ(marks(), "EmptyIconPanel ");
    icon.InitializeParty(*tika, 0, true);
    EXPECT_EQ(marks(), "Rarity4 ");
}

TEST(CharacterPictures, TestCharactersHaveNumberedArchives) {
    EXPECT_EQ(CharacterImageDisplayController::GetCharaImagePath(4002), "ab/unit/ch/ch02000003.ab");
    EXPECT_EQ(CharacterImageDisplayController::GetTestDataId(1), 0);
}

TEST(CharacterInfo, ABareRecordOfAnUnknownCharacterHasEmptyTexts) {
    Journey journey(OnTab(StrengthType::Character));
    Node& panel = Instantiate("BasicInfoItemPanel", Build(R"(<Template name="Shelf"/>)"));
    auto& info = panel.Add<CharacterBasicInfo>();
    info.InitializeOther({.character_id = 1021});
    // Shows that the panel held a text, so the empty strings below mean it was cleared and not
    // merely left unfilled.
    EXPECT_EQ(TextOf("NicknameName"), "工房の力持ち");
    info.InitializeOther({.character_id = 9});
    EXPECT_EQ(TextOf("NicknameName") + TextOf("WorldName") + TextOf("Message"), "");
}

} // namespace

} // namespace orvane::test
