#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "game/data/settings/NovelSetting.h"
#include "game/screens/story/reader/VerticalText.h"
#include "game/ui/Button.h"

namespace orvane {

// The open book. It shows one page of a story and turns to the others; the next page lies to the left, so a tap at the
// left or a flick to the right leads on.
class NovelViewerController : public Component, public DragReceiver {
public:
    // Another page is shown, or there is another number of them.
    Signal<> PageChanged;
    Signal<> MenuWanted; // Also by a tap for the page after the last.

    // The text's illustrations must be in an open archive. A page that the text no longer has becomes its last.
    void SetViewText(std::string_view source, NovelSetting::Bookmark start);

    int PageNow() const { return pageNow; }
    int PageMax() const { return static_cast<int>(pages.size()); }
    int FontSize() const { return grid.fontSize; }

    // Both pass over what is out of range. A new size keeps the same share of the story before the page.
    void MovePage(int page);
    void ChangeFont(int size);

    void OnCreate() override;
    void OnDragBegin(const PointerInfo& pointer) override;
    void OnDrag(const PointerInfo& pointer) override;
    void OnDragEnd(const PointerInfo& pointer) override;

    struct Parts {
        Part<VerticalText> text{"Page"};
        Part<Image> illustration{"IllustImageArea"};
        Part<Button> upper{"UpperTapArea"};
        Part<Button> left{"LeftTapArea"};
        Part<Button> right{"RightTapArea"};
    };

private:
    void Turn(int by);
    void ShowWayOut();
    void SetPage();
    void DisplayIllust(const StoryPage& page);

    Parts parts;
    StoryText text;
    PageGrid grid;
    std::vector<StoryPage> pages{1};
    int pageNow = 0;
    double moveStart = 0; // Of the drag, since the finger last rested.
    double latestMove = 0;
};

} // namespace orvane
