/*
 * Scene steps that end with the result "Next", one at once and one when the loading cover has
 * finished opening.
 */
#include "game/shell/flow/CommonSceneStates.h"

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

void CommonSceneEmptyState::OnStart() {
    SetResult("Next");
}

void CommonSceneFadeInState::OnStart() {
    Start(FadeIn());
}

Routine CommonSceneFadeInState::FadeIn() {
    co_await UncoverScreen();
    SetResult("Next");
}

} // namespace orvane
