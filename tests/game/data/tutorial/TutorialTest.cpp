/*
 * Checks how tutorial progress from the server is merged with what the device has noted, and how
 * the master row yields a tutorial's script and start scene.
 */
#include "game/data/tutorial/Tutorial.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/server/records/AccountRecords.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

using Ids = std::vector<int>;

TEST(Tutorial, ALoginKeepsWhatTheServerHasNotHeardOfAndRepeatsNothing) {
    Tutorial tutorial;
    AppLocalSettings::SaveTutorialProgress({{10001, 10002}});

    tutorial.SetProgressTutorial({.end_flag = false, .tutorial_id_list = {1, 2}});
    EXPECT_EQ(tutorial.TutorialIds(), (Ids{1, 2}));
    EXPECT_FALSE(tutorial.Progress().IsInitialTutorialAllClear());

    // Cleared here but missing from the next server list, so the second login must not lose it.
    tutorial.Progress().SetTutorialClear(14);
    tutorial.SetProgressTutorial({.end_flag = false, .tutorial_id_list = {1, 2}});
    EXPECT_TRUE(tutorial.Progress().IsInitialTutorialAllClear());

    tutorial.SetProgressTutorial({.end_flag = true, .tutorial_id_list = {1, 2, 14, 10002}});
    // The server's ids come first, then 10001, which only the device knew. As the server already
    // lists 10002, it is not added twice, and the device's own list is emptied.
    EXPECT_EQ(tutorial.TutorialIds(), (Ids{1, 2, 14, 10002, 10001}));
    EXPECT_TRUE(AppLocalSettings::GetTutorialProgress().clearUnitTutorialIds.empty());
}

TEST(Tutorial, FindsScriptAndSceneInTheMasterRow) {
    MasterContainer::SetTutorialMaster(
        {.tutorial_id = 10005, .script_name = "shop", .script_option_json = R"({"scene":"ShopScene"})"});
    MasterContainer::SetTutorialMaster({.tutorial_id = 1, .script_name = "initial"});
    EXPECT_EQ(ProgressTutorialManager::GetTutorialScriptName(10005), "shop");
    EXPECT_EQ(ProgressTutorialManager::GetTutorialStartSceneName(10005), "ShopScene");
    // A row without script options gives an empty scene name.
    EXPECT_EQ(ProgressTutorialManager::GetTutorialStartSceneName(1), "");
}

} // namespace
} // namespace orvane::test
