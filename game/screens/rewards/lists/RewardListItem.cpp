/*
 * Fills a reward row with its text and either a framed icon or a plain sprite. ShowReward first
 * hides what the row showed before, then asks ShowFrame, and turns to a sprite only when that
 * answers false. UseFrame notes the active frame in shownFrame, which is how the next call finds
 * the one to hide.
 */
#include "game/screens/rewards/lists/RewardListItem.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/master/MasterContainer.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/icon/WeaponIconFrame.h"

namespace orvane {

namespace {

using CommonConstant::RESOURCE_TYPE;

constexpr float frameScale = 0.78125f;

} // namespace

void RewardListItem::ShowReward(int resourceType, int id, std::string_view name, int number) {
    parts.name->SetText(fmt::format("{} x {}", name, number));
    parts.icon.SetActive(false);
    if (shownFrame) shownFrame->SetActive(false);
    if (ShowFrame(resourceType, id)) return;
    // The icon was hidden above, so a type without a sprite leaves just the text.
    if (SpritePtr icon = Sprite::Named(SpriteConstant::GetResourceTypeIconName(resourceType, id))) SetIcon(icon);
}

// True for a type that has a frame, even when the master data lacks the record and the row stays without an icon.
bool RewardListItem::ShowFrame(int resourceType, int id) {
    switch (resourceType) {
    case RESOURCE_TYPE::CHARACTER:
        if (const auto master = MasterContainer::GetCharacterMaster(id))
            UseFrame(unitFrame).Initialize(CharacterData(master));
        return true;
    case RESOURCE_TYPE::GUARDIAN:
        // The frame is filled from a user's guardian, so a record with this id at level 1 stands
        // in for one.
        if (MasterContainer::GetGuardianMaster(id))
            UseFrame(unitFrame).InitializeGuardian(GuardianData(api::UserGuardian{.guardian_id = id, .level = 1}));
        return true;
    case RESOURCE_TYPE::WEAPON:
        if (MasterContainer::GetWeaponMaster(id)) UseFrame(weaponFrame).Initialize(WeaponData(id));
        return true;
    default: return false;
    }
}

template <class Frame> Frame& RewardListItem::UseFrame(Handle<Frame>& frame) {
    // Characters and guardians share one frame and weapons have the other, so a row holds two at
    // most, however often its reward changes.
    if (!frame) {
        frame = Frame::Create(parts.iconBackground.GetNode());
        frame->GetNode().SetName("IconFrame");
        frame->GetNode().SetScale(frameScale);
    }
    shownFrame = frame->GetNode();
    shownFrame->SetActive(true);
    return *frame;
}

} // namespace orvane
