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

} // namespace orvane
