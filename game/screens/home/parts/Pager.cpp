/*
 * Spreads the dots evenly around the place of the first one, and lights one by switching the two
 * nodes within each dot.
 */
#include "game/screens/home/parts/Pager.h"

#include "game/screens/home/parts/MyPagePart.h"

namespace orvane {

namespace {

constexpr float space = 30;

const auto check = MyPagePart::Check<Pager::Dot>("dot");

} // namespace

Pager::Pager(Node& first, int count) {
    // Read before the loop, because the first dot is itself moved on the first turn.
    const Vec2 middle = first.Position();
    for (int page = 0; page < count; ++page) {
        Node& dot = page == 0 ? first : first.Copy();
        // Three dots lie at -30, 0 and 30 from the middle, two at -15 and 15; dividing by 2.f
        // keeps the half steps.
        dot.SetPosition(middle + Vec2{(page - (count - 1) / 2.f) * space, 0});
        dots.push_back(BindParts<Dot>(dot));
    }
}

// A page outside the row leaves every dot unlit.
void Pager::SetPage(int page) {
    for (int index = 0; const Dot& dot : dots) {
        const bool isLit = index++ == page;
        dot.on.SetActive(isLit);
        dot.off.SetActive(!isLit);
    }
}

} // namespace orvane
