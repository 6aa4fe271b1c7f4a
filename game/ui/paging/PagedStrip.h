#pragma once

#include "engine/base/Easing.h"
#include "engine/base/Signal.h"
#include "engine/draw/Drawable.h"
#include "engine/ui/PointerEvents.h"
#include "game/ui/paging/PageDots.h"

namespace orvane {

class Button;

// Pages side by side, turned by a flick anywhere on its part, also across buttons, or by two arrows. Every attribute
// is optional:
//
//     <PagedStrip name="Pages" fit="parent" content="Cards" pageWidth="900" time="0.25" ease="Linear" wraps="false"
//                 previous="PrevArrow" next="NextArrow" dot="Dot">
//
//     strip->Turned.Connect(this, [this](int page) { ShowPrice(page); });
//     strip->SetPages(5);
//
// The part `content` slides by `pageWidth` a page; without it a page turns at once, and a listener fills it. The dots
// are copies of `dot` beside it. An arrow shows while there is a page on its side. The player turns nothing during a
// slide, while the input is held, or while the strip is disabled.
class PagedStrip : public Drawable, public DragReceiver {
public:
    // A turn begins, with the new page and the direction: 1 for the next, -1 for the previous.
    Signal<int, int> Turning;
    // It has ended.
    Signal<int> Turned;

    // Both jump there and tell nobody. Pages count from 0; one that does not exist counts as the nearest that does.
    void SetPages(int count, int current = 0);
    void JumpTo(int wanted);

    int PageCount() const { return pageCount; }
    // During a slide, the page that comes.
    int CurrentPage() const { return page; }
    float PageWidth() const { return pageWidth; }
    bool IsSliding() const { return bool(slide); }

    // As an arrow does it. False when nothing turns.
    bool Turn(int direction);
    // A strip that is held hides its arrows and stays on its page.
    void SetHeld(bool value);

    void Read(const Attributes& attributes) override;
    void OnCreate() override;
    void OnDragPrepare(const PointerInfo& pointer) override;
    void OnDragEnd(const PointerInfo& pointer) override;

private:
    bool HasPageTowards(int direction) const;
    Vec2 PlaceOf(int wanted) const { return origin - Vec2{wanted * pageWidth, 0}; }
    void Arrive();
    void ShowArrows();

    Handle<Node> content;
    Handle<Button> previous;
    Handle<Button> next;
    PageDots dots;
    float pageWidth = 0;
    float slideSeconds = 0.25f;
    Ease ease = Ease::Linear;
    bool wraps = false;

    Vec2 origin; // The content's place on page 0.
    int pageCount = 0;
    int page = 0;
    bool held = false;
    Handle<Component> slide;
    double pressTime = 0;
};

} // namespace orvane
