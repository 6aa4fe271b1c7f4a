/*
 * Checks the table of scenes and the changes that follow it. The SceneTable tests read the table
 * alone, first single ways and then the whole graph from the logo on. The others launch the shell
 * and fire triggers at a controller: ChangeScene tells at once whether a change has begun, and
 * further steps carry it through to the next scene. Changes are made to fail by unmounting the
 * archive with the scene templates.
 */
#include "game/shell/flow/SceneFlow.h"

#include "engine/data/AssetLibrary.h"
#include "engine/ui/Image.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "tests/game/shell/ShellTest.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

namespace orvane::test {
namespace {

using Trigger = SceneFlow::Trigger;
using SceneFlowTest = ShellTest;

TEST(SceneTable, KnowsWhereEachTriggerLeads) {
    // "nowhere" stands for an empty result, which is right for a scene that has no way for the
    // trigger.
    const struct {
        const char* scene;
        Trigger trigger;
        const char* target;
    } cases[] = {
        {"PvpLogMvpScene", Trigger::Back, "PvpLogMapScene"}, {"EasyTalkScene", Trigger::Back, "QuestScene"},
        {"ShopScene", Trigger::Migration, "MigrationScene"}, {"QuestMapScene", Trigger::Title, "nowhere"},
        {"SoundTestScene", Trigger::Back, "nowhere"},
    };
    for (const auto& [scene, trigger, target] : cases)
        EXPECT_EQ(SceneFlow::Target(scene, trigger).value_or("nowhere"), target) << scene;

    // Case does not matter, but the name must be complete: "Multi" is merely the beginning of one.
    EXPECT_EQ(SceneFlow::ParseTrigger("multitop"), Trigger::MultiTop);
    EXPECT_EQ(SceneFlow::ParseTrigger("Multi"), std::nullopt);
}

TEST(SceneTable, EverySceneThatCanBeReachedHasAWayHome) {
    // The vector is both the queue and the list of scenes seen. It grows while it is walked, so
    // the loop goes by index and reads the size anew; the walk ends because no scene is added
    // twice.
    const auto reachableFrom = [](std::string_view first) {
        std::vector<std::string_view> scenes{first};
        for (std::size_t index = 0; index < scenes.size(); ++index)
            for (const auto& [trigger, next] : SceneFlow::Find(scenes[index]).ways)
                if (std::ranges::count(scenes, next) == 0) scenes.push_back(next);
        return scenes;
    };
    const auto scenes = reachableFrom("LogoScene");
    EXPECT_EQ(scenes.size(), 38); // Three more are entered only by a direct jump.
    // A scene occurs at most once in the result, so a count of 1 means that it was reached.
    for (const auto scene : scenes) EXPECT_EQ(std::ranges::count(reachableFrom(scene), "MyPageScene"), 1) << scene;
}

TEST_F(SceneFlowTest, TheFirstTriggerLeadsOnAndTheParameterTravelsAlong) {
    LaunchInto("MyPageScene");
    EXPECT_EQ(Screen().GetHeaderSceneName().PlainText(), "マイページ");
    // Kept for this scene while another one runs, and read again at the end after coming back.
    Screen().SetSceneStateParam(7);
    EXPECT_TRUE(Screen().ChangeScene(Trigger::Quest));
    // The first change is already under way, so a second trigger is turned down and cannot
    // redirect it.
    EXPECT_FALSE(Screen().ChangeScene(Trigger::Party));
    EXPECT_TRUE(InputLock::IsLock());

    ASSERT_TRUE(RunsInto("QuestScene"));
    EXPECT_FALSE(InputLock::IsLock());
    EXPECT_EQ(SceneBaseController::DestroySceneName(), "MyPageScene");
    // The old scene is destroyed before the new one starts, so the two never run side by side.
    EXPECT_EQ(PlainSceneController::Diary(),
              (std::vector<std::string>{"start MyPageScene", "destroy MyPageScene", "start QuestScene"}));

    Screen().OnClickHeaderBackButton();
    ASSERT_TRUE(RunsInto("MyPageScene"));
    EXPECT_EQ(std::any_cast<int>(Screen().GetSceneStateParam()), 7);
}

struct UntidySceneController : SceneBaseController {
    void SceneStart() override {}
    // Thrown while the scene is being left; the change has to reach its target all the same.
    void OnLeave() override { throw std::runtime_error("cannot clean up"); }
};

TEST_F(SceneFlowTest, AnErrorInItsCleaningUpDoesNotKeepTheScene) {
    LaunchInto("MyPageScene");
    auto& scene = World::Current().Scene().AddChild("Untidy").Add<UntidySceneController>();
    Step();
    const ExpectedError expected("cannot clean up");
    Guard::Run(scene, [&scene] { scene.ChangeScene(Trigger::Quest); });
    EXPECT_TRUE(RunsInto("QuestScene"));
}

TEST_F(SceneFlowTest, ATriggerThatLeadsNowhereLeavesTheScreenLive) {
    LaunchInto("MyPageScene");
    AssetLibrary::Unmount(*AssetLibrary::FindArchive("ab/builtin/scenes.ab"));
    // Two different failures: Novel has no way in the table, while Shop has one whose template
    // went with the archive.
    const ExpectedError unknown("Novel: it has no such transition"), missing("ShopScene has no template");
    EXPECT_FALSE(Screen().ChangeScene(Trigger::Novel));
    EXPECT_FALSE(Screen().ChangeScene(Trigger::Shop));
    // Both attempts fail before the cover closes, so the player still has the old screen.
    EXPECT_FALSE(LayerController::IsCovered());
    // QuestScene is among the plain templates that Launch mounts as files, so it does not need the
    // archive.
    EXPECT_TRUE(Screen().ChangeScene(Trigger::Quest));
}

TEST_F(SceneFlowTest, AMissingSceneUnderTheCoverLeadsToTheTitle) {
    LaunchInto("MyPageScene");
    AssetLibrary::Unmount(*AssetLibrary::FindArchive("ab/builtin/scenes.ab"));
    // With the cover already closed there is no visible screen to stay on, hence the dialog with
    // the way to the title.
    LayerController::SceneFadeOut(true);
    const ExpectedError expected("ShopScene has no template");
    EXPECT_FALSE(Screen().ChangeScene(Trigger::Shop));
    Answer("エラーが発生しました", "タイトルへ");
    EXPECT_TRUE(RunsInto("TitleScene"));
}

TEST_F(SceneFlowTest, TheNoticeSceneOpensAndIsLeftByTheHeader) {
    // This scene has no plain template, so LaunchInto, which waits for a PlainSceneController,
    // cannot be used.
    Launch("NoticeScene");
    ASSERT_TRUE(StepUntil(LayerController::IsSceneFadeInFinish));
    World::Current().Scene().GetBelow<SceneBaseController>()->OnClickHeaderBackButton();
    EXPECT_TRUE(RunsInto("MyPageScene"));
}

class LogoSceneTest : public ShellTest {
protected:
    // Looked up at each call and dereferenced, so it may be called only while the logo scene is
    // there.
    static const Image& Logo() { return *World::Current().Scene().Find<Image>("Logo"); }
};

TEST_F(LogoSceneTest, ShowsEachLogoForTwoSecondsAndThenTheTitle) {
    Launch("LogoScene");
    // The clock of this test: half faded in at 0.25 seconds, the first picture at 1, the second
    // logo at 3, and at 3.9 still no cover.
    StepSeconds(0.25);
    EXPECT_NEAR(Logo().Alpha(), 0.5, 0.1);
    StepSeconds(0.75);
    Picture("logo-1");
    StepSeconds(2);
    EXPECT_EQ(Logo().GetSprite()->Name(), "orvane_logo");
    Picture("logo-2");
    StepSeconds(0.9);
    EXPECT_FALSE(LayerController::IsCovered());
    EXPECT_TRUE(StepUntil([] { return World::Current().SceneName() == "TitleScene"; }, 1));
}

TEST_F(LogoSceneTest, ATapSkipsOnceTheFirstLogoHasAppeared) {
    Launch("LogoScene");
    // Too early: the first logo has not appeared yet, so the tap has no effect and is not
    // remembered either.
    Tap(Vec2{});
    StepSeconds(0.6);
    EXPECT_FALSE(LayerController::IsCovered());

    Tap(Vec2{});
    Step();
    EXPECT_TRUE(LayerController::IsCovered());
    // The skip closes the cover over the first logo as it stands and does not switch to the
    // second.
    EXPECT_EQ(Logo().GetSprite()->Name(), "workshop_mark");
    EXPECT_EQ(Logo().Alpha(), 1);
    EXPECT_TRUE(RunsInto("TitleScene"));
}

} // namespace
} // namespace orvane::test
