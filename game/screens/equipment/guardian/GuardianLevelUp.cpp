/*
 * Feeds materials to one guardian and previews what that does to its shield. The base panel drives
 * the work through the overrides: Eater gives the experience curve, PreviewValues shows a level,
 * Feed sends the materials and OnFed reports the result. Only the guardian's id is kept, and the
 * record is looked up anew each time, so a stored answer takes effect at once. `learned` carries
 * the new abilities from Feed to OnFed.
 */
#include "game/screens/equipment/guardian/GuardianLevelUp.h"

#include "game/data/equipment/GuardianData.h"
#include "game/data/items/Materials.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/equipment/guardian/GuardianGearAbilityDialog.h"
#include "game/server/Send.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

const auto guardianLevelUpCheck =
    PartsCheck::Of<GuardianLevelUp::PreviewParts>(Archives::guardianDetail, "GuardianDetailPanel");

void StoreGrowth(const api::GuardianAddExpRequest::ResponseParam& answer) {
    UserContainer::SetGuardian(answer.user_guardian);
    for (const auto& ability : answer.user_guardian_ability) UserContainer::SetGuardianAbility(ability);
    StoreMaterials(answer.user_material);
}

} // namespace

ExperienceCurve GuardianLevelUp::CurveOf(const GuardianData& guardian) {
    return {guardian.GrowthGroup(), guardian.GetLevel(), guardian.GetGuardianData()->exp,
            guardian.LimitBreakLevelMax()};
}

GuardianLevelUp::GuardianLevelUp(Node& detail)
    : LevelUpPanel(detail, effectType), preview(BindParts<PreviewParts>(detail)) {}

void GuardianLevelUp::Initialize(std::int64_t userGuardianId) {
    guardianId = userGuardianId;
    // The id has to be set first, because the overrides look the guardian up by it.
    Open();
}

ExperienceCurve GuardianLevelUp::Eater() const {
    return CurveOf(*UserContainer::GetGuardian(guardianId));
}

// Without a level the current shield is compared with itself, which hides the arrow and the
// number. With a stored shield of 120, a level worth 130 shows both, and one still worth 120 shows
// neither.
void GuardianLevelUp::PreviewValues(std::optional<int> level) {
    const auto guardian = UserContainer::GetGuardian(guardianId);
    const int shield = level ? GuardianData::ShieldAt(*guardian->MasterData(), *level) : guardian->GetShield();
    preview.arrow.SetActive(shield > guardian->GetShield());
    preview.shield.SetActive(shield > guardian->GetShield());
    preview.shield->SetText(std::to_string(shield));
}

Task<bool> GuardianLevelUp::Feed(std::vector<api::RequestParamMaterial> materials) {
    const api::GuardianAddExpRequest request{{guardianId, std::move(materials)}};
    const auto answer = co_await ShowWaitingFor(Send(request, StoreGrowth));
    if (!answer) co_return false;
    // Replaces the list of the meal before, so that old abilities are not announced again.
    learned.clear();
    for (const auto& record : answer->user_guardian_ability) learned.emplace_back(record);
    co_return true;
}

void GuardianLevelUp::OnFed(bool roseInLevel) {
    if (roseInLevel)
        AppSound::Play({.sheet = AppSound::bgm_lebelup,
                        .cue = AppSound::bgm_lebelup,
                        .group = "Strength",
                        .overlap = AppSound::OverlapType::EARLIER});
    // Listeners hear of the growth before the dialog opens. The dialog gets the guardian from the
    // store, already with its new level.
    Fed.Fire();
    if (!learned.empty()) GuardianGearAbilityDialog::OpenToTell(*UserContainer::GetGuardian(guardianId), learned);
}

} // namespace orvane
