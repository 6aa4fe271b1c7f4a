/*
 * Fills one guardian card and runs its party badge. Show and ShowRemoveEntry switch between the
 * two backgrounds and refill the badge list, then ShowBadge decides whether the card needs
 * updates. While it does, OnUpdate advances the time from which ShowBadge picks the sprite.
 */
#include "game/screens/equipment/guardian/GuardianSimple.h"

#include "engine/base/Clock.h"
#include "game/data/equipment/GuardianData.h"
#include "game/media/assets/Archives.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/PartyBadge.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

const auto guardianSimpleCheck = PartsCheck::Of<GuardianSimple::Parts>(Archives::strength, "GuardianSimple");

} // namespace

void GuardianSimple::Show(const GuardianData& guardian, ListUse use) {
    const bool isPicker = use == ListUse::PartyPicker;
    GetNode().SetName(fmt::format("GuardianSimple_{}", isPicker ? guardian.UserGuardianId() : guardian.GuardianId()));
    parts.background.SetActive(true);
    parts.removeBackground.SetActive(false);

    ArchivePicture::Show(*parts.picture, guardian.ResourcePath(), SpriteConstant::GuardianIcon::Ring);
    // WIND is drawn with the wood sprites, so it bypasses the name lookups that serve the other
    // attributes.
    const bool isWood = guardian.Attribute() == CommonConstant::ATTRIBUTE::WIND;
    ShowSprite(parts.attribute,
               isWood ? "cmnicn_atbwood_base" : SpriteConstant::GetAttrBaseSpriteName(guardian.Attribute()));
    ShowSprite(parts.attributeSign,
               isWood ? "cmnicn_atbwood_pict" : SpriteConstant::GetAttrPictSpriteName(guardian.Attribute()));
    parts.name->SetText(guardian.MasterData()->name);
    parts.level->SetText(fmt::format("{}{}", isPicker ? "Lv" : "Lv.", guardian.GetLevel()));
    parts.newMark.SetActive(!isPicker && guardian.GetGuardianData()->new_flag == 1);

    // The old badges go first, so that a refilled card does not keep them. An empty name adds
    // nothing, which leaves zero, one or two sprites, the quest party's before the PvP party's.
    badges.clear();
    for (const std::string& name :
         {PartyBadge::SpriteName("PT", guardian.QuestPartyNo()), PartyBadge::SpriteName("PvP", guardian.PvpPartyNo())})
        if (!name.empty()) badges.push_back(Sprite::Named(name));
    ShowBadge();
}

void GuardianSimple::ShowRemoveEntry(std::int64_t userGuardianId) {
    GetNode().SetName(fmt::format("GuardianSimple_Select_{}", userGuardianId));
    parts.background.SetActive(false);
    parts.removeBackground.SetActive(true);
    badges.clear();
    ShowBadge();
}

void GuardianSimple::OnUpdate() {
    badgeSeconds += Clock::DeltaTime();
    ShowBadge();
}

// Updates run only while there are badges to alternate. The whole seconds modulo the count give
// the index: at 3.4 seconds with two badges, 3 % 2 = 1 shows the second. The empty check also
// prevents a modulo by zero.
void GuardianSimple::ShowBadge() {
    SetUpdating(badges.size() > 1);
    parts.badge.SetActive(!badges.empty());
    if (!badges.empty()) parts.badge->SetSprite(badges[static_cast<std::size_t>(badgeSeconds) % badges.size()]);
}

} // namespace orvane
