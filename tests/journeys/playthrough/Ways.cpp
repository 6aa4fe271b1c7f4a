/*
 * Moves the player between home and the other scenes by pressing buttons on the screen. The
 * conditional presses rest on one lookup, which yields a button only while the player may act, so
 * they can be tried at every step without harm. The way home from an unknown place is a chain of
 * such attempts in a fixed order, repeated until home is reached.
 */
#include "tests/journeys/playthrough/Ways.h"

#include "game/screens/tutorial/TutorialDirector.h"
#include "game/ui/layers/LayerController.h"
#include "tests/journeys/playthrough/QuestTrip.h"
#include "tests/support/Gacha.h"
#include "tests/support/PatientPlayer.h"
#include "tests/support/Pupil.h"
#include "tests/support/Road.h"

namespace orvane::test {

namespace {

// Its name, perhaps after that of something around it. Several buttons may be called so, as when two dialogs lie over
// each other.
Handle<Node> FindOffered(std::string_view path) {
    if (!PlayerMayAct() || !World::Current().FindActive(path)) return nullptr;
    const std::size_t slash = path.find('/');
    // Only the first slash splits. For "Dialog/CloseButton" the name must be "CloseButton" and the
    // button's path must contain "/Dialog/" somewhere, so the dialog need not be its direct
    // parent.
    const std::string around = slash == path.npos ? "/" : fmt::format("/{}/", path.substr(0, slash));
    const std::string_view name = slash == path.npos ? path : path.substr(slash + 1);
    for (const Handle<Node>& button : OfferedButtons())
        if (button->Name() == name && button->Path().contains(around)) return button;
    return nullptr;
}

} // namespace

void GoTo(std::string scene, std::string_view button) {
    Tap(button);
    ArriveAt(std::move(scene));
    FollowTutorial({"the scene has explained itself",
                    [] { return TutorialDirector::Instance().IsFinishedScenario() && PlayerMayAct(); }});
}

void GoHome() {
    Tap("HomeButton");
    PatientPlayer().PressOnUntilHome();
}

void FindTheWayHome() {
    QuestTrip underWay(QuestTrip::Style::ByHand);
    const auto goOn = [&] {
        if (Scene("LotteryProductionScene")) return TapScreen(), true;
        if (!TutorialDirector::Instance().IsFinishedScenario() && DoAsTold()) return true;
        // Tried from left to right, and any_of stops at the first that was pressed, so an open
        // question is answered before HomeButton is reached for.
        constexpr std::string_view ways[] = {
            "YesButton",         "AllScreenButton",         "OkButtonBase", "UpperTapArea", "HomeButton",
            "LotteryBackButton", "CharacterLimitBreakPanel"};
        return underWay.PlayOn() || std::ranges::any_of(ways, PressIfOffered);
    };
    PatientPlayer(PatientPlayer::retry, {.act = goOn}).PressOnUntilHome();
}

bool IsOffered(std::string_view button) {
    return bool(FindOffered(button));
}

bool PressIfOffered(std::string_view button) {
    const Handle<Node> part = FindOffered(button);
    if (part) Tap(*part);
    return bool(part);
}

void CloseDialogs() {
    // The condition itself presses: a check that finds an OK button taps it and reports false, so
    // the dialogs are counted only once no such button is offered.
    RunUntil({"no dialog is open",
              [] { return !PressIfOffered("OkButton") && LayerController::DialogCount() == 0 && PlayerMayAct(); }});
    Step(2);
}

} // namespace orvane::test
