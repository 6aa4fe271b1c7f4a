#pragma once

// Messages and questions in one line. A label that is left empty stays the template's.
//
//     if (co_await Ask({.title = "確認", .text = "出発しますか？"})) Depart();
//     co_await Tell({.title = "完了", .text = "受け取りました"});

#include "engine/base/Routine.h"
#include "game/ui/Caption.h"
#include "game/ui/dialog/CommonDialogManager.h"
#include "game/ui/dialog/DialogMood.h"

namespace orvane {

class CommonDialogOk;
class CommonDialogYesNo;

struct DialogNotice {
    Caption title{};
    Caption text{};
    Caption ok{};
    bool closeButton = true;
    DialogSizeType size = DialogSizeType::SMALL;
    DialogLayer layer = DialogLayer::Ordinary;
    DialogMood mood = layer == DialogLayer::Error ? DialogMood::Hurt : DialogMood::Cheerful;
};

struct DialogQuestion {
    Caption title{};
    Caption text{};
    Caption yes{};
    Caption no{};
    bool closeButton = true;
    DialogSizeType size = DialogSizeType::SMALL;
    DialogLayer layer = DialogLayer::Ordinary;
    DialogMood mood = layer == DialogLayer::Error ? DialogMood::Hurt : DialogMood::Cheerful;
};

// Both end when the dialog is gone. The close button counts as a no.
Task<> Tell(DialogNotice notice);
Task<bool> Ask(DialogQuestion question);

// The same dialogs for those who do not wait, or who want to change them first.
CommonDialogOk& ShowNotice(const DialogNotice& notice);
CommonDialogYesNo& ShowQuestion(const DialogQuestion& question);

} // namespace orvane
