#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"
#include "game/ui/SlidingPanel.h"
#include "game/ui/dialog/CommonDialogManager.h"

namespace orvane {

class DialogPager;

// A modal dialog: the common frame ("Base") around a content template ("Front"). It scales in, holding the input; its
// buttons act only while it runs; the first answer is the one that counts; it scales out, runs that answer's callback
// and removes itself.
//
// A dialog of one's own derives from it, binds its parts in `Initialize`, and is opened by `OpenDialog`:
//
//     void RenameDialog::Initialize() {
//         parts = BindParts<Parts>(Front());
//         SetText("名前の変更");
//         SetAnswerButton(*parts.ok, DialogAnswer::Ok);
//     }
//
//     auto& dialog = OpenDialog<RenameDialog>("RenameContent", DialogSizeType::SMALL, oldName);
//     if (co_await dialog.Answer() == DialogAnswer::Ok) ...        // The dialog is gone by now.
class CommonDialogBase : public SlidingPanel {
public:
    CommonDialogBase();
    ~CommonDialogBase() override;

    // Puts it on a layer, in front of the dialogs there.
    void Show(DialogLayer layer = DialogLayer::Ordinary);
    // Ends when the dialog has scaled out. If it is removed unanswered, as on the way back to the title, the awaiting
    // routine ends here.
    Task<DialogAnswer> Answer() const;
    // The callback runs after the scale-out, while the dialog's parts can still be read.
    void SetOnAnswer(DialogAnswer answer, Callback<> callback);
    // No caller yet: `Answer` tells it too.
    void SetOnButtonClickCallBack(Callback<> close) { SetOnAnswer(DialogAnswer::Closed, std::move(close)); }

    // The frame.
    void SetText(const Caption& header);
    void SetVisibleHeaderTextArea(bool visible);
    void SetVisibleButtonClose(bool visible);
    Node& Front() const { return *GetNode().Child("Front"); }

    // Buttons that act only while the dialog runs. A button keeps its first action.
    void SetButtonEvent(Button& button, Callback<> action);
    void SetAnswerButton(Button& button, DialogAnswer answer);

    // Starts the scale-out. `result` runs at its end in place of the answer's callback. False unless it was running.
    bool FadeOut(DialogAnswer answer, Callback<> result = {});
    bool Close() override { return FadeOut(DialogAnswer::Closed); }
    // Removes it at once, unanswered.
    void Remove();

    // For a dialog that makes way for another and may come back: after its next scale-out it stays on its layer,
    // unseen, until `StartFadeIn` or `Remove`.
    void StayAfterFadeOut() { stays = true; }
    void StartFadeIn();

    // Pages, counted from 0: arrows at the sides, and dots for up to five pages or "Page 1/6" for more.
    void SetPage(int total, int start = 0);
    void SetCurrentPage(int page, int direction = 0);
    void ChangePage(int direction) { SetCurrentPage(CurrentPage() + direction, direction); }
    int CurrentPage() const;
    void SetPeriodPagerVisible(bool visible);

    void OnCreate() final;
    void OnDestroy() override;

    struct FrameParts {
        Part<Button> close{"Base/CloseButton"};
        Part<Node> headerPlate{"Base/HeaderPlate"};
        Part<Text> header{"Base/HeaderPlate/Text"};
    };

protected:
    bool HoldsInput() const override { return State() == Proc::FadeIn; }
    // The frame is wired; the scale-in starts right afterwards.
    virtual void Initialize() {}
    virtual void OnChangePage(int /*page*/, int /*direction*/) {}
    void OnFadeInFinish() override;
    // Runs the result. The dialog is removed afterwards, whatever an override does.
    void OnFadeOutFinish() override;

    // Ends without the scale-out, also while it is still appearing. An answer that was given before stands.
    void AnswerAtOnce(DialogAnswer answer);
    // Pages with the arrows and indicators of that part instead of the frame's.
    void UsePagerOf(Node& part);

private:
    // Empty when the dialog went unanswered.
    using Outcome = Pending<std::optional<DialogAnswer>>;

    static Task<DialogAnswer> Await(Outcome outcome);
    void Conclude();

    FrameParts frame;
    std::unique_ptr<DialogPager> pager;
    std::vector<Handle<Button>> buttons;
    std::array<Callback<>, 5> onAnswer;
    Callback<> onResult;
    std::optional<DialogAnswer> given;
    Outcome outcome;
    bool stays = false;
    bool isError = false;
    std::optional<InputPermit> answerable;
};

// Makes a dialog of class `T`, constructed from `arguments`, around a content template. It is on no layer until `Show`.
template <class T = CommonDialogBase, class... Args>
T& CreateDialog(const DialogContent& content = {}, DialogSizeType size = DialogSizeType::SMALL, Args&&... arguments) {
    return CommonDialogManager::InstanceDialogObject(content, size).Add<T>(std::forward<Args>(arguments)...);
}

// The one way to open a dialog on a content template: makes it and shows it on the ordinary layer.
template <class T = CommonDialogBase, class... Args>
T& OpenDialog(const DialogContent& content, DialogSizeType size = DialogSizeType::SMALL, Args&&... arguments) {
    T& dialog = CreateDialog<T>(content, size, std::forward<Args>(arguments)...);
    dialog.Show();
    return dialog;
}

} // namespace orvane
