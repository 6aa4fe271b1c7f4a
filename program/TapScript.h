#pragma once

#include "engine/base/Routine.h"

#include <string>

namespace orvane {

// Plays the real program without a hand: taps the parts of these paths, separated by commas, one after the other, each
// as soon as a finger would reach it.
Task<> TapInTurn(std::string paths);

} // namespace orvane
