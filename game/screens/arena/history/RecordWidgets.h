#pragma once

// What the screens of a record have in common.

#include "engine/scene/Node.h"

#include <optional>

namespace orvane {

namespace api {
struct SortieParty;
}

// Fills a new "PvpLogPartyCard" with a party of the opened record.
void ShowRecordedParty(Node& card, const api::SortieParty& party);

// Shows one of the parts "Win" and "Lose" below that node, or neither.
void ShowOutcome(const Node& marks, std::optional<bool> isWin);

// Shows the medal of a rank from 1 to 5 on a "PvpLogMedal"; none for another.
void ShowMedal(const Node& medals, int rank);

} // namespace orvane
