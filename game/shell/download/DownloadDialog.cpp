/*
 * Creates the large dialog, binds its parts to the template and moves its bar and percentage
 * together as the download goes on.
 */
#include "game/shell/download/DownloadDialog.h"

#include "game/media/assets/PathConstant.h"

namespace orvane {

namespace {

const auto downloadDialogCheck =
    PartsCheck::Of<DownloadDialog::Parts>(PathConstant::BuiltIn::DownloadDialog::Path, DownloadDialog::contentTemplate);

}

DownloadDialog& DownloadDialog::Create() {
    return CreateDialog<DownloadDialog>(contentTemplate, DialogSizeType::LARGE);
}

void DownloadDialog::Initialize() {
    GetNode().SetName("DownloadDialog");
    parts = BindParts<Parts>(Front());
    SetText("データのダウンロード");
    SetVisibleButtonClose(false);
    parts.subText.SetActive(false);
    // The template brings all three; hidden, they leave the player no answer to give.
    for (const auto& button : {parts.yes, parts.no, parts.ok}) button.SetActive(false);
    SetMainText("リソースの読み込みを行います");
}

void DownloadDialog::SetProgress(float share) {
    parts.slider->SetValue(std::min(share, 1.f));
    // Rounded down, so that 0.999 shows 99% and 100% waits for a full share.
    parts.percent->SetText(fmt::format("{}%", static_cast<int>(std::floor(share * 100))));
}

} // namespace orvane
