#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Node.h"
#include "game/data/tutorial/ProgressTutorialManager.h"

namespace orvane {

// What the screens know of the tutorial: its progress, and the steps that they report to it. It lives across scenes, as
// `GlobalMemoryData::TutorialManager`. It plays no scripts, so to the screens the tutorial is always over; the progress
// that it keeps for the server is true all the same.
class Tutorial : public Component {
public:
    // The moments that a script can wait for.
    enum class Step {
        LotteryButtonTap,
        LotteryResultButtonTap,
        QuestMapRunReady,
        QuestMapShowPartySortieDialog,
        QuestMapPartySortieButtonTap,
        QuestMapStageTap,
        QuestMapStageYesTap,
        QuestResultOk,
        StrengthCharacterIconSelect,
        StrengthCharacterIconTap,
        StrengthShowCharacterDetail,
        StrengthButtonTap,
        StrengthMaterialTap,
        StrengthExecuteButtonTap,
        QuestBattleBossStageStart,
        MenuStrengthButtonTap,
        MenuButtonTap,
        MenuNovelButtonTap,
        None,
    };

    Tutorial() : Component(UpdatePhase::Tutorial) {}

    // Takes over the record of a login. What was cleared here and has not reached the server yet is kept.
    void SetProgressTutorial(const api::Tutorial& record);
    // Before the login of another account is taken over: cleared tutorials belong to the one that cleared them.
    void ForgetProgress();
    ProgressTutorialManager& Progress() { return progress; }
    // Sent with every request.
    const std::vector<int>& TutorialIds() const { return progress.TutorialIsClears(); }

    // Only tests turn this on, as long as no script is played.
    void SetInitialScenarioRunning(bool value) { initialScenarioRuns = value; }
    bool IsInitialTutorialAllClear() const { return !initialScenarioRuns; }
    bool IsFinishedInitialTutorialScenario() const { return !initialScenarioRuns; }
    bool IsFinishedScenario() const { return true; }

    // The last report counts.
    void SetTutorialStep(Step step, Handle<Node> object = nullptr);
    Step NowStep() const { return nowStep; }
    Handle<Node> StepUseObj() const { return stepUseObj; }

    // While the first script runs, it may forbid the player to change a battle's gear.
    bool isLockModeChange = false;

    void StopScript();
    // All that the tutorial shows is to be removed.
    Signal<> ScriptStopped;

private:
    ProgressTutorialManager progress;
    bool initialScenarioRuns = false;
    Step nowStep = Step::None;
    Handle<Node> stepUseObj;
};

} // namespace orvane
