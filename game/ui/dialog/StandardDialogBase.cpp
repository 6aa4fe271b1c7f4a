/*
 * Gives OK and close one shared callback, and wires the optional OK button before the subclass
 * sets its content.
 */
#include "game/ui/dialog/StandardDialogBase.h"

namespace orvane {

void StandardDialogBase::SetOnButtonClickCallback(Callback<> closedOrOk) {
    SetOnAnswer(DialogAnswer::Closed, closedOrOk);
    // Both answers hold the callback, so neither call may move it away.
    SetOnAnswer(DialogAnswer::Ok, closedOrOk);
}

void StandardDialogBase::Initialize() {
    if (const Handle<Button> ok = Front().Find<Button>("OkButton"))
        SetButtonEvent(*ok, {this, [this] { OnClickButtonOk(); }});
    SetContent();
}

} // namespace orvane
