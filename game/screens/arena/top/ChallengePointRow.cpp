/*
 * Shows points as lit lamps: it copies the first lamp until the row is long enough, then switches
 * each lamp and its lit face.
 */
#include "game/screens/arena/top/ChallengePointRow.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Part.h"

namespace orvane {
namespace {

const auto challengePointRowElement = ElementType::Behaviour<ChallengePointRow>("ChallengePointRow");

} // namespace

void ChallengePointRow::Show(int points, int maximum) {
    Node& row = GetNode();
    // Lamps are added but not removed: a row of 5 shown again with a maximum of 3 keeps 5
    // children, two of them inactive. An empty row has nothing to copy.
    while (!row.Children().empty() && std::ssize(row.Children()) < std::min(maximum, mostLamps))
        row.Children().front()->Copy();
    for (int index = 0; Node * lamp : row.Children()) {
        lamp->SetActive(index < maximum);
        Part<Node>(*lamp, "On").SetActive(index++ < points);
    }
}

} // namespace orvane
