/*
 * Turns plain numbers into small marks: a count into stars, and an attribute, a weapon category or
 * a support action into sprites. The controllers keep no state of their own, so each call sets its
 * marks from its arguments alone.
 */
#include "game/ui/icon/CharacterMarks.h"

#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

const auto rarityImageElement = ElementType::Behaviour<RarityImageController>("RarityImageController");

const auto attributeAndWeaponIconElement =
    ElementType::Behaviour<AttributeAndWeaponIconController>("AttributeAndWeaponIconController");

const auto supportActionIconElement =
    ElementType::Behaviour<SupportActionIconController>("SupportActionIconController");

} // namespace

void RarityImageController::ShowStars(const Node& root, std::string_view prefix, int count) {
    // Stops at the first number without a node, so the stars must be numbered from 1 without a
    // gap. Of five stars, a count of 3 switches 4 and 5 off.
    for (int number = 1; const Handle<Node> star = root.Find(fmt::format("{}{}", prefix, number)); ++number)
        star->SetActive(number <= count);
}

void AttributeAndWeaponIconController::SetAttributeAndWeaponTypeIconImage(int attribute, int weaponCategory) {
    ShowSprite({GetNode(), "AttributeWeaponIcon"}, SpriteConstant::GetAttrBaseSpriteName(attribute));
    ShowSprite({GetNode(), "WeaponPictoIcon"}, SpriteConstant::GetWeaponSpriteName(weaponCategory));
}

void SupportActionIconController::SetSupportActionIcon(int type) {
    const Handle<Image> image = GetNode().Get<Image>();
    image->SetSprite(SpriteConstant::GetSupportActionSpriteName(type));
    // Switched both ways, so an image turned off for want of a sprite comes back with the next
    // type that has one.
    image->SetEnabled(image->GetSprite() != nullptr);
}

} // namespace orvane
