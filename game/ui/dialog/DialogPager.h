#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/ui/Button.h"
#include "game/ui/paging/PageDots.h"

namespace orvane {

class CommonDialogBase;

// The page arrows of a dialog and its indicator: a dot for each of up to five pages, "Page 1/6" for more.
class DialogPager {
public:
    static constexpr int mostDots = 5;

    // Binds the parts below `root` and hides them.
    DialogPager(CommonDialogBase& dialog, const Node& root);

    void SetTotal(int pages);
    // A page that does not exist counts as the nearest that does.
    void SetCurrent(int page);
    int Current() const { return current; }
    void SetDotsVisible(bool visible) { parts.dots.SetActive(visible); }

    struct Parts {
        Part<Button> previous{"PrevArrow"};
        Part<Button> next{"NextArrow"};
        Part<Node> counter{"TextPager"};
        Part<Text> counterText{"TextPager/Text"};
        Part<Node> dots{"PeriodPager"};
        Part<Node> dotTemplate{"OnePeriodBase"};
    };

private:
    void WireDot(int page);

    CommonDialogBase& dialog;
    Parts parts;
    PageDots dots;
    int total = 0;
    int current = 0;
};

} // namespace orvane
