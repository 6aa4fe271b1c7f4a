/*
 * Disturbs the tutorial in the ways a player or a bad script can, and checks that it still reaches
 * its end or lets the player go home. Journeys start at a chosen section, and FollowTutorial does
 * what the lessons ask until a condition holds. Restarts, refusals, stray touches and broken
 * scripts are then put in between. The lessons' marks are checked on the server, where repeated
 * requests would show, and the hand's position against what a touch there would really hit.
 */
#include "engine/data/AssetLibrary.h"
#include "engine/ui/Collider.h"
#include "engine/ui/PointerEvents.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/ui/layers/LayerController.h"
#include "sample/server/Player.h"
#include "sample/server/Rows.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Pupil.h"
#include "tests/support/Road.h"

#include <gmock/gmock.h>

#include <random>

namespace orvane::test {
namespace {

// Lessons may be cleared beyond those listed, but the quest and the strengthening must have
// happened exactly once. A lesson that was repeated after an interruption would show here as a
// second request.
void ExpectAllDoneOnce(Journey& journey) {
    const sample::Player player = journey.OnServer();
    EXPECT_THAT(player.clearedTutorials, testing::IsSupersetOf({1, 3, 5, 6, 7, 13, 14}));
    EXPECT_EQ(sample::RequireRow(player.quests, &sample::OpenQuest::quest_id, 1).clear_count, 1);
    EXPECT_EQ(CountCalls(journey.Server(), "map/start"), 1);
    EXPECT_EQ(CountCalls(journey.Server(), "character/add_exp"), 1);
}

TEST(TutorialJourney, GoesOnAfterARestartAtEachOfItsSteps) {
    Journey journey(InTutorial(Section::Draw));
    const Condition steps[] = {
        Shown("UserNameChangePanel"), Scene("LotteryProductionScene"),  Shown("QuestMapSortieDialog"),
        Shown("BattleStartConfirm"),  Shown("TutorialFlickHorizontal"), Reads("お見事"),
        Reads("攻撃する順"),          Scene("QuestResultScene"),        Shown("PlusButton1"),
        Reads("ひとまわり"),          Scene("NovelSelectScene"),        Scene("LoginBonusScene"),
    };
    // The journey goes on from the same server, so each restart tests whether the progress made up
    // to that step is enough to resume. The steps must stand in playing order, or FollowTutorial
    // would wait for a sight that has passed.
    for (const Condition& step : steps) {
        FollowTutorial(step);
        journey.Restart("InitLoadScene");
    }
    FollowTutorial(TutorialIsOver());
    ExpectAllDoneOnce(journey);
    // The first restart comes while the name is being asked for, and the name must still be sent
    // just once.
    EXPECT_EQ(CountCalls(journey.Server(), "player/change_name"), 1);
}

TEST(TutorialJourney, WhoeverDeclinesTheSortieIsLedBackToIt) {
    Journey journey(InTutorial(Section::Quest));
    FollowTutorial(Shown("TutorialTap"));
    // This is the button that the lesson does not point to.
    Tap("QuestMapSortieDialog/NoButton");
    RunUntil(Reads("出撃可能ボタンをタップ"));
    StepSeconds(1);
    Picture("tutorial_sortie_declined");
    DoAsTold();
    RunUntil(Shown("QuestMapSortieDialog/YesButton"), 3);
}

TEST(TutorialJourney, WhileSomebodySpeaksNoTouchReachesTheScreen) {
    Journey journey(InTutorial(Section::Draw));
    FollowTutorial(Reads("呼んでくれて"));
    EXPECT_TRUE(OfferedButtons().empty()) << DescribeScreen();
}

TEST(TutorialJourney, TheHandPointsWellIntoAStage) {
    Journey journey(InTutorial(Section::Quest));
    FollowTutorial(Shown("QuestMapSortieDialog"));
    FollowTutorial(Gone("QuestMapSortieDialog"));
    // The map must have finished speaking and the hand must have come to rest before its position
    // is read.
    RunUntil(LineIsQuiet());
    StepSeconds(1.5);
    const Vec2 tip = World::Current().FindActive("TutorialTap")->WorldPosition();
    // A finger does not land exactly on the tip. Points 40 units away on four sides must still hit
    // something inside the stage.
    for (const Vec2 aside : {Vec2{-40, 0}, Vec2{40, 0}, Vec2{0, -40}, Vec2{0, 40}}) {
        const Handle<Collider> hit = Collider::At(tip + aside);
        EXPECT_TRUE(hit && hit->GetNode().Path().contains("Stage_2/")) << aside.x << ", " << aside.y;
    }
}

TEST(TutorialJourney, TheHandPointsWellIntoWideParts) {
    // Each part belongs to another section, so each gets a journey of its own.
    for (const auto& [section, part] :
         {std::pair{Section::Draw, "GachaButton"}, {Section::Growth, "CharacterContent"}}) {
        Journey journey(InTutorial(section));
        FollowTutorial({"the hand shows", [&] { return Shown("TutorialTap") && Shown(part); }});
        StepSeconds(0.5);
        const Vec2 tip = World::Current().FindActive("TutorialTap")->WorldPosition();
        // The parts are wide, so it is enough to try the tip itself and 30 units to its left and
        // right.
        for (const float aside : {-30, 0, 30}) {
            const Handle<Node> hit = PointerEvents::PressTargetAt(tip + Vec2{aside, 0});
            EXPECT_TRUE(hit && hit->IsInside(*World::Current().FindActive(part))) << part << " " << aside;
        }
    }
}

TEST(TutorialJourney, StrayTapsAndFlicksNeitherSkipNorBlockIt) {
    Journey journey(InTutorial(Section::Draw));
    // The fixed seed gives the same numbers on each run, so that a failure can be repeated.
    std::mt19937 dice(1);
    // Gives x from -660 to 659 and y from -370 to 369, with the middle of the screen at 0.
    const auto somewhere = [&] { return Vec2{float(dice() % 1320) - 660, float(dice() % 740) - 370}; };
    // Passed as the condition to reach, so that it runs whenever FollowTutorial asks whether it is
    // done. The touches are a side effect of asking: about half of the times there is one, and a
    // third of those are drags.
    const auto stray = [&] {
        // Where the tutorial shows nothing, the player is free, and may well leave a battle.
        if (LayerController::GetTutorialCanvas().ChildCount() > 1 && dice() % 2 == 0)
            dice() % 3 == 0 ? Drag(somewhere(), somewhere(), 2) : Tap(somewhere());
        return bool(TutorialIsOver());
    };
    FollowTutorial({"the tutorial is over in spite of stray touches", stray});
    ExpectAllDoneOnce(journey);
}

TEST(TutorialJourney, WhoeverMeetsABrokenLessonPlaysOnFromHome) {
    Journey journey(InTutorial(Section::Draw));
    {
        const ExpectedError logged("initialTutorialScenario.lua:3");
        const AssetLibrary::Preference broken(MountFiles(
            {{"initialTutorialScenario.lua", "Common.ChangeScene{next = 'LotteryScene'}\nCommon.ShowMask()\nTlk{}"}}));
        ArriveAt("MyPageScene");
    }
    JumpTo("LotteryScene");
    EXPECT_TRUE(Reads("11連召喚")) << "There is only the tutorial's draw";
    // The failed tutorial counts as done and does not start again at the next launch.
    journey.Restart("InitLoadScene");
    ArriveAt("MyPageScene");
    EXPECT_FALSE(IsInitialTutorialRunning());
}

TEST(TutorialJourney, AnInterruptedQuestGoesOnWithoutABrokenLesson) {
    Journey journey(InTutorial(Section::Quest));
    FollowTutorial(Shown("QuestMapSortieDialog"));
    // The script fails on its first line, before it could lead anywhere. The player must come back
    // to the map nonetheless, so the way there cannot depend on the lesson.
    const ExpectedError logged("initialTutorialScenario.lua:1");
    journey.Restart("InitLoadScene");
    const AssetLibrary::Preference broken(MountFiles({{"initialTutorialScenario.lua", "Tlk{}"}}));
    ArriveAt("QuestMapScene");
}

TEST(TutorialJourney, EachSceneExplainsItselfAtTheFirstVisitOnly) {
    Journey journey(InTutorial(Section::Over, "MyPageScene"));
    ArriveAt("MyPageScene");
    std::vector<int> started;
    for (const auto& [scene, id] :
         {std::pair("PartyScene", 10002), {"StrengthScene", 10003}, {"PvpScene", 10006}, {"MultiTopScene", 10007}}) {
        JumpTo(scene);
        RunUntil(Shown("TutorialPanel"));
        StepSeconds(0.5);
        Picture(fmt::format("tutorial_{}", scene));
        started.push_back(id);
        // Compared while the panel is still open: a lesson is noted when it starts, not when it
        // ends, and in the order of the visits.
        EXPECT_EQ(AppLocalSettings::GetTutorialProgress().clearUnitTutorialIds, started);
        FollowTutorial(Gone("TutorialPanel"));
    }

    journey.Restart("InitLoadScene");
    ArriveAt("MyPageScene");
    JumpTo("PartyScene");
    // Gives a lesson time to appear, if one were to start again.
    StepSeconds(2);
    EXPECT_EQ(LayerController::GetTutorialCanvas().ChildCount(), 1); // The layer's own mask.
    EXPECT_THAT(journey.OnServer().clearedTutorials, testing::IsSupersetOf(started));
}

TEST(TutorialJourney, ATipOnTheCoverCanBePausedAtAFirstVisit) {
    Journey journey(InTutorial(Section::Over, "MyPageScene"));
    ArriveAt("MyPageScene");
    // Gives the cover a tip to show.
    MasterContainer::SetTipsMaster({.no = 1, .text = "急がばまわれ。"});
    for (const char* scene : {"PvpScene", "MultiTopScene"}) {
        // The cover closes before the scene changes, so that the new scene's lesson comes due
        // while the tip is still being read.
        LayerController::SceneFadeOut(true);
        SceneSwitcher::ChangeScene(scene);
        RunUntil(Shown("TipsPanel"));
        Tap(*World::Current().FindActive("TipsPanel/StopButton"));
        // Long enough for the scene to have opened by itself, had the stop button not held it. The
        // lesson must wait for the cover too.
        StepSeconds(5);
        EXPECT_TRUE(Shown("StoppingText"));
        EXPECT_FALSE(Shown("TutorialPanel"));
        Tap(*World::Current().FindActive("TipsPanel/LoadButton"));
        RunUntil(Shown("TutorialPanel"));
        FollowTutorial(Gone("TutorialPanel"));
    }
}

} // namespace
} // namespace orvane::test
