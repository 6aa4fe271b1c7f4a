/*
 * Answers whether a value passes a filter row and keeps the row's "all" flag and its single
 * choices from being on together when the player changes them.
 */
#include "game/ui/list/ListFilter.h"

#include <algorithm>

namespace orvane {

bool FilterRow::Admits(int value) const {
    return all || std::ranges::any_of(choices, [&](const Choice& one) { return one.chosen && one.value == value; });
}

void FilterRow::ChooseAll() {
    all = true;
    // The choice is const but its flag is a reference, so this writes to the filter's record.
    for (const Choice& choice : choices) choice.chosen = false;
}

void FilterRow::Flip(std::size_t choice) {
    all = false;
    choices.at(choice).chosen = !choices.at(choice).chosen;
}

bool FilterRow::HasChosen() const {
    return std::ranges::any_of(choices, [](const Choice& choice) { return choice.chosen; });
}

void ListFilter::Flip(std::size_t row, std::size_t choice) {
    rows.at(row).Flip(choice);
    // Under AdmitsAll, turning off the last chosen value turns "all" back on; under AdmitsNothing
    // the row stays empty and admits no value.
    if (emptyRow == EmptyRow::AdmitsAll && !rows[row].HasChosen()) ChooseAll(row);
}

void ListFilter::Reset() {
    for (FilterRow& row : rows) row.ChooseAll();
}

} // namespace orvane
