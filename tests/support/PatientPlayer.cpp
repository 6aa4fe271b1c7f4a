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

} // namespace

PatientPlayer::PatientPlayer(std::string_view answer) : answer(answer) {
    for (const char* words : {"onHttpComplete", "Request was Fatal", "Receive Failed", "is damaged"})
        failureReports.emplace_back(words, ExpectedError::Need::MayCome);
}

void PatientPlayer::PressOnUntilHome() {
    for (int presses = 0; presses < 20; ++presses) {
        Handle<Node> next;
        RunUntil({"the screen offers a way on", [&] { return IsLooking() && (IsAtHome() || (next = WayOn())); }});
        if (!next) return;
        StepSeconds(0.6); // A player reads first; the title even ignores one who does not.
        if (next && next == WayOn()) Tap(*next);
    }
    throw std::runtime_error("The player goes round in circles.\n" + DescribeScreen());
}

Handle<Node> PatientPlayer::WayOn() {
    if (InputLock::IsLock()) return nullptr;
    const std::vector<Handle<Node>> buttons = OfferedButtons();
    const auto labelled = [&](std::string_view words) -> Handle<Node> {
        for (const Handle<Node>& button : buttons)
            if (LabelOf(*button).contains(words)) return button;
        return nullptr;
    };
    if (labelled(retry) && labelled(giveUp)) {
        offeredAChoice = true;
        return labelled(answer);
    }
    if (const Handle<Node> agree = labelled("規約を確認")) return agree;
    for (const std::string_view name : {"OkButton", "CloseButton", "Group"})
        for (const Handle<Node>& button : buttons)
            if (button->Name() == name) return button;
    return nullptr;
}

} // namespace orvane::test
