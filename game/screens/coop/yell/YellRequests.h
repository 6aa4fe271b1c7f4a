#pragma once

// The calls of the yell treasure box. Each leaves its answer in the `MultiYellTreasureBoxContainer`, and is false after
// a refusal, whose message has been shown.

#include "engine/base/Routine.h"

#include <cstdint>

namespace orvane {

Task<bool> FetchSupportRequests();
Task<bool> FetchYellTreasure();
Task<bool> SendYell(std::int64_t multiBattleResultId, int yellType);

} // namespace orvane
