/*
 * Shows a character's attribute and weapon category as two sprites on parts found by name below
 * this node. The names come from SpriteConstant, and each call sets both parts, so the two change
 * together.
 */
#include "game/ui/icon/AttributeAndWeaponIconController.h"

#include "engine/scene/ElementType.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {
const auto attributeAndWeaponIconElement =
    ElementType::Behaviour<AttributeAndWeaponIconController>("AttributeAndWeaponIconController");
} // namespace

void AttributeAndWeaponIconController::SetAttributeAndWeaponTypeIconImage(int attribute, int weaponCategory) {
    ShowSprite({GetNode(), "AttributeWeaponIcon"}, SpriteConstant::GetAttrBaseSpriteName(attribute));
    ShowSprite({GetNode(), "WeaponPictoIcon"}, SpriteConstant::GetWeaponSpriteName(weaponCategory));
}

} // namespace orvane
