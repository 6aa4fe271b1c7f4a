#include "game/ui/dialog/DialogPager.h"

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

namespace {
const auto frameCheck = PartsCheck::Of<DialogPager::Parts>("ab/builtin/dialogs.ab", "CommonDialogBase", "Base");
const auto contentCheck = PartsCheck::Of<DialogPager::Parts>("ab/builtin/dialogs.ab", "CommonDialogMultiDisp");
} // namespace

DialogPager::DialogPager(CommonDialogBase& dialog, const Node& root) : dialog(dialog), parts(BindParts<Parts>(root)) {
    dialog.SetButtonEvent(*parts.previous, {&dialog, [&dialog] { dialog.ChangePage(-1); }});
    dialog.SetButtonEvent(*parts.next, {&dialog, [&dialog] { dialog.ChangePage(1); }});
    parts.previous->SetVisible(false);
    parts.next->SetVisible(false);
    parts.counter.SetActive(false);
    parts.dots.SetActive(false);
    parts.dotTemplate.SetActive(false);
}

void DialogPager::SetTotal(int pages) {
    total = std::max(pages, 0);
    Node& dots = *parts.dots;
    while (dots.ChildCount() > total) dots.ChildAt(dots.ChildCount() - 1).Destroy();
    if (parts.dots && parts.dotTemplate)
        for (int page = dots.ChildCount(); page < total; ++page) AddDot(page);
    dots.SetActive(total > 1 && total <= mostDots);
    parts.counter.SetActive(total > mostDots);
}

void DialogPager::SetCurrent(int page) {
    current = std::max(0, std::min(page, total - 1));
    parts.previous->SetVisible(current > 0);
    parts.next->SetVisible(current < total - 1);
    parts.counterText->SetText(fmt::format("Page {}/{}", current + 1, total));
    for (int index = 0; const Node* dot : parts.dots->Children()) {
        Part<Node>(*dot, "current").SetActive(index == current);
        Part<Node>(*dot, "other").SetActive(index != current);
        ++index;
    }
}

void DialogPager::AddDot(int page) {
    Node& dot = parts.dotTemplate->Copy(*parts.dots);
    dot.SetName(std::to_string(page));
    dot.SetActive(true);
    const auto turn = [&dialog = dialog, page] { dialog.SetCurrentPage(page, page - dialog.CurrentPage()); };
    dialog.SetButtonEvent(Part<Node>(dot, "other")->GetOrAdd<Button>(), {&dialog, turn});
}

} // namespace orvane
