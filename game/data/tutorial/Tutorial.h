#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace orvane {

namespace api {
struct Tutorial;
}

// Which tutorials the player has cleared. The server owns this: it comes with the login, and every request carries the
// whole list back.
class ProgressTutorialManager {
public:
    // Starts over from a login's record.
    void Initialize(const api::Tutorial& record);

    // In the order in which they were cleared.
    const std::vector<int>& TutorialIsClears() const { return clearedIds; }
    bool CheckTutorialClear(int id) const;
    void SetTutorialClear(int id);
    // True before any login, so that screens then behave as after the tutorial.
    bool IsInitialTutorialAllClear() const { return initialTutorialAllClear; }

    // From the tutorial's master row; empty without one.
    static std::string GetTutorialScriptName(int id);
    static std::string GetTutorialStartSceneName(int id); // No caller yet.

private:
    std::vector<int> clearedIds;
    bool initialTutorialAllClear = true;
};

// What the screens know of the tutorial: its progress, and the steps that they report to it. It lives across scenes, as
// `Service<Handle<Tutorial>>()`, which screens call `GlobalMemoryData::TutorialManager`. The scripts are played by
// `TutorialDirector`, which needs the screens and so lies above them.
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

    // Who comes out of the tutorial's draw. The player owns them from the start.
    const std::vector<int>& GachaCharacterList() const { return gachaCharacterIds; }

    bool IsInitialTutorialAllClear() const { return progress.IsInitialTutorialAllClear(); }
    bool IsFinishedInitialTutorialScenario() const { return !initialScenarioRuns; }
    void SetInitialScenarioRunning(bool value) { initialScenarioRuns = value; }

    // The last report counts.
    void SetTutorialStep(Step step, Handle<Node> object = nullptr);
    Step NowStep() const { return nowStep; }
    Handle<Node> StepUseObj() const { return stepUseObj; }

    // While the first script runs, it may forbid the player to change a battle's gear.
    bool isLockModeChange = false;

    // A scene has started, and may have a tutorial of its own.
    Signal<const std::string&> SceneStarted;

    void StopScript();
    // The scripts are to be dropped, and all that they show removed.
    Signal<> ScriptStopped;

private:
    ProgressTutorialManager progress;
    std::vector<int> gachaCharacterIds;
    bool initialScenarioRuns = false;
    Step nowStep = Step::None;
    Handle<Node> stepUseObj;
};

} // namespace orvane
