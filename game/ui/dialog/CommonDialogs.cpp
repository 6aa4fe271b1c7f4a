/*
 * Fills the ready-made dialogs with text, wires their buttons and files the callers' callbacks
 * under the answer they belong to. `ButtonName` ties each answer to a node, and both the wiring in
 * `Initialize` and later changes through `GetButton` rely on it. `Initialize` has to run before
 * texts are set, because some dialogs write through parts that it binds. The dialog of several
 * pages keeps its texts and puts one into the main text at each page change.
 */
#include "game/ui/dialog/CommonDialogs.h"

#include "engine/ui/ScrollArea.h"
#include "game/data/master/MasterContainer.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {
namespace {

// The paths start at the dialog's own node: answer buttons lie below "Front", the close button
// below "Base". `Closed` takes the default.
const char* ButtonName(DialogAnswer answer) {
    switch (answer) {
    case DialogAnswer::Ok: return "Front/OkButton";
    case DialogAnswer::Yes: return "Front/YesButton";
    case DialogAnswer::No: return "Front/NoButton";
    case DialogAnswer::Other: return "Front/NextButton";
    default: return "Base/CloseButton";
    }
}

const char* BellIn(DialogMood mood) {
    switch (mood) {
    case DialogMood::Worried: return "dialog_bell_worried";
    case DialogMood::Hurt: return "dialog_bell_hurt";
    default: return "dialog_bell";
    }
}

using PathConstant::Common::Dialog::Confirm;
const auto commonUseItemConfirmDialogCheck =
    PartsCheck::Of<CommonUseItemConfirmDialog::Parts>(Confirm::Path, Confirm::AssetItem);

} // namespace

// The call with one argument reaches the base's `SetText`. The speaker comes last because
// `ShowSpeaker` compares node heights.
void MessageDialog::SetText(const Caption& header, const Caption& mainText, DialogMood mood) {
    SetText(header);
    SetMainText(mainText);
    ShowSpeaker(BellIn(mood));
}

void MessageDialog::ShowSpeaker(std::string_view picture) {
    const Handle<Node> speaker = Front().Find("MainText/Speaker");
    if (!speaker) return;
    speaker->SetActive(true);
    Part<Image>(*speaker, "Picture")->SetSprite(picture);
    // The speaker stays only while its parent is no taller than "MainText": 300 against 400 keeps
    // it, 500 against 400 hides it.
    speaker->SetActive(speaker->Parent()->Size().y <= Front().Find("MainText")->Size().y);
}

// Dereferences the part, so ask only for an answer whose button the content has.
Button& MessageDialog::GetButton(DialogAnswer answer) const {
    return *Part<Button>(GetNode(), ButtonName(answer));
}

void MessageDialog::Initialize() {
    // A button that the content lacks is skipped, so one loop serves dialogs with one, two or
    // three answers. `Closed` is not wired here.
    for (const DialogAnswer answer : {DialogAnswer::Ok, DialogAnswer::Yes, DialogAnswer::No, DialogAnswer::Other})
        if (const Handle<Button> button = GetNode().Find<Button>(ButtonName(answer))) SetAnswerButton(*button, answer);
}

void MessageDialog::SetMainText(const Caption& text) {
    Part<Text>(Front(), "MainText/Text")->SetText(text);
    if (const Handle<ScrollArea> area = Front().Find<ScrollArea>("MainText")) {
        // Ends a scroll still under way, so that it does not move the new text from the position
        // set next.
        area->StopMovement();
        area->SetVerticalPosition(1);
    }
}

CommonDialogOk& CommonDialogOk::Create(DialogSizeType size) {
    return CreateDialog<CommonDialogOk>("CommonDialogOk", size);
}

void CommonDialogOk::SetOnButtonClickCallBack(Callback<> close, Callback<> ok) {
    SetOnAnswer(DialogAnswer::Closed, std::move(close));
    SetOnAnswer(DialogAnswer::Ok, std::move(ok));
}

CommonDialogYesNo& CommonDialogYesNo::Create(DialogSizeType size) {
    return CreateDialog<CommonDialogYesNo>("CommonDialogYesNo", size);
}

void CommonDialogYesNo::SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no) {
    SetOnAnswer(DialogAnswer::Closed, std::move(close));
    SetOnAnswer(DialogAnswer::Yes, std::move(yes));
    SetOnAnswer(DialogAnswer::No, std::move(no));
}

CommonDialogMultiDisp& CommonDialogMultiDisp::Create() {
    return CreateDialog<CommonDialogMultiDisp>("CommonDialogMultiDisp");
}

void CommonDialogMultiDisp::SetText(const Caption& header, std::vector<Caption> pageTexts) {
    CommonDialogBase::SetText(header);
    // Stored before `SetPage`, because `OnChangePage` reads the texts from here.
    pages = std::move(pageTexts);
    SetPage(static_cast<int>(pages.size()));
}

void CommonDialogMultiDisp::SetOnButtonClickCallBack(Callback<> close, Callback<> yes, Callback<> no,
                                                     Callback<> other) {
    CommonDialogYesNo::SetOnButtonClickCallBack(std::move(close), std::move(yes), std::move(no));
    SetOnAnswer(DialogAnswer::Other, std::move(other));
}

void CommonDialogMultiDisp::Initialize() {
    MessageDialog::Initialize();
    UsePagerOf(Front());
}

void CommonDialogMultiDisp::OnChangePage(int page, int) {
    // A page past the end shows an empty caption, which covers page 0 of an empty list. Only the
    // upper end is checked, so `page` must not be negative.
    SetMainText(page < std::ssize(pages) ? pages[page] : Caption());
}

CommonUseItemConfirmDialog& CommonUseItemConfirmDialog::Create(const DialogContent& content) {
    return CreateDialog<CommonUseItemConfirmDialog>(content, DialogSizeType::MEDIUM);
}

void CommonUseItemConfirmDialog::SetText(const Caption& header, const Caption& description) {
    CommonDialogBase::SetText(header);
    parts.description->SetText(description);
}

void CommonUseItemConfirmDialog::SetItemInfo(int itemId, int count) {
    const auto item = MasterContainer::GetItemMaster(itemId);
    parts.icon->SetSprite(SpriteConstant::GetResourceTypeIconName(CommonConstant::RESOURCE_TYPE::ITEM, itemId));
    // An unknown item leaves the name empty; the icon and the count depend on the arguments alone.
    parts.name->SetText(item ? item->name : "");
    parts.count->SetText(std::to_string(count));
}

void CommonUseItemConfirmDialog::Initialize() {
    MessageDialog::Initialize();
    parts = BindParts<Parts>(Front());
}

void StandardDialogBase::SetOnButtonClickCallback(Callback<> closedOrOk) {
    // Passed on without a move, because the next line needs the same callback again.
    SetOnAnswer(DialogAnswer::Closed, closedOrOk);
    SetOnAnswer(DialogAnswer::Ok, closedOrOk);
}

void StandardDialogBase::Initialize() {
    if (const Handle<Button> ok = Front().Find<Button>("OkButton"))
        SetButtonEvent(*ok, {this, [this] { OnClickButtonOk(); }});
    // Last, so a subclass fills its content after the OK button is wired.
    SetContent();
}

} // namespace orvane
