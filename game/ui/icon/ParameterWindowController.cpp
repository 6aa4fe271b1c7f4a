/*
 * Fills the two windows for a newly obtained unit, one for a character and one for a guardian.
 * Each Initialize looks up the master record, passes its values to the setters and returns the
 * name, which neither window has a part for. StartAnimation is a call of its own, so the caller
 * decides when the window moves.
 */
#include "game/ui/icon/ParameterWindowController.h"

#include "engine/scene/ElementType.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

const auto parameterWindowElement = ElementType::Behaviour<ParameterWindowController>("ParameterWindowController");
const auto parameterWindowCheck =
    PartsCheck::Of<ParameterWindowController::Parts>(PathConstant::Common::UI::IconFrame::Path, "ParameterWindow");

const auto guardianParamWindowElement =
    ElementType::Behaviour<GuardianParamWindowController>("GuardianParamWindowController");
const auto guardianParamWindowCheck = PartsCheck::Of<GuardianParamWindowController::Parts>(
    PathConstant::Common::UI::IconFrame::Path, "GuardianParamWindow");

} // namespace

std::string ParameterWindowController::Initialize(int characterId) {
    // The id must belong to a character in the master data, as the record is read at once.
    const auto master = MasterContainer::GetCharacterMaster(characterId);
    SetRarity(master->rarity);
    SetAttributeIconImage(master->attribute);
    SetWeaponPictoIcon(master->weapon_category);
    SetHPValue(master->hp);
    SetATKValue(master->attack);
    SetSPDValue(master->speed);
    return master->name;
}

void ParameterWindowController::StartAnimation() {
    PlayNamed(GetNode(), "", nullptr, TweenScope::Node);
}

// Writes its own title, unlike the other setters here. The stars are the parts "Star1" and up: for
// rarity 4, "Star1" to "Star4" are shown.
void ParameterWindowController::SetRarity(int rarity) {
    parts.rarityTitle->SetText("レアリティ");
    RarityImageController::ShowStars(GetNode(), "Star", rarity);
}

void ParameterWindowController::SetAttributeIconImage(int attribute) {
    ShowSprite(parts.attribute, SpriteConstant::GetAttrBaseSpriteName(attribute));
}

void ParameterWindowController::SetWeaponPictoIcon(int weaponCategory) {
    ShowSprite(parts.weaponCategory, SpriteConstant::GetWeaponSpriteName(weaponCategory));
}

std::string GuardianParamWindowController::Initialize(int guardianId) {
    // Here too the id needs a master record.
    const auto master = MasterContainer::GetGuardianMaster(guardianId);
    SetAttributeIconImage(master->attribute);
    SetLVValue(master->level_max);
    return master->name;
}

void GuardianParamWindowController::StartAnimation() {
    PlayNamed(GetNode(), "", nullptr, TweenScope::Node);
}

// Both images follow from the one attribute code, so a change of attribute should go through here
// and not to a single part.
void GuardianParamWindowController::SetAttributeIconImage(int attribute) {
    ShowSprite(parts.attribute, SpriteConstant::GetAttrBaseSpriteName(attribute));
    ShowSprite(parts.pictogram, SpriteConstant::GetAttrPictSpriteName(attribute));
}

} // namespace orvane
