/*
 * Runs a dialog from its scale-in to its answer. `OnCreate` binds the frame, lets the subclass
 * fill itself through `Initialize` and starts the scale-in; a button's action passes only while
 * `IsRun` holds, and `FadeOut` records the answer in `given`. After the scale-out
 * `OnFadeOutFinish` runs the result, and `Conclude` resolves `outcome`, on which `Answer` waits,
 * then removes or hides the dialog. `StartFadeIn` can bring it back, with a fresh `outcome` for
 * the next answer.
 */
#include "game/ui/dialog/CommonDialogBase.h"

#include "engine/base/Log.h"
#include "game/media/assets/PathConstant.h"
#include "game/media/sound/AppSound.h"
#include "game/ui/dialog/DialogPager.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {

namespace {

const auto commonDialogBaseCheck =
    PartsCheck::Of<CommonDialogBase::FrameParts>(PathConstant::BuiltIn::Dialog::Path, "CommonDialogBase");

constexpr float unseenScale = 0.001f;

} // namespace

CommonDialogBase::CommonDialogBase() = default;
CommonDialogBase::~CommonDialogBase() = default;

void CommonDialogBase::Show(DialogLayer layer) {
    isError = layer == DialogLayer::Error;
    if (isError)
        LayerController::ShowErrorDialog(GetNode());
    else
        LayerController::ShowDialog(GetNode());
}

Task<DialogAnswer> CommonDialogBase::Answer() const {
    return Await(outcome);
}

// Not a routine of the dialog, because it has to outlive it.
Task<DialogAnswer> CommonDialogBase::Await(Outcome outcome) {
    const std::optional<DialogAnswer> answer = co_await outcome;
    // `Abandon` ends the waiting routine here, so the line below does not dereference an empty
    // answer.
    if (!answer) co_await Abandon{};
    co_return *answer;
}

void CommonDialogBase::SetOnAnswer(DialogAnswer answer, Callback<> callback) {
    onAnswer.at(std::to_underlying(answer)) = std::move(callback);
}

void CommonDialogBase::SetText(const Caption& header) {
    frame.header->SetText(header);
}

void CommonDialogBase::SetVisibleHeaderTextArea(bool visible) {
    frame.headerPlate.SetActive(visible);
}

void CommonDialogBase::SetVisibleButtonClose(bool visible) {
    frame.close.SetActive(visible);
}

void CommonDialogBase::SetButtonEvent(Button& button, Callback<> action) {
    if (std::ranges::find(buttons, Handle(button)) != buttons.end()) {
        Log::Warn("CommonDialogBase::setButtonEvent() - 既に登録されたイベントです。");
        return;
    }
    buttons.emplace_back(button);
    button.SetOnClickEvent(this, [this, action = std::move(action)] {
        if (IsRun()) action();
    });
}

void CommonDialogBase::SetAnswerButton(Button& button, DialogAnswer answer) {
    SetButtonEvent(button, {this, [this, answer] { FadeOut(answer); }});
}

bool CommonDialogBase::FadeOut(DialogAnswer answer, Callback<> result) {
    // Once the scale-out has begun this fails, so a second press cannot replace the answer.
    if (!IsRun()) return false;
    given = answer;
    onResult = std::move(result);
    SlideOut();
    return true;
}

void CommonDialogBase::Remove() {
    if (!IsDestroyed()) GetNode().Destroy();
}

void CommonDialogBase::StartFadeIn() {
    // `given` is still set when the dialog comes back: whoever waits on the old round gets that
    // answer, and the next round begins with an empty `given` and a new `outcome`.
    if (given) {
        outcome.Resolve(std::exchange(given, std::nullopt));
        outcome = {};
    }
    AppSound::PlaySe(AppSound::se_ui_window, "Dialog");
    GetNode().SetScale(1);
    SlideIn();
}

void CommonDialogBase::SetPage(int total, int start) {
    pager->SetTotal(total);
    SetCurrentPage(start);
}

void CommonDialogBase::SetCurrentPage(int page, int direction) {
    pager->SetCurrent(page);
    OnChangePage(pager->Current(), direction);
}

int CommonDialogBase::CurrentPage() const {
    return pager->Current();
}

void CommonDialogBase::SetPeriodPagerVisible(bool visible) {
    pager->SetDotsVisible(visible);
}

void CommonDialogBase::OnCreate() {
    frame = BindParts<FrameParts>(GetNode());
    SetAnswerButton(*frame.close, DialogAnswer::Closed);
    UsePagerOf(*Part<Node>(GetNode(), "Base"));
    FadedOut.Connect(this, [this] { Conclude(); });
    // Even a dialog that fails to fill itself appears, so that the player can close it.
    Guard::Run(*this, [this] { Initialize(); });
    // `Initialize` may have removed the dialog.
    if (!IsDestroyed()) StartFadeIn();
}

void CommonDialogBase::OnDestroy() {
    SlidingPanel::OnDestroy();
    answerable.reset();
    // An answer counts only if the scale-out was completed; a dialog destroyed halfway reports
    // none, even with `given` set.
    outcome.Resolve(State() == Proc::Finish ? given : std::nullopt);
}

void CommonDialogBase::OnFadeInFinish() {
    answerable.emplace(isError);
}

void CommonDialogBase::OnFadeOutFinish() {
    if (onResult)
        onResult();
    else if (given)
        onAnswer.at(std::to_underlying(*given))();
}

void CommonDialogBase::AnswerAtOnce(DialogAnswer answer) {
    if (given) return;
    given = answer;
    // Clears a result left from an earlier round, which would otherwise run in place of this
    // answer's callback.
    onResult = nullptr;
    StopSliding();
    FinishSlidingOut();
}

// The new pager replaces the old one along with any total set on it, so call this before
// `SetPage`.
void CommonDialogBase::UsePagerOf(Node& part) {
    pager = std::make_unique<DialogPager>(*this, part);
}

void CommonDialogBase::Conclude() {
    // Read and cleared before the early return, so the wish to stay covers one scale-out only.
    const bool staysThisTime = std::exchange(stays, false);
    if (State() != Proc::Finish) return; // Its result has brought it back.
    outcome.Resolve(given);
    if (!staysThisTime) return Remove();
    GetNode().SetScale(unseenScale);
    answerable.reset();
}

} // namespace orvane
