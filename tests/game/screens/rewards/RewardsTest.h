/*
 * Gives reward tests a running game whose scene they can fill themselves.
 */
#pragma once

#include "game/media/assets/PathConstant.h"
#include "game/screens/rewards/loginbonus/LoginBonusUIController.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/Content.h"
#include "tests/support/Journey.h"

#include <gtest/gtest.h>

namespace orvane::test {

// An empty, uncovered scene after the first load, with the master data and the rewards' looks.
class RewardsTest : public testing::Test {
protected:
    // The first load has to reach its last scene before that scene's nodes are destroyed, or they
    // would still be built afterwards. Waiting for the cover keeps it from lying over the nodes
    // that a test taps.
    RewardsTest() {
        journey.WarmDevice();
        RunUntil(Scene("LoginBonusScene"));
        World::Current().Scene().DestroyChildren();
        LayerController::SceneFadeIn(true);
        RunUntil({"the cover is open", LayerController::IsSceneFadeInFinish});
        for (const char* path : {LoginBonusUIController::AssetPath, PathConstant::Common::UI::IconFrame::Path,
                                 "ab/ui/restbonus/restbonus.ab"})
            MountArchive(path);
    }

    static Node& Stage() { return World::Current().Scene(); }

    // Declared before the owner, so it is built first and destroyed last, after the owner's
    // connections are gone.
    Journey journey{"InitLoadScene"};
    Owner owner;
};

} // namespace orvane::test
