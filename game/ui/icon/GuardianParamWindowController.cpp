/*
 * Fills the window of a newly obtained guardian from its master record and hands back the name,
 * for which the window has no part of its own.
 */
#include "game/ui/icon/GuardianParamWindowController.h"

#include "engine/scene/ElementType.h"
#include "game/data/master/MasterContainer.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

const auto guardianParamWindowElement =
    ElementType::Behaviour<GuardianParamWindowController>("GuardianParamWindowController");
const auto guardianParamWindowCheck = PartsCheck::Of<GuardianParamWindowController::Parts>(
    PathConstant::Common::UI::IconFrame::Path, "GuardianParamWindow");

} // namespace

std::string GuardianParamWindowController::Initialize(int guardianId) {
    // The record is read at once, so the id has to be one that the master data knows.
    const auto master = MasterContainer::GetGuardianMaster(guardianId);
    SetAttributeIconImage(master->attribute);
    SetLVValue(master->level_max);
    return master->name;
}

void GuardianParamWindowController::StartAnimation() {
    PlayNamed(GetNode(), "", nullptr, TweenScope::Node);
}

// One code picks both layers, the round and the sign on it, so the two cannot disagree.
void GuardianParamWindowController::SetAttributeIconImage(int attribute) {
    ShowSprite(parts.attribute, SpriteConstant::GetAttrBaseSpriteName(attribute));
    ShowSprite(parts.pictogram, SpriteConstant::GetAttrPictSpriteName(attribute));
}

} // namespace orvane
