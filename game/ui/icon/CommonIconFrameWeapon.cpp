/*
 * Fills a weapon's square icon from its master record. SetDefault swaps the empty panel for the
 * filled one and then sets the pieces, with the rarity deciding background, frame and stars;
 * SetEmpty swaps back and keeps the old sprites. The new mark is touched by neither, so a list
 * that reuses the icon sets it itself.
 */
#include "game/ui/icon/CommonIconFrameWeapon.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/records/MasterTables.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/RarityImageController.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using PathConstant::Common::UI::IconFrame;

const auto commonIconFrameWeaponElement = ElementType::Behaviour<CommonIconFrameWeapon>("CommonIconFrameWeapon");
const auto commonIconFrameWeaponCheck =
    PartsCheck::Of<CommonIconFrameWeapon::Parts>(IconFrame::Path, IconFrame::AssetWeapon);

} // namespace

CommonIconFrameWeapon& CommonIconFrameWeapon::Create(Node& parent) {
    return Instantiate(IconFrame::AssetWeapon, parent).GetOrAdd<CommonIconFrameWeapon>();
}

void CommonIconFrameWeapon::SetDefault(const api::CacheMasterWeapon& master, SpritePtr icon) {
    parts.filled.SetActive(true);
    parts.empty.SetActive(false);
    SetBackground(master.rarity);
    SetFrame(master.rarity);
    SetWeaponIcon(std::move(icon));
    SetWeaponCategory(master.weapon_category);
    SetRarity(master.rarity);
}

void CommonIconFrameWeapon::SetEmpty() {
    parts.filled.SetActive(false);
    parts.empty.SetActive(true);
}

void CommonIconFrameWeapon::SetBackground(int rarity) {
    ShowSprite(parts.background, SpriteConstant::GetRarityIconBgSpriteName(rarity));
}

// Takes the frame sprites that the character icon uses, by rarity, so a change to that lookup
// alters both icons.
void CommonIconFrameWeapon::SetFrame(int rarity) {
    ShowSprite(parts.frame, SpriteConstant::GetCharacterIconFrameSpriteName(rarity));
}

void CommonIconFrameWeapon::SetWeaponIcon(SpritePtr icon) {
    ShowSprite(parts.icon, std::move(icon));
}

// Unlike the character icon, this one does not switch the mark off for a code below 1.
void CommonIconFrameWeapon::SetWeaponCategory(int weaponCategory) {
    ShowSprite(parts.weaponCategory, SpriteConstant::GetWeaponSpriteName(weaponCategory));
}

void CommonIconFrameWeapon::SetRarity(int rarity) {
    RarityImageController::ShowStars(GetNode(), "Rarity", rarity);
}

} // namespace orvane
