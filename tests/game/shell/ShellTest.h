#pragma once

#include "engine/scene/World.h"
#include "game/shell/Client.h"
#include "game/shell/flow/SceneBaseController.h"
#include "tests/support/TestServer.h"

#include <gtest/gtest.h>

namespace orvane::test {

// A screen made of nothing but the common states.
class PlainSceneController : public SceneBaseController {
public:
    bool IsRunning();

    // What the controllers of this run did, such as "start MyPageScene".
    static std::vector<std::string>& Diary();

private:
    void SceneStart() override;
    void SceneDestroy() override;

    std::string scene;
};

// Runs the real shell with plain screens in the place of the game's, so that its tests depend on none of them.
class ShellTest : public testing::Test {
protected:
    ShellTest();

    // Up to the first step of the scene.
    void Launch(std::string firstScene);
    // Up to the run state of that plain scene.
    void LaunchInto(std::string firstScene);
    [[nodiscard]] static bool RunsInto(std::string_view scene);

    static PlainSceneController& Screen();
    // Waits for a dialog with that text, and presses the button with that label.
    static void Answer(std::string_view text, std::string_view label);

    int CallsOf(std::string_view path) const;

    TestServer server{{}};
};

} // namespace orvane::test
