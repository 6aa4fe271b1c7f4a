/*
 * Edits the three words of the profile's comment and sends them to the server. The buttons show
 * the panel's working copy of the word ids, so an editor opened again after the word picker
 * carries the choices made so far. The change button compares that copy with the accepted comment
 * and either closes the dialog or starts the request. When the server accepts, the panel takes the
 * copy over as the new comment; the Closed answer sets the copy back.
 */
#include "game/screens/friends/profile/CommentChangeModalController.h"

#include "engine/base/Log.h"
#include "game/media/assets/Archives.h"
#include "game/screens/friends/MakeUserComment.h"
#include "game/screens/friends/profile/PlayerInfoBasePanelController.h"
#include "game/server/Send.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

constexpr char commentChangeTemplate[] = "CommentChangePanel";

struct CommentChangeParts {
    std::array<Part<Button>, 3> words{Part<Button>("Button1"), Part<Button>("Button2"), Part<Button>("Button3")};
    Part<Button> cancel{"CancelButton"};
    Part<Button> change{"ChangeButton"};
};

const auto commentChangeModalCheck = PartsCheck::Of<CommentChangeParts>(Archives::playerInfo, commentChangeTemplate);

} // namespace

CommentChangeModalController& CommentChangeModalController::CreateModal(PlayerInfoBasePanelController& panel) {
    return CreateDialog<CommentChangeModalController>(commentChangeTemplate, DialogSizeType::MEDIUM, panel);
}

void CommentChangeModalController::Initialize() {
    const auto parts = BindParts<CommentChangeParts>(Front());
    SetText("コメント変更");
    for (int position = 0; position < std::ssize(parts.words); ++position) {
        Button& word = *parts.words[position];
        word.SetLabelText(MakeUserComment::Word(panel->GetCommentInfo()[position]));
        // The position is captured by value because the loop variable is gone by the time of a
        // tap.
        SetButtonEvent(word, {this, [this, position] { panel->OpenCommentSelectModal(position); }});
    }
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.change, {this, [this] { OnButtonChange(); }});
    // Dropping the edits hangs on the Closed answer, so an exchange for the word picker must not
    // give it.
    SetOnAnswer(DialogAnswer::Closed, {this, [this] { panel->ResetCommentIDs(); }});
}

void CommentChangeModalController::OnButtonChange() {
    if (!panel->IsCommentChanged()) {
        Log::Debug("コメントに変更が無い");
        Close();
    } else {
        Start(RequestUpdateComment());
    }
}

// After a refusal it stays open, with the edits.
Routine CommentChangeModalController::RequestUpdateComment() {
    const InputHold hold;
    // A copy, not a reference. ApplyCommentIDs reads the panel's array again after the wait, so
    // that array has to stay unedited until the answer comes.
    const auto words = panel->GetCommentInfo();
    LayerController::ShowWaiting();
    if (co_await Send(api::PlayerChangeCommentRequest{{words[0], words[1], words[2]}}, {.handlesRefusals = true})) {
        panel->ApplyCommentIDs();
        FadeOut(DialogAnswer::Ok);
    } else {
        Log::Debug("コメントエラー");
    }
    LayerController::HideWaiting();
}

} // namespace orvane
