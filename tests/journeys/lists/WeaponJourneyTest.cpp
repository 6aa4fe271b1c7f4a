/*
 * Plays through the weapon list, its detail dialog, the sale and a character's own weapon list, on
 * an armoury whose ids and times of receipt are fixed by the test. Because the ids run 1, 2, 3 in
 * the order of receipt, an expected list of cells can be read straight from the kinds passed in.
 * Several tests look at more than one record of the same weapon: the cell, the client's data, the
 * copy held by a character and the server's record. The last test counts the steps an icon needs
 * to fade in.
 */
#include "engine/ui/Image.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/screens/equipment/weapon/CharacterWeaponList.h"
#include "game/ui/icon/WeaponIconFrame.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Lists.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

// Master ids.
enum Weapon {
    Sword = 1,
    Axe = 2,
    Spear = 3,
    Gauntlet = 4,
    Staff = 5,
    Gun = 7,
    Exclusive = 8,
    Blunt = 9,
    TowerSword = 10
};

// The weapons get the ids 1, 2, 3 ... and are got in that order. The first character holds `held`.
Prepare Armoury(std::vector<int> kinds, std::int64_t held = 0, std::int64_t locked = 0) {
    // The arguments are captured by value, since the returned function runs after this one has
    // ended.
    return [=](sample::Player& player, sample::Possessions owned) {
        player.weapons.clear();
        for (const int kind : kinds) {
            owned.Receive({.type = CommonConstant::RESOURCE_TYPE::WEAPON, .id = kind, .number = 1});
            api::UserWeapon& weapon = player.weapons.back();
            // Taken after the weapon was added, so the first one gets 1. That leaves 0 free to
            // mean that no weapon is held or locked.
            weapon.user_weapon_id = std::ssize(player.weapons);
            // Spreads the times of receipt: weapon 1 is moved back by 99 and weapon 2 by 98, so a
            // higher id is always the later one, up to 100 weapons.
            weapon.get_time -= 100 - weapon.user_weapon_id;
            weapon.lock_flag = weapon.user_weapon_id == locked;
            if (weapon.user_weapon_id == held) weapon.user_character_id = player.characters.front().user_character_id;
        }
    };
}

IdList WeaponCells() {
    return CellIds("WeaponSimple_");
}

// Without a part this names the cell itself. With one it gives a path, so 3 and "KeyIcon" make
// "WeaponSimple_3/KeyIcon".
std::string WeaponCell(std::int64_t id, std::string_view part = {}) {
    return fmt::format("WeaponSimple_{}{}{}", id, part.empty() ? "" : "/", part);
}

IdList OwnedOnServer(const Journey& journey) {
    IdList ids;
    for (const auto& weapon : journey.OnServer().weapons) ids.push_back(weapon.user_weapon_id);
    return ids;
}

// Needs an open dialog, as it taps without looking first.
void CloseDialog() {
    Tap("Base/CloseButton");
    RunUntil({"no dialog is open", [] { return LayerController::DialogCount() == 0; }});
}

TEST(WeaponJourney, SortsAndFiltersAndRemembersBoth) {
    Journey journey(
        OnTab(StrengthType::Weapon, Armoury({Sword, Axe, Exclusive, Sword, Blunt, Spear, TowerSword}, 2, 3)));
    EXPECT_TRUE(Reads("武器一覧"));
    EXPECT_EQ(TextOf("PossessionNumber"), "7");
    EXPECT_EQ(WeaponCells(), (IdList{3, 7, 6, 2, 1, 4, 5}));
    CalmPicture("weapon_list");

    Tap("OrderButton");
    // Not simply the first list read backwards: the two equal swords, 1 and 4, keep the older one
    // in front both ways.
    EXPECT_EQ(WeaponCells(), (IdList{5, 1, 4, 2, 6, 7, 3}));
    // Two taps lead to the time of receipt. The direction stays as the order button left it, so
    // the ids now run upwards.
    Tap("SortButton");
    Tap("SortButton");
    EXPECT_EQ(TextOf("SortButton/Text") + TextOf("OrderButton/Text"), "入手日▲");
    EXPECT_EQ(WeaponCells(), (IdList{1, 2, 3, 4, 5, 6, 7}));

    SetFilter({"WeaponType1", "Reality2", "Reality4"});
    // The swords 1 and 4 and the tower sword 7 are left. The other kinds fail the weapon type.
    EXPECT_EQ(WeaponCells(), (IdList{1, 4, 7}));
    Tap("SqueezeButton");
    RunUntil(PlayerMayAct());
    CalmPicture("weapon_filter");
    // The reset is not confirmed before the dialog is closed, so the filter must survive it, and
    // the restart below as well.
    Tap("ResetButton");
    CloseDialog();

    journey.Restart();
    WalkHome();
    JumpTo("StrengthScene");
    Tap("WeaponTab");
    EXPECT_EQ(WeaponCells(), (IdList{1, 4, 7}));

    // Here a row may be left without any value.
    SetFilter({"WeaponType1"});
    // The filter buttons are switches. Tapping the weapon type that was on turns it off, and with
    // no type left nothing matches.
    EXPECT_TRUE(Reads("対象の武器は存在しません。"));
    CalmPicture("weapon_list_empty");
    // Only the first skill counts.
    SetFilter({"ResetButton", "SkillType4"});
    // Weapon 3 has this skill too, as the character's list shows in a later test, but not as its
    // first, so the tower sword stands alone.
    EXPECT_EQ(WeaponCells(), (IdList{7}));
    EXPECT_TRUE(AppLocalSettings::GetWeaponSqueezeCondition()->isSkillType4) << "as the character's list reads it";
}

TEST(WeaponJourney, NewMarksShowOnceAndAreClearedInBothRecords) {
    Journey journey(OnTab(StrengthType::Weapon, Armoury({Sword, Axe}, 1)));
    EXPECT_TRUE(Shown(WeaponCell(1, "NewIcon")));
    // Leaving the tab is what clears the marks. The first look at the list still showed them.
    Tap("CharacterTab");
    const auto holder = UserContainer::GetCharacterList().front();
    // The holder's record carries its own copy of the weapon, which has to be cleared along with
    // the list's.
    EXPECT_EQ(holder->UserData()->weapon.new_flag, 0);
    Tap("WeaponTab");
    EXPECT_FALSE(Shown(WeaponCell(1, "NewIcon")));
    // One request covers both weapons, and coming back to the tab sends no other.
    EXPECT_EQ(CountCalls(journey.Server(), "weapon/remove_new_flag"), 1);
    for (const auto& weapon : journey.OnServer().weapons) EXPECT_EQ(weapon.new_flag, 0);
}

TEST(WeaponJourney, TheLockIsSentWhenAWeaponIsLeftWithItsKeyTurned) {
    Journey journey(OnTab(StrengthType::Weapon, Armoury({Exclusive, Sword, Blunt}, 1)));
    const auto locks = [&] { return CountCalls(journey.Server(), "weapon/lock"); };
    Tap(WeaponCell(1));
    Tap("LockKey");
    CalmPicture("weapon_detail");
    // Turning the key changes the screen alone. The request waits until the weapon is left.
    EXPECT_EQ(locks(), 0);

    Tap("NextArrow");
    RunUntil({"the next weapon shows", [] { return TextOf("Facts/WeaponName") == "真鍮の剣"; }});
    // The first weapon is held by a character, so that character's copy must show the lock too.
    EXPECT_EQ(UserContainer::GetCharacterList().front()->GetWeapons(0)->LockFlag(), 1);
    // Turned twice, the key is back where it was, so leaving this weapon sends nothing and the
    // count stays at 1.
    Tap("LockKey");
    Tap("LockKey");
    Tap("NextArrow");
    EXPECT_TRUE(Reads("スキルなし"));
    EXPECT_EQ(locks(), 1);

    Tap("LockKey");
    // Closing the dialog counts as leaving the weapon, just as the arrow does.
    CloseDialog();
    RunUntil(PlayerMayAct());
    std::vector<int> flags;
    for (const auto& weapon : journey.OnServer().weapons) flags.push_back(weapon.lock_flag);
    EXPECT_EQ(flags, (std::vector{1, 0, 1}));
    EXPECT_EQ(World::Current().FindActive(WeaponCell(3, "KeyIcon"))->Get<Image>()->GetSprite(),
              Sprite::Named("cmnicn_lock_on"));
}

TEST(WeaponJourney, ALockedEquippedOrHiddenWeaponIsNeverSold) {
    Journey journey(OnTab(StrengthType::Weapon, Armoury({Sword, Sword, Sword, Sword, Axe, TowerSword, Sword}, 1, 2)));
    const int coins = journey.OnServer().coin;
    Tap("SellButton");
    for (const int id : {1, 2, 3, 4, 5, 6}) Tap(WeaponCell(id));
    // Six taps give four picks: weapon 1 is held, weapon 2 is locked, and both refuse.
    EXPECT_EQ(TextOf("SelectSumText"), "4");
    CalmPicture("weapon_sell_mode");

    Hold(WeaponCell(3));
    Tap("LockKey");
    CloseDialog();
    // Locking weapon 3 takes it out of the picks, and the numbers behind it close up: weapon 4
    // moves from 2 to 1.
    EXPECT_EQ(TextOf(WeaponCell(4, "SelectNumberText")), "1");
    SetFilter({"WeaponType1"});
    // The filter hides the axe, weapon 5, and a hidden weapon loses its pick. Weapons 4 and 6
    // remain.
    EXPECT_EQ(TextOf("SelectSumText"), "2");
    EXPECT_EQ(TextOf("TotalPriceText"), "1000");

    Tap("SellPanel/OkButton");
    RunUntil(Reads("高レアリティの武器を選択しています"));
    RunUntil(PlayerMayAct());
    CalmPicture("weapon_sell_warning");
    Tap("WeaponSellWarningPanel/OkButton");
    RunUntil(Reads("売却価格は1000です。"));
    RunUntil(PlayerMayAct());
    CalmPicture("weapon_sell_check");
    const Vec2 sell = MiddleOf(*World::Current().FindActive("WeaponSellCheckPanel/OkButton"));
    // Both taps go to a point measured beforehand, so the second can't look for a button that is
    // gone. One sale must come of them.
    for (int tap = 0; tap < 2; ++tap) Tap(sell);
    RunUntil(Gone("WeaponSellCheckPanel"));
    Step();

    EXPECT_EQ(CountCalls(journey.Server(), "weapon/sale"), 1);
    EXPECT_EQ(OwnedOnServer(journey), (IdList{1, 2, 3, 5, 7}));
    // The axe is still owned but filtered out, so the list has four cells while the count below
    // says 5.
    EXPECT_EQ(WeaponCells(), (IdList{1, 2, 3, 7}));
    EXPECT_EQ(GlobalMemoryData::Player().header.coin, coins + 1000);
    EXPECT_EQ(TextOf("PossessionNumber"), "5");
    EXPECT_EQ(TextOf("SelectSumText"), "0");
}

TEST(WeaponJourney, TenPicksAreTheMostAndARefusedSaleKeepsThem) {
    Journey journey(OnTab(StrengthType::Weapon, Armoury(std::vector<int>(60, Sword))));
    Tap("SellButton");
    // The eleventh tap must change nothing, as ten are already picked.
    for (int id = 1; id <= 11; ++id) Tap(*World::Current().FindActive(WeaponCell(id)));
    EXPECT_EQ(TextOf("SelectSumText"), "10");
    Tap(WeaponCell(2));
    // With weapon 2 given back, weapon 3 moves up from third to second.
    EXPECT_EQ(TextOf(WeaponCell(3, "SelectNumberText")), "2");

    // The picks outlive their cells.
    const Node& view = *World::Current().FindActive("WeaponScrollView");
    for (int flick = 0; flick < 6; ++flick) Drag(view, {0, 300});
    StepSeconds(1);
    // Sixty weapons are shown with at most 16 cells, so a pick can't be stored in the cell that
    // displayed it.
    EXPECT_LE(WeaponCells().size(), 16u);
    EXPECT_EQ(TextOf("SelectSumText"), "9");
    CalmPicture("weapon_list_end");
    Tap(WeaponCell(60));
    EXPECT_EQ(TextOf(WeaponCell(60, "SelectNumberText")), "10");

    // The lock is set on the server alone. The client still believes weapon 60 can be sold and
    // sends the request, which is then refused.
    journey.ChangeOnServer([](sample::Player& player, sample::Possessions) { player.weapons.back().lock_flag = 1; });
    Tap("SellPanel/OkButton");
    TapLabel("売却する");
    RunUntil(Reads("売却できません"));
    Tap("CommonDialogOk/OkButton");
    TapLabel("売却しない");
    RunUntil(Gone("WeaponSellCheckPanel"));
    EXPECT_EQ(OwnedOnServer(journey).size(), 60u);
    // The refusal and the way back through the dialog must leave the ten picks as they were, so
    // the player can change them.
    EXPECT_EQ(TextOf("SelectSumText"), "10");
    Tap("CancelButton");
    EXPECT_EQ(TextOf("TotalPriceText"), "0");
}

TEST(WeaponJourney, ACharactersListOffersItsKindAndNoWeapon) {
    Journey journey(OnTab(StrengthType::Character, Armoury({Sword, Axe, Sword, Exclusive, Blunt}, 1)));
    Node& host = World::Current().FindActive("Canvas")->AddChild("Host");
    host.SetSize({660, 520});
    auto& list = CharacterWeaponList::Create(host);
    IdList picked;
    // The choice of no weapon arrives as a null pointer and is noted as 0, an id no weapon here
    // has.
    list.Initialize(UserContainer::GetCharacterList().front(),
                    {&list, [&](Shared<WeaponData> weapon) { picked.push_back(weapon ? weapon->UserWeaponId() : 0); }},
                    {});
    // The axe is missing, as this character can't use it. Weapon 1 is listed although it is
    // already equipped.
    EXPECT_EQ(WeaponCells(), (IdList{4, 3, 1, 5}));
    EXPECT_TRUE(Shown(WeaponCell(1, "EquippedImageNow")));

    Tap("WeaponSimpleSelect");
    Tap(WeaponCell(3));
    EXPECT_EQ(picked, (IdList{0, 3}));
    EXPECT_TRUE(Shown(WeaponCell(3, "WeaponSelect")));
    // The mark has to move: the cell for no weapon was picked first and must lose it.
    EXPECT_FALSE(Shown("WeaponSimpleSelect/WeaponSelect"));

    // Here any skill counts.
    WeaponSqueezeConditionData filter{.isSkillTypeAll = false, .isSkillType4 = true};
    AppLocalSettings::SaveWeaponSqueezeCondition(filter);
    list.ResortWeapons();
    // Weapon 4 is the exclusive one. The same filter leaves that kind out of the main list, where
    // a skill in a later place isn't looked at.
    EXPECT_EQ(WeaponCells(), (IdList{4}));
}

TEST(WeaponJourney, AnIconFadesInOnlyItsFirstPictureAndOneAfterAClearing) {
    Journey journey(OnTab(StrengthType::Weapon));
    auto& frame = WeaponIconFrame::Create(World::Current().Scene());
    const Handle<Image> picture = frame.GetNode().Find<Image>("WeaponIcon");
    const auto stepsUntilOpaque = [&](int weaponId) {
        // The opacity is checked before each step, so 0 means opaque at once. The cap of 10 ends
        // the count for a picture that never gets there.
        frame.InitializeOther({.weapon_id = weaponId});
        int steps = 0;
        for (; picture->GetColor().a < 1 && steps < 10; ++steps) Step();
        EXPECT_TRUE(picture->GetSprite());
        return steps;
    };
    EXPECT_EQ(stepsUntilOpaque(Sword), 4);
    EXPECT_EQ(stepsUntilOpaque(Axe), 0);
    frame.ClearWeaponIcon();
    // The same weapon as before fades in again, so it is the clearing that counts and not a change
    // of picture.
    EXPECT_EQ(stepsUntilOpaque(Axe), 4);
}

} // namespace

} // namespace orvane::test
