#include "tests/journeys/playthrough/Ways.h"

#include "game/screens/tutorial/TutorialDirector.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Pupil.h"
#include "tests/support/Road.h"

namespace orvane::test {

void GoTo(std::string scene, std::string_view button) {
    Tap(button);
    ArriveAt(std::move(scene));
    FollowTutorial({"the scene has explained itself",
                    [] { return TutorialDirector::Instance().IsFinishedScenario() && PlayerMayAct(); }});
}

void GoHome() {
    Tap("HomeButton");
    ArriveAt("MyPageScene");
}

void CloseDialogs() {
    RunUntil({"no dialog is open", [] {
                  if (LayerController::DialogCount() == 0) return bool(PlayerMayAct());
                  if (PlayerMayAct()) Tap("OkButton");
                  return false;
              }});
    Step(2);
}

} // namespace orvane::test
