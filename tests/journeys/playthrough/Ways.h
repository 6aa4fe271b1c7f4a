#pragma once

#include <string>
#include <string_view>

namespace orvane::test {

// From home by that button, and past what the scene explains at the first visit.
void GoTo(std::string scene, std::string_view button);
void GoHome();
// Presses OK until no dialog is open.
void CloseDialogs();

} // namespace orvane::test
