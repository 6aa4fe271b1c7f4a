/*
 * Fills one square icon from a master record, with the enemy picture, or as an empty slot. Both
 * SetDefault overloads and SetEnemy go through Fill, which turns the filled panel on and sets what
 * they share; they then choose what differs: the small mark, the stars and the frame. SetEmpty
 * only swaps the panels and leaves the sprites behind. The new, level-up, level and badge marks
 * lie outside this path, so whoever refills an icon sets those again.
 */
#include "game/ui/icon/CommonIconFrameCharacter.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/records/MasterTables.h"
#include "game/ui/CommonBadgeBase.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

using PathConstant::Common::UI::IconFrame;

const auto commonIconFrameCharacterElement =
    ElementType::Behaviour<CommonIconFrameCharacter>("CommonIconFrameCharacter");
// Pairs the part names in Parts with the template that Create instantiates; a part renamed in one
// has to be renamed in the other.
const auto commonIconFrameCharacterCheck =
    PartsCheck::Of<CommonIconFrameCharacter::Parts>(IconFrame::Path, IconFrame::AssetCharacter);

// Codes count from 1. For 0, as SetEnemy passes, the mark is switched off, yet a sprite is still
// looked up and set for that code.
void ShowMark(const Part<Image>& mark, int code, std::string_view sprite) {
    mark.SetActive(code >= 1);
    ShowSprite(mark, sprite);
}

void HideWith(const Part<Image>& image, SpritePtr sprite) {
    image.SetActive(false);
    if (sprite) image->SetSprite(std::move(sprite));
}

} // namespace

// GetOrAdd takes the component that the instance already carries or attaches one, so the template
// may come with or without it.
CommonIconFrameCharacter& CommonIconFrameCharacter::Create(Node& parent) {
    return Instantiate(IconFrame::AssetCharacter, parent).GetOrAdd<CommonIconFrameCharacter>();
}

void CommonIconFrameCharacter::SetDefault(const api::CacheMasterCharacter& master, SpritePtr icon, Role role) {
    Fill(master.attribute, std::move(icon), role);
    SetWeaponCategory(master.weapon_category);
    SetRarity(master.rarity);
    SetCharacterFrame(master.rarity);
}

void CommonIconFrameCharacter::SetDefault(const api::CacheMasterGuardian& master, SpritePtr icon, Role role) {
    Fill(master.attribute, std::move(icon), role);
    // Writes to the same image as SetWeaponCategory, so the later call of the two wins; an icon
    // reused from a character loses its weapon mark here.
    SetAttributePict(master.attribute);
    // Puts out the stars that a character may have left on a reused icon.
    SetRarity(0);
    SetGuardianFrame(master.attribute);
}

// Attribute 0 hides both marks, while the background is still chosen, by code 0.
void CommonIconFrameCharacter::SetEnemy() {
    Fill(0, Sprite::Named(SpriteConstant::GetEnemyIconSpriteName()), Role::None);
    SetAttributePict(0);
    SetRarity(0);
    SetEnemyFrame();
}

void CommonIconFrameCharacter::SetEmpty() {
    parts.filled.SetActive(false);
    parts.empty.SetActive(true);
}

void CommonIconFrameCharacter::SetAttribute(int attribute) {
    ShowMark(parts.attribute, attribute, SpriteConstant::GetAttrBaseSpriteName(attribute));
}

void CommonIconFrameCharacter::SetAttributePict(int attribute) {
    ShowMark(parts.weaponCategory, attribute, SpriteConstant::GetAttrPictSpriteName(attribute));
}

void CommonIconFrameCharacter::SetWeaponCategory(int weaponCategory) {
    ShowMark(parts.weaponCategory, weaponCategory, SpriteConstant::GetWeaponSpriteName(weaponCategory));
}

void CommonIconFrameCharacter::SetRarity(int rarity) {
    RarityImageController::ShowStars(GetNode(), "Rarity", rarity);
}

void CommonIconFrameCharacter::SetBackground(int attribute) {
    ShowSprite(parts.background, SpriteConstant::GetCharacterIconBgSpriteName(attribute));
}

void CommonIconFrameCharacter::SetCharacterIcon(SpritePtr icon) {
    ShowSprite(parts.icon, std::move(icon));
}

void CommonIconFrameCharacter::SetCharacterFrame(int rarity) {
    ShowSprite(parts.frame, SpriteConstant::GetCharacterIconFrameSpriteName(rarity));
}

void CommonIconFrameCharacter::SetGuardianFrame(int attribute) {
    ShowSprite(parts.frame, SpriteConstant::GetAttrIconFrameSpriteName(attribute));
}

void CommonIconFrameCharacter::SetEnemyFrame() {
    ShowSprite(parts.frame, SpriteConstant::GetEnemyIconFrameSpriteName());
}

void CommonIconFrameCharacter::SetLevel(int level) {
    parts.level.SetActive(true);
    parts.levelLabel->SetText("Lv.");
    parts.levelNumber->SetText(std::to_string(level));
}

// Sets all three parts on each call, so at most one is lit and Role::None puts out an earlier one.
void CommonIconFrameCharacter::SetPartyRole(Role role) {
    parts.roleMain.SetActive(role == Role::Main);
    parts.roleSupport.SetActive(role == Role::Support);
    parts.roleGuardian.SetActive(role == Role::Guardian);
}

void CommonIconFrameCharacter::SetBadge(int count) {
    // A template without the optional part gets no badge. A count of 0 or less gives an empty
    // text, 3 gives "3".
    if (parts.badge) CommonBadgeBase::Create(*parts.badge, count < 1 ? "" : std::to_string(count));
}

void CommonIconFrameCharacter::SetRareEffect(SpritePtr sprite) {
    HideWith(parts.rareEffect, std::move(sprite));
}

void CommonIconFrameCharacter::SetPartyNumber(SpritePtr sprite) {
    HideWith(parts.partyNumber, std::move(sprite));
}

void CommonIconFrameCharacter::SetItemIcon(SpritePtr sprite) {
    HideWith(parts.item, std::move(sprite));
}

void CommonIconFrameCharacter::OnCreate() {
    parts = BindParts<Parts>(GetNode());
}

void CommonIconFrameCharacter::Fill(int attribute, SpritePtr icon, Role role) {
    parts.filled.SetActive(true);
    parts.empty.SetActive(false);
    SetAttribute(attribute);
    SetBackground(attribute);
    SetCharacterIcon(std::move(icon));
    SetPartyRole(role);
}

} // namespace orvane
