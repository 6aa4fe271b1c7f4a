/*
 * Fills one weapon cell from a weapon's data and switches its marks on and off. `OnCreate` has to
 * run first, since it binds the parts and makes the icon that the other methods use. `Show` and
 * `ShowRemoveEntry` both begin by clearing the marks, so a mark put on before them is lost.
 */
#include "game/screens/equipment/weapon/WeaponSimple.h"

#include "game/data/equipment/WeaponData.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/WeaponIconFrame.h"

namespace orvane {

namespace {

const auto weaponSimpleCheck = PartsCheck::Of<WeaponSimple::Parts>(Archives::weaponDialogs, "WeaponSimple");

} // namespace

void WeaponSimple::Show(const WeaponData& weapon) {
    GetNode().SetName(fmt::format("WeaponSimple_{}", weapon.UserWeaponId()));
    ClearMarks();
    parts.background.SetActive(true);
    parts.removeBackground.SetActive(false);

    icon->Initialize(weapon);
    parts.name->SetText(weapon.Name());
    parts.attack->SetText(std::to_string(weapon.Attack()));
    // There are three skill frames whatever the weapon has. With one skill of type 2, the first
    // frame gets the sprite for type 2 and the others the sprite for type 0.
    for (int slot = 0; slot < std::ssize(parts.skills); ++slot) {
        const int type = slot < weapon.SkillCount() ? weapon.Skills()[slot].SkillType() : 0;
        parts.skills[slot]->SetSprite(SpriteConstant::GetWeaponSkillTypeSpriteName(type));
    }

    const bool locked = weapon.LockFlag() == 1;
    parts.key->SetSprite(locked ? "cmnicn_lock_on" : "cmnicn_lock_off");
    // A cover leaves a closed lock free.
    for (const auto* cover : {&parts.cover, &parts.pickMark})
        (*cover)->SetSprite(locked ? "weapon_cover" : "weapon_cover2");
}

void WeaponSimple::ShowRemoveEntry() {
    GetNode().SetName("WeaponSimpleSelect");
    ClearMarks();
    parts.background.SetActive(false);
    parts.removeBackground.SetActive(true);
}

void WeaponSimple::MarkNew(bool isNew) {
    icon->ChangeNewIcon(isNew);
    for (const Part<Node>& mark : parts.newMarks) mark.SetActive(isNew);
}

void WeaponSimple::MarkForSale(const WeaponData& weapon, int pickNumber, bool hasRoom) {
    const bool picked = pickNumber > 0;
    const bool equipped = weapon.UserCharacterId() != 0;
    parts.priceFrame.SetActive(true);
    parts.price->SetText(std::to_string(weapon.SaleAmount()));
    parts.pickMark.SetActive(picked);
    parts.pickNumber->SetText(std::to_string(pickNumber));
    parts.heldByOther.SetActive(equipped);
    // A picked weapon is never covered. One that is not picked is covered when a character holds
    // it, when it is locked or when there is no room for another pick.
    parts.cover.SetActive(!picked && (equipped || weapon.LockFlag() == 1 || !hasRoom));
    // With pick number 2 and no room left, the button still works, so that the pick can be taken
    // back. The lock and the holder play no part here.
    button->SetInteractable(picked || hasRoom);
}

void WeaponSimple::MarkHolder(const WeaponData& weapon, std::int64_t userCharacterId) {
    // An id of 0 means that no character holds the weapon; the marks then stay as `Show` left
    // them.
    if (weapon.UserCharacterId() == 0) return;
    const bool isOwn = weapon.UserCharacterId() == userCharacterId;
    parts.heldByThis.SetActive(isOwn);
    parts.heldByOther.SetActive(!isOwn);
    parts.cover.SetActive(!isOwn);
}

void WeaponSimple::MarkReadOnly() {
    parts.key.SetActive(false);
    button->SetInteractable(false);
}

void WeaponSimple::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    button = GetNode().Get<Button>();
    // Made once for the cell; each `Show` fills the same icon again.
    icon = WeaponIconFrame::Create(*parts.iconHolder);
}

void WeaponSimple::ClearMarks() {
    for (const auto* mark : {&parts.priceFrame, &parts.selectFrame, &parts.heldByOther, &parts.heldByThis})
        mark->SetActive(false);
    // These two are images, not plain nodes, so their pointers cannot join the list above, which
    // needs a single type.
    parts.cover.SetActive(false);
    parts.pickMark.SetActive(false);
    MarkNew(false);
    // Undoes what `MarkForSale` or `MarkReadOnly` set for an earlier use of the cell.
    button->SetInteractable(true);
}

} // namespace orvane
