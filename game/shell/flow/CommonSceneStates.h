#pragma once

// The steps that are alike in every scene. Each reports "Next".

#include "game/shell/flow/SceneFlow.h"
#include "game/shell/flow/SceneProcState.h"

namespace orvane {

// The first state of every machine: it ends at once, so that the first real step begins with the first update.
class CommonSceneEmptyState final : public SceneProcState {
public:
    void OnStart() override;
};

// The sound step of a scene that needs no cue sheets beyond the common ones: it lets one frame pass.
class CommonSceneSoundLoadState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine Load();
};

// Opens the loading cover.
class CommonSceneFadeInState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine FadeIn();
};

// The screen is live: entering frees the input lock. Someone else reports its end, as a rule `ChangeScene`.
class CommonSceneRunState : public SceneProcState {
public:
    void Initialize(SceneBaseController& controller) override;
};

// Closes the loading cover. Given a trigger it stores that first, and stays for good if the scene may not leave by it.
class CommonSceneFadeOutState final : public SceneProcState {
public:
    explicit CommonSceneFadeOutState(std::optional<SceneFlow::Trigger> trigger = {}) : trigger(trigger) {}

    void OnStart() override;

private:
    Routine FadeOut();

    std::optional<SceneFlow::Trigger> trigger;
};

// Hands over to the next scene; it never reports.
class CommonSceneFinishState : public SceneProcState {
public:
    void OnStart() override;
};

} // namespace orvane
