#pragma once

#include "tests/support/Journey.h"

namespace orvane::test {

// A player who reads what the screen says and presses only what it offers. Whoever wants to be at home, from wherever
// they are, lets one find out whether there is a way.
class PatientPlayer {
public:
    // The two answers of an error dialog. Where a refused screen only leads back, the second is "閉じる".
    static constexpr std::string_view retry = "リトライする";
    static constexpr std::string_view giveUp = "タイトルへ";

    // What the player knows of the screens that lie between here and home.
    struct WayHome {
        // Names of buttons, or words on them. The first that is offered is pressed, before the buttons that every
        // player knows: OK, close, the title's start and the header's way back.
        std::vector<std::string> buttons;
        // For what no one button does, such as winning a battle. False when it saw nothing to do.
        std::function<bool()> act;
    };

    // `answer` is what the player presses when offered both.
    explicit PatientPlayer(std::string_view answer = retry, WayHome wayHome = {})
        : answer(answer), wayHome(std::move(wayHome)) {}

    // Ends at home with the menu within reach and the input lock free, or throws.
    void PressOnUntilHome();

    // Gives the answer if an error dialog offers both within a moment.
    bool AnswerErrorDialog();

    bool WasOfferedAChoice() const { return offeredAChoice; }

private:
    Handle<Node> WayOn();
    Handle<Node> ErrorAnswer(const std::vector<Handle<Node>>& buttons);

    std::string_view answer;
    WayHome wayHome;
    bool offeredAChoice = false;
};

} // namespace orvane::test
