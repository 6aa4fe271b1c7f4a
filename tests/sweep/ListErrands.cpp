/*
 * Walks the strengthening screen and its lists of characters, guardians and weapons: loading them,
 * clearing the marks for new entries, locking, selling, feeding, breaking a limit and setting an
 * ability. Errands that change weapons or guardians start from Settled, which fixes the ids and
 * goods that their taps and checks count on. The checks compare what was spent with what was
 * gained on the server, so they hold whether a disturbed call took effect or not. Building the
 * list at the end registers the tests.
 */
#include "game/data/user/UserContainer.h"
#include "tests/support/Lists.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

using CommonConstant::RESOURCE_TYPE;

// Ids of the goods that the checks count: bells are spent on a guardian's experience, keys on its
// limit.
constexpr int bell = 3001;
constexpr int key = 4001;

// Nothing is marked new, and the weapons have the ids 1 to 4.
void Settled(sample::Player& player, sample::Possessions owned) {
    // The id is raised before it is assigned, so the first weapon gets 1, and a cell such as
    // "WeaponSimple_2" can be named in advance.
    for (int id = 0; api::UserWeapon & weapon : player.weapons) {
        weapon.user_weapon_id = ++id;
        weapon.new_flag = 0;
    }
    player.guardians.front().new_flag = 0;
    // BreakAGuardiansLimit counts from these 2 keys: with 1 left, upper_count must be 1, and with
    // both left it must be 0. Another number here needs the same change in that check.
    owned.Receive({.type = RESOURCE_TYPE::MATERIAL, .id = key, .number = 2});
}

// Serves as the set-out of the guardian errands, so that their walks begin with the detail already
// open.
void OpenGuardian(Journey&) {
    Tap("GuardianSimple_1");
}

const PatientPlayer::WayHome outOfDetail{.buttons = {"GuardianLimitBreakPanel", "CancelButton"}};

const Errands listErrands{
    // A player without weapons and goods makes the screen ask for them.
    {.name = "OpenTheStrengtheningScreen",
     .start = {.prepare = [](sample::Player& player,
                             sample::Possessions) { player.weapons.clear(), player.goods.clear(); }},
     .walk = [](Journey&) { Tap("CharacterStrengthButton"), ArriveAt("StrengthScene"); },
     .asks = {"weapon/get", "item/get"}},
    {.name = "OpenTheStrengtheningScreenWithNothingStored",
     .setOut = [](Journey&) { UserContainer::Clear(); },
     .walk = [](Journey&) { Tap("CharacterStrengthButton"), ArriveAt("StrengthScene"); },
     .asks = {"character/get", "guardian/get"},
     .disturbs = [](std::string_view path) { return path == "character/get" || path == "guardian/get"; }},
    {.name = "LookAtWhatIsNew",
     .start = OnTab(StrengthType::Character),
     .walk =
         [](Journey&) {
             // The id of the first character is read from the cells on screen, whereas the
             // guardian below is tapped by a fixed id. This errand starts without Settled, because
             // it needs the marks that Settled removes.
             Tap(fmt::format("CharacterSimple_{}", CellIds("CharacterSimple_").front()));
             Tap("CharacterDetailPanel/BackButton");
             Tap("GuardianTab");
             Tap("GuardianSimple_1");
             Tap("GuardianDetailPanel/BackButton");
             Tap("WeaponTab");
             // No weapon is opened: weapon/remove_new_flag is asked for after no more than showing
             // the tab, and these steps leave time for it.
             Step(5);
         },
     .asks = {"character/remove_new_flag", "guardian/remove_new_flag", "weapon/remove_new_flag"},
     .disturbs = IsCall},
    {.name = "LockWeapons",
     .start = OnTab(StrengthType::Weapon, Settled),
     .walk =
         [](Journey& journey) {
             // Locks weapon 2, moves on to the next one in the same detail and locks that too,
             // which makes the 2 locks expected below.
             for (const auto button : {"WeaponSimple_2", "LockKey", "NextArrow", "LockKey", "Base/CloseButton"})
                 Tap(button);
             // The server is read only after the dialogs have gone, so that a retry offered in one
             // of them is over.
             AwaitNoDialog();
             // A retry must not turn the key back.
             EXPECT_EQ(std::ranges::count(journey.OnServer().weapons, 1, &api::UserWeapon::lock_flag), 2);
         },
     .asks = {"weapon/lock"}},
    {.name = "SellAWeapon",
     .start = OnTab(StrengthType::Weapon, Settled),
     .walk =
         [](Journey&) {
             // The last button is named with its panel, to tell the confirmation from the
             // "OkButton" tapped just before it.
             for (const auto button : {"SellButton", "WeaponSimple_1", "OkButton", "WeaponSellCheckPanel/OkButton"})
                 Tap(button);
             AwaitNoDialog();
         },
     .asks = {"weapon/sale"},
     .endsTheClient = true,
     .wayHome = {.buttons = {"NoButton", "選択解除"}},
     .check =
         [](Journey& journey) {
             const sample::Player player = journey.OnServer();
             // Of the 4 weapons at the start at most one may be sold, even when the sale is asked
             // for again.
             EXPECT_GE(player.weapons.size(), 3u);
             // Each weapon sold brings 200: with 4 left the coins stay at 5000, with 3 left they
             // are 5200. std::ssize is signed, which keeps the subtraction out of unsigned
             // arithmetic.
             EXPECT_EQ(player.coin, 5000 + 200 * (4 - std::ssize(player.weapons)));
         }},
    {.name = "FeedAGuardian",
     .start = OnTab(StrengthType::Guardian, Settled),
     .setOut = OpenGuardian,
     .walk =
         [](Journey&) {
             for (const auto button : {"ExpValueUpButton", "PlusButton1", "GuardianLevelUpPanel/OkButton"}) Tap(button);
             RunUntil(PlayerMayAct());
         },
     .asks = {"guardian/add_exp"},
     .endsTheClient = true,
     .check =
         [](Journey& journey) {
             // The count starts from 5 bells, so at least 3 left means that at most 2 were spent.
             EXPECT_GE(Held(journey, bell), 3);
             // Each bell spent must have given 100 experience: 5 left go with 0, 3 left with 200.
             // Bells lost without experience, or the reverse, fail here.
             EXPECT_EQ(journey.OnServer().guardians.front().exp, 100 * (5 - Held(journey, bell)));
         }},
    {.name = "BreakAGuardiansLimit",
     .start = OnTab(StrengthType::Guardian, Settled),
     .setOut = OpenGuardian,
     .walk = [](Journey&) { Tap("LimitBreakButton"), Tap("OkButton"), Tap("GuardianLimitBreakPanel"); },
     .asks = {"guardian/limit_break"},
     .wayHome = outOfDetail,
     .check =
         [](Journey& journey) { EXPECT_EQ(journey.OnServer().guardians.front().upper_count, 2 - Held(journey, key)); }},
    {.name = "SetAGearAbility",
     .start = OnTab(StrengthType::Guardian, Settled),
     .setOut = OpenGuardian,
     .walk = [](Journey&) { Tap("PvpPanel"), Tap("GearAbility_11"), RunUntil(Shown("PvpPanel/AccelImg")); },
     .asks = {"guardian/equip_ability"}}};

} // namespace

} // namespace orvane::test
