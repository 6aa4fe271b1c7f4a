#pragma once

#include "engine/base/Routine.h"

#include <cstdint>

namespace orvane {

// The end of every recovery: fetches the new stamina into the header, and tells the player.
Task<> ConfirmRecoveredStamina(std::int64_t userQuestId);

} // namespace orvane
