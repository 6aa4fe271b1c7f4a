#pragma once

#include <string>
#include <string_view>

namespace orvane::test {

// From home by that button, and past what the scene explains at the first visit.
void GoTo(std::string scene, std::string_view button);
void GoHome();
// Past the login bonuses, which also come during the day.
void ArriveHome();
// From anywhere, as after a launch or an interruption: presses on, and finishes a quest that is under way.
void FindTheWayHome();
// Whether the player can press it now; and doing so if they can.
bool IsOffered(std::string_view button);
bool PressIfOffered(std::string_view button);
// Presses OK until no dialog is open.
void CloseDialogs();

} // namespace orvane::test
