/*
 * Launches the client against the scripted server with bare scenes, and steps, reads and taps on
 * behalf of the shell tests. A plain scene passes through an empty, a fade-in and a run state, so
 * RunsInto can tell a live scene from one that is still appearing. The diary is held by a service
 * and not by a controller, and so survives the changes of scene it records.
 */
#include "tests/game/shell/ShellTest.h"

#include "engine/scene/ElementType.h"
#include "game/shell/flow/CommonSceneStates.h"
#include "tests/support/Content.h"
#include "tests/support/Journey.h"
#include "tests/support/Road.h"
#include "tests/support/TestDate.h"

namespace orvane::test {

namespace {

// Makes the controller known under this name, so that the templates in Launch can use it as an
// element.
const auto plainSceneElement = ElementType::Behaviour<PlainSceneController>("PlainSceneController");

struct ControllerDiary {
    std::vector<std::string> lines;
};

} // namespace

std::vector<std::string>& PlainSceneController::Diary() {
    return Service<ControllerDiary>().lines;
}

void PlainSceneController::SceneStart() {
    // Kept for SceneDestroy, when the current name need not be this scene's any more.
    scene = World::Current().SceneName();
    Diary().push_back("start " + scene);

    SceneProcStateMachine& machine = StateMachine();
    auto& start = machine.Add<CommonSceneEmptyState>();
    machine.Chain({&start, &machine.Add<CommonSceneFadeInState>(), &machine.Add<CommonSceneRunState>()});
    machine.SetDefaultState(start);
}

void PlainSceneController::SceneDestroy() {
    Diary().push_back("destroy " + scene);
}

bool PlainSceneController::IsRunning() {
    return StateMachine().IsIn<CommonSceneRunState>();
}

ShellTest::ShellTest() {
    server.SetTime(testDate);
}

void ShellTest::Launch(std::string firstScene) {
    const std::string plain = "<Template name=\"Scene\"><PlainSceneController/></Template>";
    // Mounted before the launch, which already needs the first scene. Scenes not named here, such
    // as LogoScene, keep their real templates.
    MountFiles({{"TitleScene.xml", plain},
                {"LoginBonusScene.xml", plain},
                {"MyPageScene.xml", plain},
                {"QuestScene.xml", plain},
                {"QuestResultScene.xml", plain},
                {"PartyScene.xml", plain},
                {"RentalUnitSelectScene.xml", plain},
                {"QuestMapScene.xml", plain}});
    ASSERT_TRUE(Client::Launch({server.ApiAddress(), server.AssetAddress(), std::move(firstScene)}));
    Step();
}

void ShellTest::LaunchInto(std::string firstScene) {
    // Passed as a copy, since the name is needed again for the wait.
    Launch(firstScene);
    ASSERT_TRUE(RunsInto(firstScene));
}

bool ShellTest::RunsInto(std::string_view scene) {
    // The name is compared first: Screen dereferences the controller, and a scene without a plain
    // one may be current while stepping.
    return StepUntil([scene] { return World::Current().SceneName() == scene && Screen().IsRunning(); });
}

// The current scene must be a plain one; there is no check for a missing controller.
PlainSceneController& ShellTest::Screen() {
    return *World::Current().Scene().GetBelow<PlainSceneController>();
}

void ShellTest::Answer(std::string_view text, std::string_view label) {
    // Steps until the text can be read, so the caller need not know when the dialog opens.
    RunUntil(Reads(std::string(text)));
    TapLabel(label);
    StepSeconds(0.2); // It scales out.
}

int ShellTest::CallsOf(std::string_view path) const {
    return CountCalls(server, path);
}

} // namespace orvane::test
