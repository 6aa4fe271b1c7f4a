/*
 * Builds a dialog from a plain description, fills it before showing it on its layer, and in `Tell`
 * and `Ask` waits on its `Answer`.
 */
#include "game/ui/dialog/Ask.h"

#include "game/ui/dialog/CommonDialogs.h"

namespace orvane {

Task<> Tell(DialogNotice notice) {
    co_await ShowNotice(notice).Answer();
}

// The description is taken by value, so the routine keeps its own copy whatever becomes of the
// caller's. `Closed`, like every answer other than `Yes`, gives false.
Task<bool> Ask(DialogQuestion question) {
    co_return co_await ShowQuestion(question).Answer() == DialogAnswer::Yes;
}

CommonDialogOk& ShowNotice(const DialogNotice& notice) {
    CommonDialogOk& dialog = CommonDialogOk::Create(notice.size);
    dialog.SetText(notice.title, notice.text, notice.mood);
    if (!notice.ok.IsEmpty()) dialog.ChangeOkButtonLabelText(notice.ok);
    dialog.SetVisibleButtonClose(notice.closeButton);
    dialog.Show(notice.layer);
    return dialog;
}

CommonDialogYesNo& ShowQuestion(const DialogQuestion& question) {
    CommonDialogYesNo& dialog = CommonDialogYesNo::Create(question.size);
    dialog.SetText(question.title, question.text, question.mood);
    if (!question.yes.IsEmpty()) dialog.ChangeYesButtonLabelText(question.yes);
    if (!question.no.IsEmpty()) dialog.ChangeNoButtonLabelText(question.no);
    dialog.SetVisibleButtonClose(question.closeButton);
    dialog.Show(question.layer);
    return dialog;
}

} // namespace orvane
