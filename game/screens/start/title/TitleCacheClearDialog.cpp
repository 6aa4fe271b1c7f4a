/*
 * Shows the title's cache dialog and carries out the deletion behind it. The clear button starts
 * ConfirmAndClear, which asks once more and goes on to ClearProc only after a yes, while
 * ExecuteCacheClear enters ClearProc directly. ClearProc deletes, reports the outcome and closes
 * the dialog, in that order.
 */
#include "game/screens/start/title/TitleCacheClearDialog.h"

#include "engine/base/Log.h"
#include "game/data/text/Localization.h"
#include "game/framework/resource/ResourceLoader.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

namespace {

struct CacheParts {
    Part<Text> text{"MainText/Text"};
    Part<Button> cancel{"NoButton"};
    Part<Button> clear{"YesButton"};
    Part<Button> clearAndDownload{"NextButton"};
};

using Title = PathConstant::BuiltIn::Title;
const auto titleCacheClearDialogCheck = PartsCheck::Of<CacheParts>(Title::Path, Title::AssetCacheDialog);

// Zero gives the fixed text for success. Otherwise the count is filled in, so 3 files left give a
// message that begins with "3件".
Markup ResultText(std::size_t filesLeft) {
    if (filesLeft == 0) return Localization::GetText(Labels::KEY_TITLE_14);
    return Format(Markup("{0}件のキャッシュデータを削除できませんでした。"), filesLeft);
}

} // namespace

void TitleCacheClearDialog::SetContent() {
    SetTitleText(Localization::GetText(Labels::KEY_TITLE_09));
    const auto parts = BindParts<CacheParts>(Front());
    parts.text->SetText(Localization::GetText(Labels::KEY_TITLE_10));
    SetAnswerButton(*parts.cancel, DialogAnswer::Closed);
    SetButtonEvent(*parts.clear, {this, [this] { Start(ConfirmAndClear()); }});
    parts.clearAndDownload->SetInteractable(false);
}

Routine TitleCacheClearDialog::ConfirmAndClear() {
    if (co_await Ask({.title = Localization::GetText(Labels::KEY_TITLE_11),
                      .text = Localization::GetText(Labels::KEY_TITLE_12)}))
        co_await ClearProc();
}

Routine TitleCacheClearDialog::ClearProc() {
    co_await EndOfFrame();
    const std::vector<std::string> left = ResourceLoader::Global().ClearCache();
    // The list names the files that are still there. The names go to the log only; the player is
    // told how many there are.
    for (const std::string& file : left) Log::Warn("The cached file {} could not be deleted", file);

    co_await Tell({.title = Localization::GetText(Labels::KEY_TITLE_13), .text = ResultText(left.size())});
    Close();
}

} // namespace orvane
