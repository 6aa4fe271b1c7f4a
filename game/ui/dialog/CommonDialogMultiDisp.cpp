/*
 * Shows a list of texts one page at a time, each page change putting the matching text into the
 * dialog's main text.
 */
#include "game/ui/dialog/CommonDialogMultiDisp.h"

namespace orvane {

CommonDialogMultiDisp& CommonDialogMultiDisp::Create() {
    return CreateDialog<CommonDialogMultiDisp>("CommonDialogMultiDisp");
}

void CommonDialogMultiDisp::SetText(const Caption& header, std::vector<Caption> pageTexts) {
    CommonDialogBase::SetText(header);
    // Stored first, since `SetPage` leads to `OnChangePage`, which reads `pages`.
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
    // With no pages, page 0 fails the test (0 < 0) and the text is emptied.
    SetMainText(page < std::ssize(pages) ? pages[page] : Caption());
}

} // namespace orvane
