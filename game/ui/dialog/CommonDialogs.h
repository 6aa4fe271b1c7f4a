#pragma once

#include "engine/ui/Image.h"
#include "game/ui/dialog/CommonDialogBase.h"
#include "game/ui/dialog/DialogMood.h"

namespace orvane {

// What the ready-made dialogs share: a main text that scrolls when it is long, and the answer buttons that their
// content has: "OkButton", "YesButton", "NoButton", and "NextButton" for `DialogAnswer::Other`.
class MessageDialog : public CommonDialogBase {
public:
    using CommonDialogBase::SetText;
    void SetText(const Caption& header, const Caption& mainText, DialogMood mood = DialogMood::Cheerful);

    // To change a label or an image, or to dim one.
    Button& GetButton(DialogAnswer answer) const;

protected:
    void Initialize() override;
    void SetMainText(const Caption& text);

private:
    void ShowSpeaker(std::string_view picture);
};

// A message with one button. Most callers want `Tell`.
class CommonDialogOk : public MessageDialog {
public:
    // On no layer until `Show`.
    static CommonDialogOk& Create(DialogSizeType size = DialogSizeType::SMALL);

    void ChangeOkButtonLabelText(const Caption& label) { GetButton(DialogAnswer::Ok).SetLabelText(label); }

    // No caller yet.
    void SetOnButtonClickCallBack(Callback<> close, Callback<> ok);
    void ChangeOkButtonImage(std::string_view sprite) { GetButton(DialogAnswer::Ok).SetButtonImage(sprite); }
};

// A question with two buttons. Most callers want `Ask`.
class CommonDialogYesNo : public MessageDialog {
public:
    // On no layer until `Show`.
    static CommonDialogYesNo& Create(DialogSizeType size = DialogSizeType::SMALL);

    void ChangeYesButtonLabelText(const Caption& label) { GetButton(DialogAnswer::Yes).SetLabelText(label); }
    void ChangeYesButtonInteractable(bool value) { GetButton(DialogAnswer::Yes).SetInteractable(value); }
    void ChangeNoButtonLabelText(const Caption& label) { GetButton(DialogAnswer::No).SetLabelText(label); }

    // No caller yet.
    void SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no);
    void ChangeYesButtonImage(std::string_view sprite) { GetButton(DialogAnswer::Yes).SetButtonImage(sprite); }
    void ChangeNoButtonImage(std::string_view sprite) { GetButton(DialogAnswer::No).SetButtonImage(sprite); }
};

// The error reports of a purchase have the same two buttons.
using CommonDialogError = CommonDialogYesNo;

// A text of several pages, with a yes, a no and a third button.
class CommonDialogMultiDisp : public CommonDialogYesNo {
public:
    // On no layer until `Show`.
    static CommonDialogMultiDisp& Create();

    // Begins at the first page.
    void SetText(const Caption& header, std::vector<Caption> pageTexts);
    void ChangeOtherButtonLabelText(const Caption& label) { GetButton(DialogAnswer::Other).SetLabelText(label); }
    void ChangeOtherButtonImage(std::string_view sprite) { GetButton(DialogAnswer::Other).SetButtonImage(sprite); }
    // No caller yet.
    void SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no, Callback<> other);

protected:
    void Initialize() override;
    void OnChangePage(int page, int direction) override;

private:
    std::vector<Caption> pages;
};

// Asks whether to use an item: a description, and the item's icon, name and count.
class CommonUseItemConfirmDialog : public CommonDialogYesNo {
public:
    // On no layer until `Show`. The caller has loaded the content, which lies in `Dialog::Confirm::Path`.
    static CommonUseItemConfirmDialog& Create(const DialogContent& content = "CommonUseItemConfirmDialog");

    void SetText(const Caption& header, const Caption& description);
    void SetItemInfo(int itemId, int count);

    struct Parts {
        Part<Text> description{"DescLabel"};
        Part<Image> icon{"Icon"};
        Part<Text> name{"NameText"};
        Part<Text> count{"NumText"};
    };

protected:
    void Initialize() override;

private:
    Parts parts;
};

// A dialog on a content of its own for which OK and close mean the same. The content's "OkButton", if any, is wired.
class StandardDialogBase : public CommonDialogBase {
public:
    void SetTitleText(const Caption& title) { SetText(title); }
    // No caller yet.
    void SetOnButtonClickCallback(Callback<> closedOrOk);

protected:
    // Binds the OK button, then calls `SetContent`.
    void Initialize() override;
    virtual void SetContent() {}
    virtual void OnClickButtonOk() { FadeOut(DialogAnswer::Ok); }
};

} // namespace orvane
