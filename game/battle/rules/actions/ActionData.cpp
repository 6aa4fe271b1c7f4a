/*
 * Splits the amount of one action over the strikes of a motion and hands it out strike by strike,
 * with `taken` counting the shares already given.
 */
#include "game/battle/rules/actions/ActionData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace orvane {

ElementRelation ActionData::RelationOf(int elementComp) {
    return elementComp > 0   ? ElementRelation::Weak
           : elementComp < 0 ? ElementRelation::Resist
                             : ElementRelation::Normal;
}

// Shares are rounded down and the last one takes the remainder, so that nothing is lost: 10 over
// three equal strikes gives 3, 3 and 4. Weights 1, 2 for three strikes become 1, 1, 2, so 100
// gives 25, 25 and 50.
void ActionData::ValueSeparate(int strikes, std::span<const int> weights) {
    const auto count = static_cast<std::size_t>(std::max(strikes, 1));
    shares.assign(count, weights.empty() ? 1 : weights.front());
    weights = weights.first(std::min(weights.size(), count));
    std::ranges::copy(weights, shares.end() - std::ssize(weights));

    const auto sum = static_cast<float>(std::max(std::accumulate(shares.begin(), shares.end(), 0.0), 1.0));
    int rest = value;
    for (int& share : shares) {
        const float part = std::floor(static_cast<float>(value) * (static_cast<float>(share) / sum));
        share = std::min(static_cast<int>(part), rest);
        rest -= share;
    }
    shares.back() += rest;
}

bool ActionData::CarryOver(int strikes) {
    // A value that was not shared out counts as left only until its first strike, since
    // `TakeValue` gives it whole.
    if (shares.empty()) return taken == 0;
    if (taken >= shares.size()) return false;
    // `taken` must return to 0 with the new shares. With 3, 3, 4 and one taken, 7 is left, and two
    // strikes get 3 and 4.
    value = std::accumulate(shares.begin() + static_cast<std::ptrdiff_t>(std::exchange(taken, 0)), shares.end(), 0);
    ValueSeparate(strikes);
    return true;
}

int ActionData::TakeValue() {
    const std::size_t index = taken++;
    return shares.empty() ? value : index < shares.size() ? shares[index] : 0;
}

} // namespace orvane
