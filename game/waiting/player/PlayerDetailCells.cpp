/*
 * Fills party cells from a member's data and the master records found by its ids. Each method
 * first switches the parts between empty and filled, returns if there is no master record, and
 * then sets pictures and texts. Stars and skills are made by copying a hidden pattern node. Copies
 * are added and not removed, so filling the same cell twice would double them.
 */
#include "game/waiting/player/PlayerDetailCells.h"

#include "game/data/master/MasterContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/friends/detail/PlayerDetailViewParty.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {
namespace {

using PathConstant::Common::Dialog::PlayerDetail;

// Each filled weapon cell gets this many skill pictures, for the indices 0 to 2.
constexpr std::size_t weaponSkillSlots = 3;
constexpr int mostStars = 5;

const auto playerDetailCellsChecks = {
    PartsCheck::Of<PlayerDetailViewPartyMemberContent>(PlayerDetail::Path, "PlayerDetailViewPartyMemberContent"),
    PartsCheck::Of<PlayerDetailViewPartyWeaponContent>(PlayerDetail::Path, "PlayerDetailViewPartyWeaponContent")};

// The pattern itself stays hidden.
Node& ShowCopy(const Node& pattern) {
    // The copy is switched on because it is taken from a pattern that is hidden.
    Node& copy = pattern.Copy();
    copy.SetActive(true);
    return copy;
}

void ShowStars(const Node& pattern, int rarity) {
    // A rarity of 4 gives four stars and one of 7 gives five. At 0 or below the loop does not run.
    for (int count = 0; count < std::min(rarity, mostStars); ++count) ShowCopy(pattern);
}

} // namespace

void PlayerDetailViewPartyMemberContent::ShowMember(bool isMain, bool isSupport,
                                                    const api::PlayerPartyCharacter* member) const {
    // A missing member and an id without a master record both give null, and so the same empty
    // cell.
    const auto master = member ? MasterContainer::GetCharacterMaster(member->character_id) : nullptr;
    mainMark.SetActive(isMain);
    // The main mark takes precedence: a member who is both main and support shows only that one.
    supportMark.SetActive(!isMain && isSupport);
    empty.SetActive(!master);
    attribute.SetActive(bool(master));
    for (const Part<Text>* text : {&levelLabel, &level, &attack}) text->SetActive(bool(master));
    // From here on `member` is not null either, since a master record is looked up only for a
    // given member.
    if (!master) return;

    ArchivePicture::Show(*icon, master->resource_path, SpriteConstant::CharIcon::Square);
    ShowSprite(frame, SpriteConstant::GetCharacterIconFrameSpriteName(master->rarity));
    ShowSprite(attribute, SpriteConstant::GetAttrBaseSpriteName(master->attribute));
    ShowSprite(weapon, SpriteConstant::GetWeaponSpriteName(master->weapon_category));
    levelLabel->SetText("Lv.");
    level->SetText(std::to_string(member->character_level));
    attack->SetText(std::to_string(member->attack));
    ShowStars(*star, master->rarity);
}

void PlayerDetailViewPartyMemberContent::ShowGuardian(int guardianId) const {
    // Starts from the empty cell, which clears the other marks and hides the level and attack
    // texts. The lines below switch on only what a guardian has.
    ShowMember(false, false, nullptr);
    guardianMark.SetActive(true);
    const auto master = MasterContainer::GetGuardianMaster(guardianId);
    // An unknown guardian leaves the cell empty, but with its guardian mark.
    if (!master) return;

    empty.SetActive(false);
    attribute.SetActive(true);
    ArchivePicture::Show(*icon, master->resource_path, SpriteConstant::GuardianIcon::Square);
    ShowSprite(attribute, SpriteConstant::GetAttrBaseSpriteName(master->attribute));
    // A guardian has no weapon category here, so the weapon's place shows a picture of the
    // attribute.
    ShowSprite(weapon, SpriteConstant::GetAttrPictSpriteName(master->attribute));
}

void PlayerDetailViewPartyWeaponContent::Show(const api::PlayerPartyCharacter* member) const {
    // As with members, no member and an unknown weapon both end in the empty cell, and past the
    // return below `member` is not null.
    const auto master = member ? MasterContainer::GetWeaponMaster(member->weapon_id) : nullptr;
    empty.SetActive(!master);
    weaponType.SetActive(bool(master));
    attack.SetActive(bool(master));
    if (!master) return;

    ArchivePicture::Show(*icon, master->resource_path, SpriteConstant::WeaponIcon::Small);
    // Weapons share the frames of the character icons, chosen by rarity.
    ShowSprite(frame, SpriteConstant::GetCharacterIconFrameSpriteName(master->rarity));
    ShowSprite(category, SpriteConstant::GetWeaponSpriteName(master->weapon_category));
    attack->SetText(std::to_string(member->weapon_attack));
    ShowStars(*star, master->rarity);
    // Copies are made for all slots, and WeaponSkillSprite picks the picture for each index. The
    // pattern is a plain node, so GetOrAdd gives the copy an Image if it has none.
    for (std::size_t index = 0; index < weaponSkillSlots; ++index)
        ShowCopy(*skill).GetOrAdd<Image>().SetSprite(PlayerDetailViewParty::WeaponSkillSprite(*member, index));
}

} // namespace orvane
