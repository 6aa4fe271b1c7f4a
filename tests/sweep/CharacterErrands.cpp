/*
 * Walks through what can be done to a character: levelling, limit break, skills, special attack,
 * weapon and helper. Growing turns each into an errand that starts on the character tab, opens the
 * details as its `setOut` and compares the server's stock of one material before and after. The
 * small functions hold the taps of the single walks.
 */
#include "game/data/character/StrengthType.h"
#include "tests/support/Growth.h"
#include "tests/sweep/Errand.h"

#include <gtest/gtest.h>

namespace orvane::test {

namespace {

constexpr int tika = 1011;

// Whatever happens, no more than `cost` of the material is spent.
Errand Growing(std::string name, std::string path, std::function<void()> walk, int materialId = 1001, int cost = 0) {
    // `setOut` and `check` are separate closures that capture by copy. A plain int would be copied
    // too, and the check would never see the count taken before the walk.
    const auto held = std::make_shared<int>();
    const auto count = [materialId](Journey& journey) {
        const auto materials = journey.OnServer().materials;
        // The material must be in the player's stock both before and after the walk, because the
        // result of the search is used without a test.
        return std::ranges::find(materials, materialId, &api::UserMaterial::material_id)->number;
    };
    return {.name = std::move(name),
            .start = OnTab(StrengthType::Character, PrepareForGrowth),
            .setOut =
                [=](Journey& journey) {
                    *held = count(journey);
                    OpenDetail({tika, 1021});
                },
            .walk = [walk](Journey&) { walk(); },
            .asks = {std::move(path)},
            .wayHome = {.buttons = {"CharacterLimitBreakPanel"}},
            .check = [=](Journey& journey) { EXPECT_GE(count(journey), *held - cost); }};
}

void EquipSword() {
    PickWeapon(8);
    Tap("EquipmentChangeButton");
    Tap("CharacterWeaponListPanel/Close");
}

void RegisterHelper() {
    Tap("HelperButton");
    RunUntil(Shown("HelperOn"));
}

// For a cost of 3 and a stock of 10, both 10 and 7 pass, while 4, a second payment, fails. The
// last two errands leave the cost at 0, so there material 1001 must not shrink at all.
const Errands characterErrands{
    Growing(
        "LevelACharacterUp", "character/add_exp", [] { FeedSmallPhials(3); }, 1001, 3),
    Growing("BreakACharactersLimit", "character/limit_break", BreakLimitOnce, 2001, 10),
    Growing("TeachASkill", "character/edit_skill", TeachSpeedInSecondSlot, 8003, 1),
    Growing(
        "EnhanceASkill", "character/enhance_skill", [] { EnhanceAt("SkillPanel1"); }, 5001, 1),
    Growing(
        "EnhanceASpecialAttack", "character/enhance_special_attack", [] { EnhanceAt("SpecialAttackPanel1"); }, 6001, 2),
    Growing("EquipAWeapon", "character/equip_weapon", EquipSword),
    Growing("RegisterAHelper", "quest/helper/regist", RegisterHelper)};

} // namespace

} // namespace orvane::test
