/*
 * Keeps as many dots as there are pages by copying a hidden model or destroying surplus dots from
 * the end.
 */
#include "game/ui/paging/PageDots.h"

namespace orvane {

PageDots::PageDots(Node& model, Node& row) : model(model), row(row) {
    model.SetActive(false);
}

void PageDots::SetCount(int pages) {
    for (; !dots.empty() && Count() > pages; dots.pop_back()) dots.back()->GetNode().Destroy();
    // Without a model and a row, as after default construction, no dot is made.
    while (model && row && Count() < pages) {
        Node& dot = model->Copy(*row);
        dot.SetName(std::to_string(Count()));
        dot.SetActive(true);
        // The dot is not in the list yet, so Count() is its own page, from 0.
        dot.Add<CommonMapPagePeriod>().Initialize(Count());
        dots.push_back(dot.Get<CommonMapPagePeriod>());
    }
}

void PageDots::SetCurrent(int page) {
    for (const auto& dot : dots) dot->Set(page);
}

Node& PageDots::DotAt(int page) const {
    return dots.at(page)->GetNode();
}

} // namespace orvane
