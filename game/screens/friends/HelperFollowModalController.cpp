/*
 * Asks whether to follow a helper and sends the request if the player agrees. Success, a failed
 * request and each dismissing button all lead to `End`, which calls the caller's action. A refusal
 * does not end the dialog: it swaps the question for a message with an OK button, and that button
 * does. The end action therefore has to be set before the player can answer.
 */
#include "game/screens/friends/HelperFollowModalController.h"

#include "engine/base/Log.h"
#include "game/data/character/CharacterData.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/FriendRequests.h"
#include "game/ui/icon/CharacterIconFrame.h"
#include "game/ui/layers/LayerController.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

static const auto helperFollowModalCheck =
    PartsCheck::Of<HelperFollowModalController::Parts>(Archives::questResult, "HelperFollowModal");

HelperFollowModalController& HelperFollowModalController::Create(const DialogContent& content) {
    auto& dialog = CreateDialog<HelperFollowModalController>(content, DialogSizeType::MEDIUM);
    dialog.GetNode().SetName(" Modal");
    return dialog;
}

void HelperFollowModalController::ShowHelperFollowModalDialog(Node& dialog) {
    LayerController::ShowDialog(dialog);
}

void HelperFollowModalController::Initialize() {
    parts = BindParts<Parts>(Front());
    parts.yesText->SetText("はい");
    parts.noText->SetText("いいえ");
    parts.okText->SetText("OK");
    ShowButtons(true);

    const auto dismiss = [this] { Dismiss(); };
    // The running routine is kept so that `OnFollowFailed` can stop it.
    SetButtonEvent(*parts.yes, {this, [this] { following = Start(Follow()); }});
    SetButtonEvent(*parts.no, {this, dismiss});
    SetButtonEvent(*parts.ok, {this, dismiss});
    // The close button belongs to the frame, so it is bound from the dialog's own node and not
    // from its front.
    BindParts<FrameParts>(GetNode()).close->SetOnClickEvent(this, dismiss);
}

void HelperFollowModalController::SetDisplayData(const api::UserFriend& helper) {
    // Kept for `Follow`, which runs only after a tap on yes.
    followUserId = helper.follow_user_id;
    parts.title->SetText("フォローしますか？");
    parts.text->SetText(Format(Markup("助けてくれた\n{0}\nをフォローしますか？"), helper.user_name));
    parts.userName->SetText(helper.user_name);
    parts.rankTitle->SetText("Rank");
    parts.rank->SetText(Format(Markup("<color=#ff0000>{0}</color>"), helper.rank));
    parts.level->SetText(std::to_string(helper.level));
    parts.skillTitle->SetText("リーダースキル");

    const auto character = MasterContainer::GetCharacterMaster(helper.character_id);
    // For a character missing from the master data the icon and the skill are not filled; the
    // texts above are already in place.
    if (!character) return;
    CharacterIconFrame::Create(*parts.iconPosition).Initialize(CharacterData(character));
    if (const auto skill = MasterContainer::GetLeaderSkillMaster(character->leader_skill_id))
        parts.skill->SetText(skill->name);
}

void HelperFollowModalController::ShowButtons(bool isAsking) {
    parts.yes.SetActive(isAsking);
    parts.no.SetActive(isAsking);
    parts.ok.SetActive(!isAsking);
}

Routine HelperFollowModalController::Follow() {
    // A refusal comes back as an answer and is shown below. A failed request goes to `onFailure`
    // instead.
    const SendOptions options{.handlesRefusals = true, .onFailure = {this, [this] { OnFollowFailed(); }}};
    const auto answer =
        co_await ShowWaitingFor(Send(api::FriendAddFollowRequest{{.add_user_id = followUserId}}, options));
    if (answer) co_return End();

    parts.title->SetText("フォローできません");
    parts.text->SetText("フォロー数が上限のため、\nこの方をフォローできませんでした。");
    ShowButtons(false);
}

// The request lives on without us, in the app-wide dialog that offers its retry.
void HelperFollowModalController::OnFollowFailed() {
    Log::Error("Follow申請に失敗しました。");
    // It has to stop before `End`. If a retry succeeded later, the routine would go on and call
    // `End` a second time, when the action is already spent.
    following.Stop();
    End();
}

void HelperFollowModalController::Dismiss() {
    // A tap is ignored while the dialog is not running.
    if (!IsRun()) return;
    GetNode().SetActive(false);
    End();
}

void HelperFollowModalController::End() {
    // The action may remove this dialog, so the member is emptied before the call and nothing is
    // touched after it.
    std::exchange(endFollow, nullptr)();
}

} // namespace orvane
