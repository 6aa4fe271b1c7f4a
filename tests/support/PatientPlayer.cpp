/*
 * Finds the way home by looking at the offered buttons and pressing one at a time.
 * PressOnUntilHome steps the world until it is home, WayOn names a button, or the caller's `act`
 * has done something. An error dialog comes before any other button, and its answer is the one
 * given at construction.
 */
#include "tests/support/PatientPlayer.h"

#include "engine/base/Clock.h"
#include "game/ui/InputLock.h"

#include <stdexcept>

namespace orvane::test {

namespace {

// Looking at all the buttons costs more than a step does.
bool IsLooking() {
    return Clock::FrameCount() % 8 == 0;
}

bool IsAtHome() {
    if (!Scene("MyPageScene") || !PlayerMayAct()) return false;
    const Handle<Node> menu = World::Current().FindActive("MenuButton");
    return menu && IsWithinReach(*menu);
}

Handle<Node> Labelled(const std::vector<Handle<Node>>& buttons, std::string_view words) {
    for (const Handle<Node>& button : buttons)
        if (LabelOf(*button).contains(words)) return button;
    return nullptr;
}

Handle<Node> Named(const std::vector<Handle<Node>>& buttons, std::string_view name) {
    for (const Handle<Node>& button : buttons)
        if (button->Name() == name) return button;
    return nullptr;
}

} // namespace

void PatientPlayer::PressOnUntilHome() {
    // A round in which `act` did the work counts too, so 40 bounds both kinds of progress.
    for (int presses = 0; presses < 40; ++presses) {
        Handle<Node> next;
        bool isAtHome = false;
        RunUntil({"the screen offers a way on", [&] {
                      // The order matters: at home nothing more is looked for, and `act` is called
                      // only when no button leads on.
                      return IsLooking() &&
                             ((isAtHome = IsAtHome()) || (next = WayOn()) || (wayHome.act && wayHome.act()));
                  }});
        if (isAtHome) return;
        StepSeconds(0.6); // A player reads first; the title even ignores one who does not.
        // Looks again after the pause, as the button may have gone or another may now come first;
        // then the next round decides anew. After `act` there is no button, and nothing is tapped.
        if (next && next == WayOn()) Tap(*next);
    }
    throw std::runtime_error("The player goes round in circles.\n" + DescribeScreen());
}

bool PatientPlayer::AnswerErrorDialog() {
    Handle<Node> button;
    if (!StepUntil([&] { return IsLooking() && (button = ErrorAnswer(OfferedButtons())); }, 1.5)) return false;
    Tap(*button);
    return true;
}

Handle<Node> PatientPlayer::WayOn() {
    if (InputLock::IsLock()) return nullptr;
    const std::vector<Handle<Node>> buttons = OfferedButtons();
    if (const Handle<Node> button = ErrorAnswer(buttons)) return button;
    if (const Handle<Node> agree = Labelled(buttons, "規約を確認")) return agree;
    // The caller's words go in their order, each first as a button's name and then as part of a
    // label. An earlier word wins even if a later one is also on offer.
    for (const std::string& word : wayHome.buttons) {
        if (const Handle<Node> button = Named(buttons, word)) return button;
        if (const Handle<Node> button = Labelled(buttons, word)) return button;
    }
    for (const std::string_view name : {"OkButton", "CloseButton", "Group", "BackButton"})
        if (const Handle<Node> button = Named(buttons, name)) return button;
    return nullptr;
}

// Counts as an error dialog only when retry and a way out are offered together. "閉じる" serves as
// the way out only where "タイトルへ" is missing.
Handle<Node> PatientPlayer::ErrorAnswer(const std::vector<Handle<Node>>& buttons) {
    const Handle<Node> again = Labelled(buttons, retry);
    Handle<Node> wayOut = Labelled(buttons, giveUp);
    if (!wayOut) wayOut = Labelled(buttons, "閉じる");
    if (InputLock::IsLock() || !again || !wayOut) return nullptr;
    // Set as soon as both are seen, whether or not the button is pressed afterwards.
    offeredAChoice = true;
    return answer == retry ? again : wayOut;
}

} // namespace orvane::test
