/*
 * Draws the slots of a guardian's gear abilities and runs the change of one. Show keeps the
 * guardian it is given and fills the panels from it; a tap starts Change, which asks the dialog
 * for an ability, sends the choice, stores the answer and then fires Equipped. The tab does not
 * redraw itself: it goes on showing the guardian it holds until Show is called with the newly
 * stored one. Show also has to come before a tap, because the handlers dereference that guardian.
 */
#include "game/screens/equipment/guardian/GuardianGearAbility.h"

#include "game/data/equipment/GuardianData.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/equipment/guardian/GuardianGearAbilityDialog.h"
#include "game/server/Send.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/icon/SkillIconFrame.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

using CommonConstant::BATTLE_MODE;

struct Slot {
    const char* panel;
    GuardianData::AbilitySlot slot;
    int mode;
};

// Both Show and OnCreate walk this table, so a panel's contents and its tap use the same mode. The
// PVP entry is the one treated differently: it also shows a mode image and is sent as DEFENSE.
constexpr Slot slots[] = {{"AccelPanel", GuardianData::AccelSlot, BATTLE_MODE::ACCEL},
                          {"ChargePanel", GuardianData::ChargeSlot, BATTLE_MODE::CHARGE},
                          {"ShieldPanel", GuardianData::ShieldSlot, BATTLE_MODE::SHIELD},
                          {"PvpPanel", GuardianData::DefenseSlot, BATTLE_MODE::PVP}};

struct SlotParts {
    Part<Node> iconHolder{"SkillPanel"};
    Part<Text> name{"AbilityName"};
    Part<Text> effect{"AbilityFlavorText"};
};

// An ability that the master data lacks leaves the slot looking empty.
void ShowSlot(const Node& panel, const GuardianData& guardian, const GearAbilityData& ability) {
    const auto parts = BindParts<SlotParts>(panel);
    const bool isKnown = bool(ability.MasterData());
    parts.name->SetText(isKnown ? ability.Name() : "－");
    parts.effect->SetText(isKnown ? ability.FlavorText() : "");
    if (isKnown)
        SkillIconFrame::In(*parts.iconHolder).InitializeGearAbilityIcon(guardian, ability);
    else
        SkillIconFrame::In(*parts.iconHolder).InitializeNonSkill(true);
}

// The defence slot takes abilities of any mode, and so has to say which.
void ShowDefenceMode(const Node& panel, const GearAbilityData& ability) {
    // Without master data there is no mode to ask for, so 0 stands in for it.
    const int mode = ability.MasterData() ? ability.Mode() : 0;
    Part<Node>(panel, "AccelImg").SetActive(mode == BATTLE_MODE::ACCEL);
    Part<Node>(panel, "ChargeImg").SetActive(mode == BATTLE_MODE::CHARGE);
    Part<Node>(panel, "ShildImg").SetActive(mode == BATTLE_MODE::SHIELD);
}

void StoreEquipped(const api::GuardianEquipAbilityRequest::ResponseParam& answer) {
    UserContainer::SetGuardianAbility(answer.user_guardian_ability);
    UserContainer::SetGuardian(answer.user_guardian);
}

} // namespace

void GuardianGearAbility::Show(Shared<GuardianData> shown) {
    guardian = std::move(shown);
    for (const Slot& slot : slots) {
        const Part<Node> panel(GetNode(), slot.panel);
        ShowSlot(*panel, *guardian, guardian->GetGearAbility(slot.slot));
        if (slot.mode == BATTLE_MODE::PVP) ShowDefenceMode(*panel, guardian->GetGearAbility(slot.slot));
    }
}

void GuardianGearAbility::OnCreate() {
    for (const Slot& slot : slots)
        Part<Button>(GetNode(), slot.panel)->Clicked.Connect(this, [this, mode = slot.mode] { Start(Change(mode)); });
    Part<Button>(GetNode(), "ListButton")->Clicked.Connect(this, [this] {
        GuardianGearAbilityDialog::OpenToCheck(*guardian);
    });
}

Routine GuardianGearAbility::Change(int mode) {
    // Lives as long as the coroutine, so it spans the dialog and the request and is let go on
    // every way out.
    const InputHold hold;
    // No value means that nothing was chosen; then nothing is sent and the slots stay as they are.
    const std::optional<int> abilityId = co_await GuardianGearAbilityDialog::OpenToChange(*guardian, mode);
    if (!abilityId) co_return;

    using enum CommonConstant::GUARDIAN_ABILITY_EQUIP_TYPE;
    // The request names no gear mode: a choice made from ChargePanel goes out as BATTLE with the
    // ability's id, just as one from AccelPanel does.
    const api::GuardianEquipAbilityRequest request{{.guardian_id = guardian->GuardianId(),
                                                    .guardian_ability_id = *abilityId,
                                                    .equip_type = mode == BATTLE_MODE::PVP ? DEFENSE : BATTLE}};
    // StoreEquipped has to put the new records in the store before Equipped fires, as listeners
    // read the guardian from there. A failed request ends here, without sound or signal.
    if (!co_await ShowWaitingFor(Send(request, StoreEquipped))) co_return;
    AppSound::PlaySe(AppSound::se_chara_gearset, "Strength");
    Equipped.Fire();
}

} // namespace orvane
