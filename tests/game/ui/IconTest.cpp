/*
 * Checks that icon frames turn master data and codes into the right sprites. Most cases fill the
 * master tables first, because the frames look their records up while being initialized, then
 * compare the list of drawn sprite names with an expected string. That string also fixes the
 * drawing order and exposes leftovers when one frame is reused for different content. The
 * remaining cases check the sprite name tables, the level-up flash, the limit break row and the
 * sliding parameter window.
 */
#include "engine/scene/Template.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/icon/CommonIconFrameCharacter.h"
#include "game/ui/icon/ParameterWindowController.h"
#include "game/ui/icon/SkillIconFrame.h"
#include "game/ui/icon/WeaponIconFrame.h"
#include "tests/game/ui/UiTest.h"

namespace orvane::test {
namespace {

class Icons : public UiTest {
protected:
    // The names of the sprites that are drawn, back to front.
    static std::string Drawn(const Component& frame) {
        std::vector<std::string> names;
        // An image counts only if its node is active in the tree and it is itself enabled. One
        // without a sprite is listed as "(white)", so a forgotten sprite shows up in the
        // comparison.
        for (const auto& image : frame.GetNode().GetAllBelow<Image>(Search::ActiveOnly))
            if (image->IsEnabled()) names.push_back(image->GetSprite() ? image->GetSprite()->Name() : "(white)");
        return fmt::to_string(fmt::join(names, " "));
    }

    Node& scene = World::Current().Scene();
};

TEST_F(Icons, EveryNameInTheTablesIsASprite) {
    using namespace SpriteConstant;
    // Empty names are skipped below, so a table that lost all its names would pass unnoticed
    // without this count.
    int named = 0;
    for (const auto table : {GetAttrBaseSpriteName, GetAttrPictSpriteName, GetAttrIconFrameSpriteName,
                             GetGuardianIconBgSpriteName, GetCharacterIconFrameSpriteName, GetRarityIconBgSpriteName,
                             GetWeaponSpriteName, GetSupportActionSpriteName, GetBuffItemSpriteName})
        for (int code = -1; code < 10; ++code) {
            // The codes run from -1 to 9, beyond both ends of the tables, so a table has to answer
            // unknown codes with an empty name.
            const std::string_view name = table(code);
            if (name.empty()) continue;
            EXPECT_TRUE(Sprite::Named(name)) << name;
            ++named;
        }
    // The sum is 44. It is a lower bound, so new names may be added without touching the test.
    EXPECT_GE(named, 6 * 5 + 7 + 4 + 3) << "A code has lost its name.";

    // These have a name for every code. A name without a sprite would log an error.
    for (int code = 0; code <= 103; ++code) {
        for (const auto table : {GetBuffItemPvpEditSpriteName, GetWeaponSkillTypeSpriteName, GetLimitBreakItemIcon,
                                 GetPvpGradeIconResourceName, GetPvpGradeNameResourceName})
            EXPECT_TRUE(Sprite::Named(table(code)));
        const std::string resource = GetResourceTypeIconName(code, 1);
        // CharIcon::Square is accepted as it stands, without a sprite of that name.
        EXPECT_TRUE(resource == CharIcon::Square || Sprite::Named(resource));
    }
}

TEST_F(Icons, AnItemTakesItsIconAndNameFromTheMasterData) {
    MasterContainer::SetItemMaster({.item_id = 7, .resource_path = "item_img_002", .name = "スタミナ薬"});
    auto& dialog = CommonUseItemConfirmDialog::Create();
    dialog.SetItemInfo(7, 1200);
    EXPECT_EQ(dialog.Front().Find<Image>("Icon")->GetSprite()->Name(), "item_img_002");
    EXPECT_EQ(TextOf(dialog.Front(), "NameText"), "スタミナ薬");
    EXPECT_EQ(TextOf(dialog.Front(), "NumText"), "1200");
    // Item 8 has no master record here, so the icon for unknown things stands in.
    EXPECT_EQ(SpriteConstant::GetResourceTypeIconName(CommonConstant::RESOURCE_TYPE::ITEM, 8), "common_etc_unknown");
}

TEST_F(Icons, OneFrameShowsACharacterAGuardianAnUnknownAndNothingInTurn) {
    auto& frame = CommonIconFrameCharacter::Create(scene);
    // Rarity 2 gives the HN frame and two stars, attribute 1 the fire ground and mark, weapon
    // category 6 the bow. The role mark is drawn last, on top.
    frame.SetDefault(api::CacheMasterCharacter{.rarity = 2, .attribute = 1, .weapon_category = 6},
                     Sprite::Named("coin"), CommonIconFrameCharacter::Role::Support);
    EXPECT_EQ(Drawn(frame),
              "cmnicnbg_atbfire coin cmnicnfrm_rareHN cmnicn_atbfire_base cmnicn_wep_bow star_on star_on role_support");
    // The same frame now shows a guardian: stars, weapon and role must all be gone, and the frame
    // follows the attribute instead of the rarity.
    frame.SetDefault(api::CacheMasterGuardian{.attribute = 2}, Sprite::Named("coin"));
    EXPECT_EQ(Drawn(frame), "cmnicnbg_atbwater coin cmnicnfrm_atbwater cmnicn_atbwater_base cmnicn_atbwater_pict");
    // Without a picture nothing is drawn at all, not even the ground for attribute 4.
    frame.SetDefault(api::CacheMasterCharacter{.attribute = 4}, nullptr);
    EXPECT_EQ(Drawn(frame), "");
    frame.SetEmpty();
    EXPECT_EQ(Drawn(frame), "slot_empty");
}

TEST_F(Icons, AWeaponsRarityChoosesGroundFrameAndStars) {
    auto& frame = CommonIconFrameWeapon::Create(scene);
    // For a weapon, ground and frame both follow the rarity (1 gives rareN and one star), while
    // category 2 picks the ax.
    frame.SetDefault({.weapon_category = 2, .rarity = 1}, Sprite::Named("coin"));
    EXPECT_EQ(Drawn(frame), "cmnicnbg_rareN coin cmnicnfrm_rareN weapon_mark_base cmnicn_wep_ax star_on");
}

TEST_F(Icons, ASkillFrameKeepsNothingOfWhatItShowedBefore) {
    MasterContainer::SetSpecialAttackMaster({.special_attack_id = 1, .resource_path = "coin", .mode = 2});
    MasterContainer::SetSkillMaster({.skill_id = 3, .resource_path = "quartz"});
    const SpecialAttackData unowned(1);
    const api::UserSpecialAttack others{.mode = 4, .special_attack_id = 1, .level = 7};
    auto& frame = SkillIconFrame::Create(scene);
    // The size of the literal includes its terminating zero: 10 letters and 1 make 11, which also
    // cuts the space after the name. If the slot were all that is drawn, substr would throw
    // because 11 lies past the end.
    const auto onSlot = [&] { return Drawn(frame).substr(std::size("slot_empty")); };

    // The true flag adds skill_glow; the calls with false below draw none.
    frame.InitializeBulletTime(&unowned, true);
    EXPECT_EQ(onSlot(), "coin cmnfrm_bullet skill_glow battle_ChronoGear_BT");
    frame.InitializeSpecialAttack(&unowned, false);
    EXPECT_EQ(onSlot(), "coin cmnfrm_charge");
    EXPECT_EQ(TextOf(frame.GetNode(), "Lv"), "Lv.1");
    // The frame follows the mode of the user's record, 4, and not the 2 in the master record, so
    // cmnfrm_charge disappears. The level comes from the user's record too.
    frame.InitializeOtherSpecialAttack(&others, false);
    EXPECT_EQ(onSlot(), "coin");
    EXPECT_EQ(TextOf(frame.GetNode(), "Lv"), "Lv.7");
    frame.InitializeOtherBulletTime(&others, false);
    EXPECT_EQ(onSlot(), "coin cmnfrm_bullet battle_ChronoGear_BT");
    const api::UserSkill othersSkill{.skill_id = 3, .level = 4};
    frame.InitializeOtherSkill(&othersSkill, false);
    EXPECT_EQ(onSlot(), "quartz");
    EXPECT_EQ(TextOf(frame.GetNode(), "Lv"), "Lv.4");
    frame.InitializeOtherWeaponSkill({.resource_path = "coin"});
    EXPECT_EQ(onSlot(), "coin");
    frame.InitializeGearAbility(3, "？");
    EXPECT_EQ(onSlot(), "coin cmnfrm_shield cmnicn_shield");
    frame.InitializeGearAbility(5, "quartz"); // That of defence.
    EXPECT_EQ(onSlot(), "quartz");
    // This kind has no picture of its own, so the quartz shown just before must be cleared and the
    // frame alone remains.
    frame.InitializeNonSpecialAttack(1);
    EXPECT_EQ(onSlot(), "cmnfrm_accel");
    frame.InitializeSkillIcon("quartz");
    EXPECT_EQ(onSlot(), "quartz");
}

TEST_F(Icons, LeaderSkillAndSupportActionComeFromTheCharactersMasterRecord) {
    MasterContainer::SetLeaderSkillMaster({.leader_skill_id = 1, .resource_path = "coin"});
    MasterContainer::SetSupportActionMaster({.support_action_id = 2, .resource_path = "quartz"});
    // The character record only holds the ids of the two skills; each lookup goes on from there to
    // its own table and resource path.
    MasterContainer::SetCharacterMaster({.character_id = 5, .support_action_id = 2, .leader_skill_id = 1});
    const CharacterData character(MasterContainer::GetCharacterMaster(5));
    auto& frame = SkillIconFrame::Create(scene);

    frame.Initialize(character, true);
    EXPECT_EQ(Drawn(frame), "slot_empty coin skill_glow");
    frame.InitializeSupportAction(character, false);
    EXPECT_EQ(Drawn(frame), "slot_empty quartz");
    // Another player's character brings just its id, which is enough to reach the same leader
    // skill.
    frame.InitializeOther({.character_id = 5}, false);
    EXPECT_EQ(Drawn(frame), "slot_empty coin");
}

TEST_F(Icons, TheLevelUpFlashPlaysEvenWithoutASkillAndHidesItself) {
    auto& frame = SkillIconFrame::Create(scene);
    // The second pass shows that the flash can play again after it has hidden itself.
    for (int time = 0; time < 2; ++time) {
        // There is no skill to show; the last argument alone starts the flash.
        frame.InitializeSkill(nullptr, false, true);
        StepSeconds(0.3);
        EXPECT_TRUE(Shows(scene, "white") && !Shows(scene, "WhiteBullet"));
        StepSeconds(1);
        EXPECT_FALSE(Shows(scene, "SkillLevelUp"));
    }
}

TEST_F(Icons, AFlashDrawnElsewhereKeepsItsPlaceAndStillHides) {
    // Slot and Top lie 290 units apart sideways and 50 in height, so a flash that kept its local
    // position under the new parent would visibly jump.
    Node& root = Build(R"(<Template name="T"><Object name="Slot" at="200 50" size="1 1"/>
        <Object name="Top" at="-90 0" size="1 1"/></Template>)");
    auto& frame = SkillIconFrame::Create(*root.Find("Slot"));
    // Taken before the move to Top, to compare with afterwards.
    const Vec2 place = root.Find("SkillLevelUp")->WorldPosition();
    frame.SetDrawOrder(*root.Find("Top"));
    frame.InitializeSkill(nullptr, false, true);
    EXPECT_TRUE(Shows(root, "Top/SkillLevelUp"));
    EXPECT_EQ(root.Find("SkillLevelUp")->WorldPosition(), place);
    StepSeconds(1.3);
    EXPECT_FALSE(Shows(root, "SkillLevelUp"));
}

TEST_F(Icons, ARowOfLimitBreaksHasAnEndWhateverTheMasterDataSays) {
    Node& row = scene.AddChild("Row");
    // Two billion still fits an int, but one node for each would exhaust time and memory. The row
    // stops at mostLimitBreakMarks.
    ShowLimitBreakMarks(row, 3, 2'000'000'000);
    EXPECT_EQ(row.ChildCount(), mostLimitBreakMarks);
}

TEST_F(Icons, TheParameterWindowShowsTheMasterRecordAndSlidesIn) {
    MasterContainer::SetCharacterMaster({.character_id = 5, .name = "ルネ", .rarity = 3, .hp = 900, .speed = 110});
    Node& window = Instantiate("ParameterWindow", scene);
    EXPECT_EQ(window.Get<ParameterWindowController>()->Initialize(5), "ルネ");
    // Rarity 3 lights the stars up to Star3 and no further.
    EXPECT_TRUE(Shows(window, "Star3") && !Shows(window, "Star4"));
    EXPECT_EQ(TextOf(window, "HPValue") + " " + TextOf(window, "SPDValue"), "900 110");

    Step();
    // The origin is the middle of the canvas, so half its width is the right edge. The window
    // waits wholly outside it until StartAnimation is called.
    EXPECT_GT(window.WorldRect().min.x, canvasSize.x / 2);
    window.Get<ParameterWindowController>()->StartAnimation();
    StepSeconds(0.5);
    // Now even its right side lies within the canvas.
    EXPECT_LT(window.WorldRect().max.x, canvasSize.x / 2);
}

} // namespace
} // namespace orvane::test
