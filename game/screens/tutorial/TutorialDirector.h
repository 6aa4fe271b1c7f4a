#pragma once

#include "engine/scene/Component.h"
#include "game/data/tutorial/Tutorial.h"

#include <memory>
#include <string>

namespace orvane {

class Scenario;

// Plays the tutorial's scripts over the real screens: the initial one, which leads a newcomer from scene to scene, and
// beside it one other, a scene's own tutorial or a sub-script. It lives as long as the `Tutorial`, on the same node.
// A script that fails takes its masks and locks with it, and whoever was in the initial one plays on from home.
class TutorialDirector : public Component {
public:
    // The last step of the first load. From then on scenes start their tutorials.
    static Task<> LoadResource();
    static TutorialDirector& Instance();

    TutorialDirector() : Component(UpdatePhase::Tutorial) {}

    // Both play the script's first stretch at once. A script is a text asset of any open archive.
    void StartInitialTutorialScript(std::string_view name);
    // False when it is missing, or another still runs.
    bool StartScript(std::string_view name);
    bool IsFinishedScenario() const { return !unit; }
    // The scene in which `StartScript` began its script.
    const std::string& TutorialPlaySceneName() const { return playSceneName; }

    Tutorial& State() const { return *state; }
    // A counter that scripts set and wait for.
    int nextFlagCount = 0;

    void OnCreate() override;
    void OnUpdate() override;

private:
    // Shared, so that a script which is stopped in mid-stretch still has its machine. Null while none runs.
    using Runner = std::shared_ptr<Scenario>;

    // With the library's functions. Null, and logged, when the script is missing or does not compile.
    Runner Prepare(std::string_view name);
    Routine BeginOnceVisible(std::string scene);
    void StartUnitTutorialScript(const std::string& sceneName);
    void Play(Runner& runner);
    void ClearAfterFailure(bool wasInitial);
    void GoHomeUntaught();
    void DropScripts();

    Handle<Tutorial> state;
    Runner unit;
    Runner initial;
    bool isPreparing = false; // The library runs, which would start itself again with any script.
    std::string playSceneName;
};

} // namespace orvane
