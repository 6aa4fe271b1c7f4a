/*
 * Confirms a limit break of a character or a guardian, showing it before and after along with the
 * cost. Each `Open` fills the dialog and hands `SetRequest` the message, the function that stores
 * the answer and what to do afterwards. OK runs `Execute`, which sends, reports back, plays a
 * sound and removes the dialog. The old values are taken on opening, because the answer overwrites
 * them in the store.
 */
#include "game/ui/growth/LimitBreakExecute.h"

#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/growth/LimitBreakCost.h"
#include "game/data/items/Materials.h"
#include "game/data/user/UserContainer.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/media/sound/AppSound.h"
#include "game/server/Send.h"
#include "game/server/requests/CharacterRequests.h"
#include "game/server/requests/GuardianRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/growth/LimitBreakView.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// Shared by the check and both `Open` functions, so all speak of the same content.
constexpr char content[] = "LimitBreakExecutPanel";
const auto limitBreakExecuteCheck = PartsCheck::Of<LimitBreakExecute::Parts>(Archives::limitBreak, content);

// Handed to `Send`, to put the changed character and the remaining materials into the user's data.
void StoreCharacter(const api::CharacterLimitBreakRequest::ResponseParam& answer) {
    UserContainer::SetCharacter(answer.character);
    StoreMaterials(answer.user_material);
}

void StoreGuardian(const api::GuardianLimitBreakRequest::ResponseParam& answer) {
    UserContainer::SetGuardian(answer.user_guardian);
    StoreMaterials(answer.user_material);
}

// Its detail, below the dialog, has loaded the picture.
void ShowGuardian(Node& holder, const GuardianData& guardian) {
    CommonIconFrameCharacter::Create(holder).SetDefault(
        *guardian.MasterData(),
        AppAssetManager::GetAsset<Sprite>(guardian.ResourcePath(), SpriteConstant::GuardianIcon::Square),
        CommonIconFrameCharacter::Role::Guardian);
}

} // namespace

void LimitBreakExecute::Open(Shared<CharacterData> character, int materialId, Callback<CharacterValues> done) {
    // One number serves both the display and the request, so the player pays what was shown.
    const int cost = LimitBreakCosts(*character)[materialId];
    auto& dialog = OpenDialog<LimitBreakExecute>(content, DialogSizeType::MEDIUM);
    dialog.ShowCharacter(*character);
    dialog.ShowCost(materialId, cost);
    dialog.SetRequest(
        api::CharacterLimitBreakRequest{
            {.user_character_id = character->UserCharacterId(), .material_id = materialId, .number = cost}},
        StoreCharacter, [done, before = CharacterValues::Of(*character)] { done(before); });
}

void LimitBreakExecute::Open(Shared<GuardianData> guardian, int materialId, Callback<int, int> done) {
    // The plan depends on how much of the material the player holds; its cost, new count and new
    // maximum level are used throughout below.
    const GuardianLimitBreakPlan plan(*guardian, CountMaterial(materialId));
    const int countBefore = guardian->UpperCount();
    const int levelMaxBefore = guardian->LimitBreakLevelMax();

    auto& dialog = OpenDialog<LimitBreakExecute>(content, DialogSizeType::MEDIUM);
    // Usable at once only because `Initialize` has bound the parts by the time `OpenDialog`
    // returns.
    const Parts& parts = dialog.parts;
    parts.explanation->SetText("限界突破を行い、LV上限を解放します。");
    parts.guardianValues.SetActive(true);
    parts.levelMaxBefore->SetText(std::to_string(levelMaxBefore));
    parts.levelMaxAfter->SetText(std::to_string(plan.levelMax));
    // Both sides get the same icon; the marks and the maximum level show the difference.
    for (const Part<Node>& holder : {parts.iconBefore, parts.iconAfter}) ShowGuardian(*holder, *guardian);
    dialog.ShowMarks(countBefore, plan.upperCount, plan.possibleBreaks);
    dialog.ShowCost(materialId, plan.cost);
    dialog.SetRequest(
        api::GuardianLimitBreakRequest{
            {.user_guardian_id = guardian->UserGuardianId(), .material_id = materialId, .number = plan.cost}},
        StoreGuardian, [=] { done(countBefore, levelMaxBefore); });
}

void LimitBreakExecute::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText("限界突破確認");
    // Cancel counts as the answer `No`. The OK button waits for `SetRequest`, because its request
    // differs by kind.
    SetAnswerButton(*parts.cancel, DialogAnswer::No);
}

void LimitBreakExecute::ShowCharacter(const CharacterData& character) {
    parts.characterValues.SetActive(true);
    parts.before.Show(CharacterValues::Of(character));
    parts.after.Show(CharacterValues::AfterLimitBreak(character));
    for (const Part<Node>& holder : {parts.iconBefore, parts.iconAfter})
        CharacterIconFrame::Create(*holder).Initialize(character);
    // A character rises by one mark: a count of 2 shows 2 before and 3 after. The sum is made in
    // 64 bits so that it cannot overflow an `int`.
    ShowMarks(character.UpperCount(), std::int64_t{character.UpperCount()} + 1, character.UpperLimit());
}

void LimitBreakExecute::ShowMarks(int before, std::int64_t after, int total) {
    ShowLimitBreakMarks(*parts.marksBefore, before, total);
    ShowLimitBreakMarks(*parts.marksAfter, after, total);
}

void LimitBreakExecute::ShowCost(int materialId, int number) {
    parts.material->SetSprite(fmt::format("icn_material_{}", materialId));
    parts.cost->SetText(std::to_string(number));
    // Counted when the dialog is filled, and not updated while it is open.
    parts.held->SetText(std::to_string(CountMaterial(materialId)));
}

template <class Request, class Store>
void LimitBreakExecute::SetRequest(Request request, Store store, std::function<void()> done) {
    // The handler keeps its own copies of request, store and `done`, because it outlives the
    // `Open` call that passed them.
    SetButtonEvent(*parts.ok, {this, [=, this] { Start(Execute(request, store, done)); }});
}

template <class Request, class Store>
Routine LimitBreakExecute::Execute(Request request, Store store, std::function<void()> done) {
    const InputHold hold;
    // If sending fails, the dialog stays open with its OK button still wired, and `done` is not
    // called.
    if (!co_await ShowWaitingFor(Send(request, store))) co_return;

    // Runs after the answer is stored, so the caller reads new values beside the old ones it is
    // given.
    done();
    AppSound::Play({.sheet = AppSound::CueSheetNameCommonSe,
                    .cue = AppSound::bgm_chara_genkai,
                    .channel = AppSound::Sound::bgm,
                    .group = "Strength"});
    // Last, since nothing of the dialog may be used after its removal.
    Remove();
}

} // namespace orvane
