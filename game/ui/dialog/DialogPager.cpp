/*
 * Turns the pages of a dialog by arrows and dots and shows which page is open. Clicks go to the
 * dialog, while `SetTotal` and `SetCurrent` only update what is shown.
 */
#include "game/ui/dialog/DialogPager.h"

#include "game/media/assets/PathConstant.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

namespace {
const auto frameCheck =
    PartsCheck::Of<DialogPager::Parts>(PathConstant::BuiltIn::Dialog::Path, "CommonDialogBase", "Base");
const auto contentCheck =
    PartsCheck::Of<DialogPager::Parts>(PathConstant::BuiltIn::Dialog::Path, "CommonDialogMultiDisp");
} // namespace

DialogPager::DialogPager(CommonDialogBase& dialog, const Node& root) : dialog(dialog), parts(BindParts<Parts>(root)) {
    dialog.SetButtonEvent(*parts.previous, {&dialog, [&dialog] { dialog.ChangePage(-1); }});
    dialog.SetButtonEvent(*parts.next, {&dialog, [&dialog] { dialog.ChangePage(1); }});
    parts.previous->SetVisible(false);
    parts.next->SetVisible(false);
    parts.counter.SetActive(false);
    parts.dots.SetActive(false);
    if (parts.dots && parts.dotTemplate) dots = PageDots(*parts.dotTemplate, *parts.dots);
}

// The arrows and the counter's text keep their old state until the next `SetCurrent`.
void DialogPager::SetTotal(int pages) {
    total = std::max(pages, 0);
    const int wired = dots.Count();
    dots.SetCount(total);
    // Wires only the dots just added: going from 2 to 4 wires dots 2 and 3.
    for (int page = wired; page < dots.Count(); ++page) WireDot(page);
    parts.dots.SetActive(total > 1 && total <= mostDots);
    parts.counter.SetActive(total > mostDots);
}

void DialogPager::SetCurrent(int page) {
    // Of 3 pages, 7 becomes 2 and -1 becomes 0. With no pages the result is 0 and both arrows stay
    // hidden.
    current = std::max(0, std::min(page, total - 1));
    parts.previous->SetVisible(current > 0);
    parts.next->SetVisible(current < total - 1);
    parts.counterText->SetText(fmt::format("Page {}/{}", current + 1, total));
    dots.SetCurrent(current);
}

void DialogPager::WireDot(int page) {
    // The direction is worked out at the click: from page 3, dot 1 gives -2.
    const auto turn = [&dialog = dialog, page] { dialog.SetCurrentPage(page, page - dialog.CurrentPage()); };
    dialog.SetButtonEvent(Part<Node>(dots.DotAt(page), "Off")->GetOrAdd<Button>(), {&dialog, turn});
}

} // namespace orvane
