#pragma once

#include "game/data/character/StrengthType.h"
#include "game/screens/character/list/StrengthMainController.h"
#include "game/server/CommonConstant.h"
#include "tests/support/Journey.h"
#include "tests/support/Road.h"

namespace orvane::test {

// What the journeys through the lists of characters, weapons and guardians share.

using Prepare = std::function<void(sample::Player&, sample::Possessions)>;
using IdList = std::vector<std::int64_t>;

// Begins on that tab of the strengthening screen.
Start OnTab(StrengthType tab, Prepare prepare = {});
// A new panel in the place of the screen's own, to be made a picker as the party editor does.
StrengthMainController& ReplacePanel();

// The numbers in the names of the cells in view, such as "WeaponSimple_12", in reading order.
IdList CellIds(std::string_view prefix);
// Of the active part with that name or path.
std::string TextOf(std::string_view path);
// Whether the active button with that name or path takes taps.
bool Works(std::string_view button);
// A cue whose name ends so plays on that channel.
bool IsSounding(const char* channel, std::string_view cue);
// How many of that material the server has booked.
int Held(const Journey& journey, int materialId);
// Presses until the long press has come.
void Hold(std::string_view path);
// Once the sparkle of the last tap has gone.
void CalmPicture(std::string_view name);
// Opens the filter, taps these buttons in it, and saves.
void SetFilter(std::initializer_list<std::string_view> buttons);

} // namespace orvane::test
