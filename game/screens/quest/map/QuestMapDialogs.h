#pragma once

// The three conversations that a map has with the player. Each runs through its dialogs and their questions until
// something is decided, and leaves it to the map to act on that.

#include "engine/base/Routine.h"

namespace orvane::QuestMapDialogs {

enum class Decision { Resume, Retire, Recovery };

// The number of the party to send out, if any.
Task<std::optional<int>> ShowSortieDialog();
// The parties that are out and the missions, with the options behind them.
Task<Decision> ShowMenuDialog();
// When all parties have fallen. It never ends in `Resume`, nor in a recovery that the player cannot pay for.
Task<Decision> ShowContinueConfirm();

} // namespace orvane::QuestMapDialogs
