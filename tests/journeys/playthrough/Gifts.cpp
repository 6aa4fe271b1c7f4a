/*
 * Collects presents and mission rewards by pressing the button for all of them, again and again,
 * until it no longer works.
 */
#include "tests/journeys/playthrough/Gifts.h"

#include "game/ui/layers/LayerController.h"
#include "tests/journeys/playthrough/Ways.h"
#include "tests/support/Lists.h"

namespace orvane::test {

namespace {

void TakeAll() {
    while (Works("AllButton")) {
        Tap("AllButton");
        // The dialog must have come before it can be closed; closing too early would leave it over
        // the button.
        RunUntil({"a dialog tells of it", [] { return LayerController::DialogCount() > 0; }});
        CloseDialogs();
    }
}

} // namespace

void TakePresents() {
    if (!Shown("PresentButton/Badge/Text")) return;
    GoTo("PresentBoxScene", "PresentButton");
    TakeAll();
    GoHome();
}

void TakeMissionRewards() {
    if (!Shown("ChallengeButton/Badge/Text")) return;
    GoTo("ChallengeScene", "ChallengeButton");
    // Each kind has its own list, so the button is tried anew for each.
    for (const char* kind : {"NormalButton", "DailyButton", "EventButton"}) {
        Tap(kind);
        TakeAll();
    }
    GoHome();
}

} // namespace orvane::test
