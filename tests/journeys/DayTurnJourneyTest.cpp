/*
 * Lets a day end while the player is busy and checks when the list on the screen is asked for
 * again. The journey starts ten seconds before the day is over, and the calls for the list are
 * counted under a held finger, an open dialog and a closed cover in turn. One further call is
 * awaited after the cover has opened. Each of the two lists gets its own journey, and so its own
 * clock and count.
 */
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/JapanTime.h"
#include "tests/support/QuestRoad.h"
#include "tests/support/Road.h"
#include "tests/support/TestDate.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// The lists of the day begin anew under whoever looks at them, but nothing changes under a finger or behind a question.
TEST(DayTurnJourney, TheNewDayWaitsUntilThePlayerIsFree) {
    struct List {
        const char* scene;
        const char* tab;
        const char* held;
        const char* call;
    };
    for (const auto& [scene, tab, held, call] : {
             List{"QuestScene", "Event", "ClearInfoButton", "quest/get"}, // It shows a popup while it is held.
             List{"ChallengeScene", "DailyButton", "DescriptionTextArea", "challenge/get"},
         }) {
        SCOPED_TRACE(scene);
        Journey journey(Start{});
        journey.Server().SetTime(sample::StartOfDay(testDate) + sample::daySeconds - 10);
        JumpTo(scene);
        Tap(tab);
        RunUntil(PlayerMayAct());
        const int asked = CountCalls(journey.Server(), call);
        const auto expectNothingNew = [&](const char* during) {
            StepSeconds(2);
            EXPECT_EQ(CountCalls(journey.Server(), call), asked) << during;
        };

        Press(*World::Current().FindActive(held));
        // Twelve seconds outlast the ten that were left at the start, so the day has turned before
        // the finger lifts.
        StepSeconds(12);
        expectNothingNew("a finger is down");
        // Each hindrance begins before the last one ends: the dialog opens under the finger, and
        // the cover closes before the dialog goes. A gap between them would leave the player free,
        // and the list could rightly be renewed there.
        ShowNotice({.text = "確認中"});
        Release();
        expectNothingNew("a dialog is open");
        EXPECT_FALSE(Shown("MissionCondition"));
        LayerController::SceneFadeOut(true);
        LayerController::HideAllDialog();
        expectNothingNew("the cover is closed");
        LayerController::SceneFadeIn();
        RunUntil({"the new day has come", [&] { return CountCalls(journey.Server(), call) == asked + 1; }});
        RunUntil(PlayerMayAct());
    }
}

} // namespace
} // namespace orvane::test
