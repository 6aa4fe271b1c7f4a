#pragma once

#include "tests/support/ExpectedError.h"
#include "tests/support/Journey.h"

#include <deque>

namespace orvane::test {

// A player who reads what the screen says and presses only what it offers, to find out whether there is a way home.
// While one lives, the log may report failed requests; any other error still fails the test.
class PatientPlayer {
public:
    // The two answers of an error dialog.
    static constexpr std::string_view retry = "リトライする";
    static constexpr std::string_view giveUp = "タイトルへ";

    // `answer` is what the player presses when offered both.
    explicit PatientPlayer(std::string_view answer = retry);

    // Ends at home with the menu within reach and the input lock free, or throws.
    void PressOnUntilHome();

    bool WasOfferedAChoice() const { return offeredAChoice; }

private:
    Handle<Node> WayOn();

    std::string_view answer;
    bool offeredAChoice = false;
    std::deque<ExpectedError> failureReports;
};

} // namespace orvane::test
