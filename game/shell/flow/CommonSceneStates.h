#pragma once

// The steps that are alike in every scene. Each reports "Next".

#include "game/shell/flow/SceneProcState.h"

namespace orvane {

// The first state of every machine: it ends at once, so that the first real step begins with the first update.
class CommonSceneEmptyState final : public SceneProcState {
public:
    void OnStart() override;
};

// Opens the loading cover.
class CommonSceneFadeInState final : public SceneProcState {
public:
    void OnStart() override;

private:
    Routine FadeIn();
};

// The screen is live. It lasts until the scene is left, unless someone reports its end.
class CommonSceneRunState : public SceneProcState {};

} // namespace orvane
