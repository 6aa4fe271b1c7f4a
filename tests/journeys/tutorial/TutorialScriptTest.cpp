// The commands, through small scripts that play over the home screen.

#include "engine/data/AssetLibrary.h"
#include "engine/ui/Image.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/screens/tutorial/TutorialDirector.h"
#include "game/shell/flow/HttpErrorManager.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"
#include "game/waiting/battle/TutorialBattleDescriptionDialog.h"
#include "tests/support/Battles.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Pupil.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Runs small scripts through the one director, over a journey that starts at home. A test writes a
// script, plays it, and looks at what it left in the tutorial layer or whether it still waits.
// Write numbers the scripts from lesson0, so a test can tell beforehand under which name a fault
// will be logged.
class TutorialScript : public testing::Test {
protected:
    static TutorialDirector& Director() { return TutorialDirector::Instance(); }
    static bool IsOver() { return Director().IsFinishedScenario(); }
    static Node& Layer() { return LayerController::GetTutorialCanvas(); }
    static int ObjectCount() { return Layer().ChildCount() - 1; } // But for the layer's own mask.

    // The number is the count of archives so far, which keeps the names apart within a test. The
    // archive is stored because the script has to stay mounted while it may still be loaded.
    std::string Write(const std::string& script) {
        const std::string name = fmt::format("lesson{}", archives.size());
        archives.push_back(MountFiles({{name + ".lua", script}}));
        return name;
    }
    // Returns with the script possibly still waiting, which lets a test act in between. PlayToEnd
    // is for scripts that end by themselves.
    void Play(const std::string& script) { Director().StartScript(Write(script)); }
    void PlayToEnd(const std::string& script) {
        Play(script);
        RunUntil({"the script is over", IsOver});
    }

    Journey journey{Start{}};
    // Declared after the journey and therefore destroyed before it.
    std::vector<std::shared_ptr<const AssetArchive>> archives;
};

TEST_F(TutorialScript, AFaultIsLoggedWithItsLineAndLeavesTheScreenFree) {
    for (const char* fault : {"error('broken')", "Common.Dance()", "Common.ShowObject{templateName = 'Nothing'}",
                              "Common.ChangeScene{next = 'Nowhere'}", "end"}) {
        // Asked for before PlayToEnd writes the script, so the count is the number that script
        // will get.
        const ExpectedError logged(fmt::format("lesson{}.lua:3", archives.size()));
        // Input is locked and the mask shown before the fault, and the short wait puts frames in
        // between. Whatever the script had taken by then must be given back.
        PlayToEnd(fmt::format("Common.InputLock() Common.ShowMask()\nCommon.TimeWait(0.1)\n{}", fault));
        EXPECT_EQ(ObjectCount(), 0) << fault;
        RunUntil(PlayerMayAct());
    }
}

TEST_F(TutorialScript, AFailedOrMissingInitialScriptLeadsHome) {
    const ExpectedError failed("lesson0.lua:1"), missing("no script nothing");
    // One script fails on its first line and the other does not exist. Write gives the first the
    // name lesson0, which the expected error above relies on.
    for (const std::string& name : {Write("Common.ShowMask() Common.Dance()"), std::string("nothing")}) {
        // Starts away from home, so that arriving there proves a change of scene.
        JumpTo("ShopScene");
        Director().StartInitialTutorialScript(name);
        EXPECT_TRUE(Director().State().IsFinishedInitialTutorialScenario());
        ArriveAt("MyPageScene");
    }
}

TEST_F(TutorialScript, TheLibraryCannotStartScripts) {
    const ExpectedError error("The library cannot start lesson0");
    const std::string name = Write("Common.SetNextFlag(1)");
    // Puts another library first, one that tries to start the lesson itself while it is being
    // loaded. Doubled braces come out of the formatting as single ones.
    const AssetLibrary::Preference first(
        MountFiles({{"tutorialLibrary.lua", fmt::format("Common.StartTutorial{{name = '{}'}}", name)}}));
    Director().StartScript(name);
    EXPECT_EQ(error.Count(), 1);
    // The attempt was refused once, and the script that was really asked for has run.
    EXPECT_EQ(Director().nextFlagCount, 1);
}

// Unlike the faults above, these are commands that exist but are called with a wrong argument or
// in the wrong place. They are logged, and the script is not ended by them.
TEST_F(TutorialScript, AWrongCallIsLoggedWithItsLineAndTheScriptGoesOn) {
    for (const char* call :
         {"Common.TutorialStepWait('Dance')", "Common.ShowFlick()", "Common.HideTutorialUi()",
          "QuestBattle.QuestBattlePause()", "QuestBattle.QuestBattleRunWait()", "QuestBattle.StartQuest{quest_id = 77}",
          "Strength.StrengthCharacterListScrollDisable()"}) {
        const ExpectedError logged(fmt::format("lesson{}.lua:2", archives.size()));
        PlayToEnd(fmt::format("Common.SetNextFlag(0)\n{}\nCommon.SetNextFlag(1)", call));
        EXPECT_EQ(Director().nextFlagCount, 1) << call;
    }
}

TEST_F(TutorialScript, OnlyTheRightTouchEndsAWait) {
    Play("Common.ShowMask() Common.InputWait{x = -100, y = 50, w = 100, h = 60, anchor = 'right'}");
    // The area is anchored to the right edge at 667, and 667 - 100 gives 567. The tap at -100
    // below is where it would lie without the anchor.
    const Vec2 inside{567, 50};
    Tap(Vec2{-100, 50});
    // A touch that begins inside and ends outside does not count, nor does one the other way
    // round.
    Drag(inside, {0, 0});
    Drag(Vec2{0, 0}, inside);
    EXPECT_FALSE(IsOver());
    Tap(inside);
    EXPECT_TRUE(IsOver());

    Play("Common.ShowFlick{direct = 'down'} Common.FlickWait{direct = 'down'}");
    StepSeconds(0.4);
    Picture("tutorial_flick_down");
    // In turn too short, too slow, too slanted and in the wrong direction. Down is negative y
    // here.
    Drag(Vec2{}, {0, -10});
    Drag(Vec2{}, {0, -200}, 30);
    Drag(Vec2{}, {100, -100});
    Drag(Vec2{}, {0, 100});
    EXPECT_FALSE(IsOver());
    // Leans 60 to the side on 100 downwards, which is still near enough to straight down, where
    // 100 on 100 was not.
    Drag(Vec2{}, {60, -100});
    EXPECT_TRUE(IsOver());
}

TEST_F(TutorialScript, HintsLetTouchesPassAndAMaskOnlyThroughItsHole) {
    StepSeconds(1); // The header comes in.
    // The mask is opened at the button's place, and the finger and the image are laid right on top
    // of it. Three objects then lie there, yet the button must be the one thing that can still be
    // pressed.
    PlayToEnd(R"(local place = Screen.Locate{part = "MenuButton"}
                 Common.ShowMask(place) Common.ShowFinger(place)
                 Common.ShowImage{image = "img_ch00003", x = place.x, y = place.y})");
    ASSERT_EQ(ObjectCount(), 3);
    ASSERT_EQ(OfferedButtons().size(), 1);
    EXPECT_EQ(OfferedButtons().front()->Name(), "MenuButton");
}

TEST_F(TutorialScript, ObjectsArePlacedChangedAndFaded) {
    // UpdateObject changes what it is given and keeps the rest: x goes from 10 to 30 while y stays
    // 20, and sy becomes 2 while sx stays 1. FadeIn takes over the object that FadeOut returns,
    // and InputUnLock gets the lock that InputLock returned.
    PlayToEnd(R"(assert(Common.ShowImage{image = "nothing"} == nil)
                 local image = Common.ShowImage{image = "star_on", x = 10, y = 20, anchor = "top"}
                 Common.UpdateObject{obj = image, x = 30, a = 0.5, sy = 2}
                 Common.ShowObject{templateName = "TutorialTap", x = 40, anchor = "left"}
                 Common.FadeIn{obj = Common.FadeOut{r = 1, time = 0.2}, g = 1, time = 0.2}
                 Common.ShowTutorialUi{descriptionImage = "battle_ChronoGear_BT", talkName = "ミナ", talkText = "見て！",
                                       leftCharaVisible = true, leftTalkCharaImageCharaId = 3, leftCharaFaceType = 1}
                 Common.InputUnLock(Common.InputLock()))");
    Picture("tutorial_panel");
    const Node& image = *Layer().Child("ScenarioImage");
    EXPECT_EQ(image.LocalPosition(), (Vec2{30, 20}));
    EXPECT_EQ(image.Scale(), (Vec2{1, 2}));
    EXPECT_EQ(image.Get<Image>()->Alpha(), 0.5f);
    // The left edge is at -667, and 40 further in is -627.
    EXPECT_EQ(Layer().Child("TutorialTap")->LocalPosition(), (Vec2{-627, 0}));
    // The fade has gone from red to green and ended fully transparent, as one object under its
    // later name.
    EXPECT_EQ(Layer().Child("FadeIn")->Get<Image>()->GetColor(), (Color{0, 1, 0, 0}));
    EXPECT_EQ(Layer().Find<Image>("CharacterLeftImage")->GetSprite(), Sprite::Named("img_ch00003_joy"));
    // The image, the finger, the single fade and the panel. The image that does not exist has left
    // nothing behind.
    EXPECT_EQ(ObjectCount(), 4);
    EXPECT_FALSE(InputLock::IsLock());
}

TEST_F(TutorialScript, AStepCountsOnceAndASubScriptHoldsItsCaller) {
    Tutorial& state = Director().State();
    // The sub-script first tries to start a third script, which is refused and logged while it
    // goes on. Then it waits twice for the same step, in two different ways.
    const std::string sub = Write(R"(assert(Common.GetScriptPlaySceneName() == "MyPageScene")
                                     Common.StartTutorial{name = "unitTutorialParty"}
                                     QuestMap.QuestMapRunWait() Common.TutorialStepWait("QuestMapRunReady"))");
    const ExpectedError waitsForItself("cannot start while another script runs");
    Director().StartInitialTutorialScript(Write(fmt::format("Common.StartTutorial{{name = '{}'}}", sub)));
    // One report may end one wait only. After the first the second wait still holds the
    // sub-script, and with it the caller, so the check at the top passes both times. The second
    // report lets both scripts end.
    for (int report = 0; report < 2; ++report) {
        EXPECT_FALSE(state.IsFinishedInitialTutorialScenario());
        state.SetTutorialStep(Tutorial::Step::QuestMapRunReady);
        Step(3);
    }
    EXPECT_TRUE(state.IsFinishedInitialTutorialScenario());
}

TEST_F(TutorialScript, EachWaitEndsWithWhatItWaitsForOnly) {
    using enum Tutorial::Step;
    const std::pair<const char*, Tutorial::Step> stepWaits[] = {
        {"QuestMap.QuestMapRunWait()", QuestMapRunReady},
        {"QuestMap.QuestMapPartySortieWait()", QuestMapPartySortieButtonTap},
        {"QuestBattle.QuestBattleBossStageWait()", QuestBattleBossStageStart}};
    for (const auto& [wait, step] : stepWaits) {
        Play(wait);
        // The first report is of another step. The check on the second turn shows that it did not
        // end the wait.
        for (const Tutorial::Step reported : {QuestResultOk, step}) {
            EXPECT_FALSE(IsOver()) << wait;
            Director().State().SetTutorialStep(reported);
            Step(2);
        }
        EXPECT_TRUE(IsOver()) << wait;
    }

    // The first wait is met by the flag just set, so the script stands at the second.
    Play("Common.SetNextFlag(1) Common.NextFlagWait(1) Common.NextFlagWait(2)");
    Step(2);
    EXPECT_FALSE(IsOver());
    Director().nextFlagCount = 2; // As the other script may do.
    Step();
    EXPECT_TRUE(IsOver());

    // The journey is already at home, which ends the first wait at once. The second must hold
    // until the other scene is there.
    Play("Common.WaitCurrentScene('MyPageScene') Common.WaitCurrentScene('PartyScene')");
    Step(2);
    EXPECT_FALSE(IsOver());
    JumpTo("PartyScene");
    RunUntil({"the wait is over", IsOver}, 1);
}

TEST_F(TutorialScript, TheWayToTheTitleEndsAScriptWithAllThatItWaitsFor) {
    Play("Common.ShowMask() MyPage.UserNameChange()");
    Step();
    // Ends the script at once, without a frame in between, though it is waiting for the name.
    // Neither the mask nor a dialog may be carried over to the title.
    HttpErrorManager::BackToTitleScene();
    EXPECT_TRUE(IsOver());
    RunUntil(TitleIsOpen());
    EXPECT_EQ(ObjectCount() + LayerController::DialogCount(), 0);
}

TEST_F(TutorialScript, ItWorksTheBattle) {
    EnterBattle(journey, {});
    BeginBattle();
    PlayToEnd("QuestBattle.ShowPlayerStandbyEffect{memberId = 0} Common.TimeWait(0.9)"
              "QuestBattle.QuestBattleInputAttack{memberId = 1}");
    // Only the member named in the command has attacked.
    EXPECT_TRUE(PresentBattle().actions.IsWaitingForInput(0));
    EXPECT_FALSE(PresentBattle().actions.IsWaitingForInput(1));
    // Without a memberId the attack goes to member 0, who was still waiting. The gear then changes
    // to Shield, the locked button can no longer be located, and the last change comes after the
    // input lock and must have no effect.
    PlayToEnd(R"(local battle = QuestBattle
                 battle.QuestBattleInputAttack{} battle.QuestBattleGearChange("Shield")
                 battle.QuestBattleSetGearGauge(10000) battle.QuestBattleGearGaugeMaxWait()
                 battle.QuestBattleUiActionButtonLock() assert(not Screen.Locate{part = "PauseBtn"})
                 battle.QuestBattleInputLock() battle.QuestBattleGearChange("BulletTime"))");
    EXPECT_FALSE(PresentBattle().actions.IsWaitingForInput(0));
    EXPECT_EQ(PresentBattle().gear.GetMode(), GearMode::Shield);
    // The same change works as soon as the lock is lifted.
    PlayToEnd("QuestBattle.QuestBattleInputUnLock() QuestBattle.QuestBattleGearChange('BulletTime')");
    EXPECT_TRUE(PresentBattle().gear.GetBulletTime());
}

TEST_F(TutorialScript, TheFirstScriptSaysWhatThePlayerMayWorkInABattle) {
    EnterBattle(journey, {});
    BeginBattle();
    // The script stops at each flag, so that the test can try the gear first under the locks and
    // then without them. The last wait keeps the script running during the second try, which shows
    // that the unlocking did it and not the script's end.
    Director().StartInitialTutorialScript(Write(R"(
        local support = {part = "SupportOpen"}
        QuestBattle.QuestBattleGearChangeLock() QuestBattle.QuestBattleGaugeButtonLock()
        assert(not Screen.Locate(support))
        Common.NextFlagWait(1)
        QuestBattle.QuestBattleGearChangeUnLock() QuestBattle.QuestBattleGaugeButtonUnLock()
        assert(Screen.Locate(support))
        Common.NextFlagWait(2))"));
    // The same flick is made twice: under the lock the mode stays Charge, and after it Accel
    // follows.
    FlickGear({-1, 0});
    EXPECT_EQ(PresentBattle().gear.GetMode(), GearMode::Charge);
    Director().nextFlagCount = 1;
    Step(2);
    FlickGear({-1, 0});
    EXPECT_EQ(PresentBattle().gear.GetMode(), GearMode::Accel);
}

TEST_F(TutorialScript, TheBattleDescriptionOffersOkOnItsLastPage) {
    using Dialog = TutorialBattleDescriptionDialog;
    const Handle<Dialog> dialog = Dialog::Create(Dialog::TutorialStep::GearChange);
    dialog->Show();
    // Three steps lead from the first page to the fourth. The button is checked before each step,
    // so it must be missing on the first three pages.
    for (const char* title : {"チャージモード", "アクセルモード", "ギアのまとめ"}) {
        EXPECT_TRUE(Gone("Front/OkButton"));
        Tap("TutorialBattleDescriptionDialog/NextArrow");
        RunUntil(Reads(title));
    }
    Picture("tutorial_battle_description");
    EXPECT_TRUE(Shown("battle_tutorial_5") && Gone("battle_tutorial_4"));
    Tap("Front/OkButton");
    RunUntil(Gone("TutorialBattleDescriptionDialog"));
}

} // namespace
} // namespace orvane::test
