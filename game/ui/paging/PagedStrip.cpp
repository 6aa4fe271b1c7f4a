/*
 * Keeps a current page and shifts one wide content node so that this page stands in view. Arrow
 * clicks and flicks both go through Turn, which changes the page first and then starts a tween
 * whose end runs Arrive. The handle of that tween is also the sign that a slide is under way.
 * OnCreate needs the parts that Read has found, as it takes the content's starting place and
 * connects the arrows.
 */
#include "game/ui/paging/PagedStrip.h"

#include "engine/base/Clock.h"
#include "engine/scene/Attributes.h"
#include "engine/scene/ElementType.h"
#include "game/framework/input/Gesture.h"
#include "game/framework/tween/QuickTween.h"
#include "game/ui/Button.h"
#include "game/ui/InputLock.h"

namespace orvane {

namespace {
const auto pagedStripElement = ElementType::Part<PagedStrip>("PagedStrip");
} // namespace

void PagedStrip::SetPages(int count, int current) {
    pageCount = std::max(count, 0);
    dots.SetCount(pageCount);
    JumpTo(current);
}

void PagedStrip::JumpTo(int wanted) {
    // Ends a running slide first, or its updates would pull the content away from the place set
    // below.
    if (slide) slide->Destroy();
    // The outer max comes last so that an empty strip still gives page 0: wanted 3 with no pages
    // gives min(3, -1) = -1, then 0.
    page = std::max(0, std::min(wanted, pageCount - 1));
    if (content) content->SetPosition(PlaceOf(page));
    dots.SetCurrent(page);
    ShowArrows();
}

bool PagedStrip::Turn(int direction) {
    if (!IsEnabled() || IsSliding() || InputLock::IsLock() || !HasPageTowards(direction)) return false;

    // The added pageCount keeps the sum from going below 0, where % would give a negative page:
    // back from page 0 of 5 gives (0 - 1 + 5) % 5 = 4.
    page = (page + direction + pageCount) % pageCount;
    ShowArrows();
    if (content) {
        const auto move = [this](double x) { content->SetPosition({static_cast<float>(x), origin.y}); };
        slide = QuickTween::ValueTo(*content, {.from = content->Position().x,
                                               .to = PlaceOf(page).x,
                                               .time = slideSeconds,
                                               .ease = ease,
                                               .update = {this, move},
                                               .complete = {this, [this] { Arrive(); }}});
    }
    Turning.Fire(page, direction);
    // Comes after Turning, so that listeners get the two signals in the same order with and
    // without content.
    if (!content) Arrive();
    return true;
}

void PagedStrip::SetHeld(bool value) {
    held = value;
    ShowArrows();
}

void PagedStrip::Read(const Attributes& attributes) {
    Drawable::Read(attributes);
    content = attributes.Part("content");
    previous = attributes.Part<Button>("previous");
    next = attributes.Part<Button>("next");
    if (const Handle<Node> dot = attributes.Part("dot")) dots = PageDots(*dot, *dot->Parent());
    pageWidth = attributes.Float("pageWidth");
    slideSeconds = attributes.Float("time", slideSeconds);
    const std::optional<Ease> named = ParseEase(attributes.String("ease", "Linear"));
    if (!named) attributes.Report("ease", "is no known curve");
    ease = named.value_or(ease);
    wraps = attributes.Bool("wraps");
}

void PagedStrip::OnCreate() {
    if (content) origin = content->Position();
    if (previous) previous->Clicked.Connect(this, [this] { Turn(-1); });
    if (next) next->Clicked.Connect(this, [this] { Turn(1); });
    ShowArrows();
}

void PagedStrip::OnDragPrepare(const PointerInfo&) {
    pressTime = Clock::Time();
}

void PagedStrip::OnDragEnd(const PointerInfo& pointer) {
    const Vec2 way = pointer.position - pointer.pressPosition;
    const Gesture::Thresholds& limits = Gesture::Limits();
    // Both limits must hold, so a slow drag turns nothing, however long it is.
    const bool isFlick = Clock::Time() - pressTime <= limits.flickTime && way.Length() >= limits.flickDistance;
    // A pointer that moves left brings the next page: from x 500 to 300, way.x is -200 and the
    // direction is 1.
    if (isFlick && way.x != 0) Turn(way.x < 0 ? 1 : -1);
}

bool PagedStrip::HasPageTowards(int direction) const {
    if (held || pageCount < 2) return false;
    return wraps || (page + direction >= 0 && page + direction < pageCount);
}

void PagedStrip::Arrive() {
    // Cleared before Turned fires, because Turn refuses while a slide is set and a listener may
    // want to turn again at once.
    slide = nullptr;
    dots.SetCurrent(page);
    Turned.Fire(page);
}

void PagedStrip::ShowArrows() {
    if (previous) previous->GetNode().SetActive(HasPageTowards(-1));
    if (next) next->GetNode().SetActive(HasPageTowards(1));
}

} // namespace orvane
