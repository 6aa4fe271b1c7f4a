/*
 * Shows weapons page by page and saves a turned lock key when the player leaves the page or closes
 * the dialog. ShowPage sets the current index and the key from the stored weapon, and a tap on the
 * key changes only keyLocked. IsKeyTurned compares the two, and if they differ, SaveLock sends the
 * request before the next page appears or the dialog is removed.
 */
#include "game/screens/equipment/weapon/WeaponDetail.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/WeaponData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/WeaponRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/CharacterMarks.h"
#include "game/ui/icon/ShowSprite.h"
#include "game/ui/icon/SkillIconFrame.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

constexpr char templateName[] = "WeaponDetailPanel";
// The template's skill panels are numbered from 1 to this count; skills beyond it are not shown.
constexpr int skillRows = 3;

struct SkillRowParts {
    Part<Text> name{"SkillNameText"};
    Part<Text> explanation{"SkillExplanation"};
    Part<Node> iconHolder{"SkillIconPanel"};
};

const auto weaponDetailCheck = PartsCheck::Of<WeaponDetail::Parts>(Archives::weaponDialogs, templateName);
const auto weaponDetailRowCheck =
    PartsCheck::Of<SkillRowParts>(Archives::weaponDialogs, templateName, "WeaponSkillDetailPanel3");

// Decides whether the key is shown, so the lock can be turned only on a weapon of the player's
// own.
bool IsOwn(const WeaponData& weapon) {
    return weapon.UserData() && weapon.UserId() == GlobalMemoryData::Player().userId;
}

// The record of a weapon's holder has a copy of it.
void StoreLock(const api::WeaponLockRequest::ResponseParam& answer) {
    UserContainer::SetWeapon(answer.user_weapon);
    const auto holder = UserContainer::GetCharacter(answer.user_weapon.user_character_id);
    if (!holder) return;
    // The holder's record is copied, given the new weapon and stored whole. Without this step the
    // holder would still carry the old lock state.
    api::UserCharacter record = *holder->UserData();
    record.weapon = answer.user_weapon;
    UserContainer::SetCharacter(std::move(record));
}

} // namespace

WeaponDetail& WeaponDetail::Open(Shared<WeaponData> weapon, LockChanged lockChanged) {
    return Open({std::move(weapon)}, 0, std::move(lockChanged));
}

// The index must lie within the list: Initialize reads it with at(), which throws for an empty
// list or an index out of range.
WeaponDetail& WeaponDetail::Open(std::vector<Shared<WeaponData>> weapons, int first, LockChanged lockChanged) {
    return OpenDialog<WeaponDetail>(templateName, DialogSizeType::LARGE, std::move(weapons), first,
                                    std::move(lockChanged));
}

void WeaponDetail::Initialize() {
    parts = BindParts<Parts>(Front());
    SetVisibleHeaderTextArea(false);
    SetButtonEvent(*parts.key, {this, [this] { ShowKey(!keyLocked); }});

    // The basic information is not offered: it shows only in a template that starts on its tab.
    parts.basicInfoTab->SetEnabled(false);
    const auto showTab = [this](int tab) {
        parts.skillPanel.SetActive(tab == 0);
        parts.basicInfoPanel.SetActive(tab == 1);
    };
    parts.tabs->Changed.Connect(this, showTab);
    // Sets the panels for the tab that is already selected, without waiting for a change.
    showTab(parts.tabs->SelectedIndex());

    // Matching the key to the stored lock before SetPage makes IsKeyTurned false, so showing the
    // first page sends no request. With the default of false, a locked weapon would count as
    // turned.
    keyLocked = weapons.at(shown)->LockFlag() == 1;
    SetPage(static_cast<int>(weapons.size()), shown);
    SetPeriodPagerVisible(false);
}

// Here `shown` is still the page being left, and `page` is the new one. The save has to come
// first, because ShowPage overwrites both `shown` and keyLocked.
void WeaponDetail::OnChangePage(int page, int) {
    if (IsKeyTurned())
        Start(SaveLockAndShow(page));
    else
        ShowPage(page);
}

void WeaponDetail::OnFadeOutFinish() {
    CommonDialogBase::OnFadeOutFinish();
    if (!IsKeyTurned()) return;
    // The dialog has to outlive its fade while the request runs, since SaveLock uses its members
    // after the wait. SaveLockAndGo removes it afterwards.
    StayAfterFadeOut();
    Start(SaveLockAndGo());
}

// Turning the key twice brings it back to the stored state, so no request is sent. A stored flag
// of 1 with keyLocked false counts as turned.
bool WeaponDetail::IsKeyTurned() const {
    return keyLocked != (weapons[shown]->LockFlag() == 1);
}

// After a refusal the lock is as it was.
Task<> WeaponDetail::SaveLock() {
    // Lives until the coroutine ends, so it covers the wait as well.
    const InputHold hold;
    const api::WeaponLockRequest request{{weapons[shown]->UserWeaponId()}};
    const auto answer = co_await ShowWaitingFor(Send(request, StoreLock));
    if (!answer) co_return;
    // Puts the stored weapon into the dialog's own list, so that paging back shows the new lock.
    // `shown` must not change during the wait, or the answer would land on another weapon.
    weapons[shown] = UserContainer::GetWeapon(answer->user_weapon);
    lockChanged(weapons[shown]);
}

Routine WeaponDetail::SaveLockAndShow(int page) {
    co_await SaveLock();
    ShowPage(page);
}

// The dialog goes away after a refusal too, because SaveLock returns normally in both cases.
Routine WeaponDetail::SaveLockAndGo() {
    co_await SaveLock();
    Remove();
}

void WeaponDetail::ShowPage(int page) {
    shown = page;
    const WeaponData& weapon = *weapons.at(page);
    parts.name->SetText(weapon.Name());
    parts.attack->SetText(std::to_string(weapon.Attack()));
    ArchivePicture::Show(*parts.picture, weapon.ResourcePath(), SpriteConstant::WeaponIcon::Large);
    // There are ground sprites for 1 to 5 only, so a rarity of 0 uses 1 and a rarity of 7 uses 5.
    ShowSprite(parts.rarityGround, fmt::format("weapon_ground_{}", std::clamp(weapon.Rarity(), 1, 5)));
    ShowSprite(parts.category, SpriteConstant::GetWeaponSpriteName(weapon.WeaponCategory()));
    RarityImageController::ShowStars(*parts.stars, "Rarity", weapon.Rarity());
    parts.exclusiveMark.SetActive(weapon.CharacterId() != 0);
    parts.key.SetActive(IsOwn(weapon));
    // Resets the key to this weapon's stored lock, so a turn made on the previous page does not
    // carry over.
    ShowKey(weapon.LockFlag() == 1);
    ShowSkills(weapon);
    ShowBasicInfo(weapon);
}

void WeaponDetail::ShowKey(bool locked) {
    keyLocked = locked;
    parts.key->SetButtonImage(locked ? "cmnicn_lock_on" : "cmnicn_lock_off");
    parts.key->SetLabelText(Localization::GetText(locked ? Labels::KEY_WEAPON_11 : Labels::KEY_WEAPON_12));
}

void WeaponDetail::ShowSkills(const WeaponData& weapon) {
    parts.noSkills.SetActive(weapon.Skills().empty());
    for (int index = 0; index < skillRows; ++index) {
        // Panel names count from 1 while skills count from 0. With two skills, panels 1 and 2 are
        // filled and panel 3 is hidden before its skill would be read.
        const Part<Node> node(*parts.skillPanel, fmt::format("WeaponSkillDetailPanel{}", index + 1));
        node.SetActive(index < weapon.SkillCount());
        if (!node->IsActive()) continue;

        const WeaponSkillData& skill = weapon.Skills()[index];
        const auto row = BindParts<SkillRowParts>(*node);
        row.name->SetText(skill.Name());
        row.explanation->SetText(skill.FlavorText());
        SkillIconFrame::In(*row.iconHolder).InitializeWeaponSkill(skill);
    }
}

void WeaponDetail::ShowBasicInfo(const WeaponData& weapon) {
    parts.flavor->SetText(weapon.MasterData()->flavor_text);
    const auto owner = MasterContainer::GetCharacterMaster(weapon.CharacterId());
    // Character id 0 means no restriction. Otherwise the owner's name precedes the suffix, and if
    // the owner has no master record, the suffix stands alone.
    parts.restriction->SetText(weapon.CharacterId() == 0 ? "なし" : (owner ? owner->name : "") + "専用武器");
}

} // namespace orvane
