/*
 * Takes a new name from the input field, checks it and sends it. Both the change button and the OK
 * button end in Submit, but the first stops when the text equals the old name. An error found here
 * or a refusal by the server is shown in the dialog, which stays open. An accepted name goes to
 * the callback first, and then the dialog fades out.
 */
#include "game/screens/friends/profile/NameChangeModalController.h"

#include "engine/base/Log.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/Archives.h"
#include "game/server/Send.h"
#include "game/server/requests/PlayerRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/ValueCheck.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

constexpr char nameChangeTemplate[] = "UserNameChangePanel";

const auto nameChangeModalCheck =
    PartsCheck::Of<NameChangeModalController::Parts>(Archives::playerInfo, nameChangeTemplate);

} // namespace

NameChangeModalController& NameChangeModalController::CreateModal(NameChanged nameChanged, std::string currentName) {
    auto& dialog =
        CreateDialog<NameChangeModalController>(nameChangeTemplate, DialogSizeType::MEDIUM, std::move(currentName));
    dialog.SetNameChangedFunction(std::move(nameChanged));
    return dialog;
}

std::optional<Markup> NameChangeModalController::GetNameError(std::string_view name) {
    // An empty name is tested before a blank one so that each gets its own message.
    if (name.empty()) return Localization::GetText(Labels::KEY_PROFILE_67);
    if (ValueCheck::IsBlank(name)) return Localization::GetText(Labels::KEY_PROFILE_68);
    return std::nullopt;
}

void NameChangeModalController::Initialize() {
    parts = BindParts<Parts>(Front());
    SetText(Localization::GetText(Labels::KEY_PROFILE_28));
    parts.currentName->SetText(sourceName);
    parts.input->Changed.Connect(this, [this](const std::string& text) { OnNameChanged(text); });

    parts.cancel->SetLabelText(Localization::GetText(Labels::KEY_PROFILE_65));
    parts.change->SetLabelText(Localization::GetText(Labels::KEY_PROFILE_64));
    parts.ok->SetLabelText(Localization::GetText(Labels::KEY_PROFILE_63));
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.change, {this, [this] { OnButtonChange(); }});
    SetButtonEvent(*parts.ok, {this, [this] { Submit(); }});
    // Needs the parts bound above. A caller can replace this choice after CreateModal.
    ChangeEnableButton({.cancel = true, .change = true, .close = true});
}

// A flag that is not named counts as false and hides its button: {.ok = true} leaves OK alone and
// takes away cancel, change and close.
void NameChangeModalController::ChangeEnableButton(ShownButtons shown) {
    parts.cancel.SetActive(shown.cancel);
    parts.change.SetActive(shown.change);
    parts.ok.SetActive(shown.ok);
    SetVisibleButtonClose(shown.close);
}

void NameChangeModalController::OnNameChanged(const std::string& text) {
    // Compares with the name the dialog was opened with, so typing a letter and deleting it again
    // counts as no change.
    isNameChanged = text != sourceName;
    // An error message goes away once the text differs from the old name, and stays if the text
    // returns to it.
    if (isNameChanged) parts.error->SetText("");
}

void NameChangeModalController::OnButtonChange() {
    if (!isNameChanged) return Log::Debug("名前に変更が無い");
    Submit();
}

void NameChangeModalController::Submit() {
    const std::string name = parts.input->GetText();
    // The text is checked as typed and converted afterwards, so a name that fails the check starts
    // no request.
    if (const auto error = GetNameError(name))
        parts.error->SetText(*error);
    else
        Start(RequestUpdateName(ValueCheck::InputStringConvert(name)));
}

Routine NameChangeModalController::RequestUpdateName(std::string name) {
    const InputHold hold;
    // Puts the converted name into the field, so the player sees the same text that is sent.
    parts.input->SetText(name);
    // Lives until the routine ends, across the wait for the server and on both branches.
    const WaitingIndicator waiting;
    Log::Debug("名前更新開始");
    if (co_await Send(api::PlayerChangeNameRequest{{.user_name = name}}, {.handlesRefusals = true})) {
        nameChanged(name);
        FadeOut(DialogAnswer::Ok);
        Log::Debug("名前更新完了");
    } else {
        parts.error->SetText("使用できない文字列が含まれています");
        Log::Debug("名前更新エラー");
    }
}

} // namespace orvane
