#pragma once

#include <string>
#include <string_view>

namespace orvane::test {

// From home by that button, and past what the scene explains at the first visit.
void GoTo(std::string scene, std::string_view button);
void GoHome();
// The same from anywhere, as after a launch or an interruption. A quest that is under way is finished.
void FindTheWayHome();
// Whether the player can press it now; and doing so if they can.
bool IsOffered(std::string_view button);
bool PressIfOffered(std::string_view button);
// Presses OK until no dialog is open.
void CloseDialogs();

} // namespace orvane::test
