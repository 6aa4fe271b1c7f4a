#pragma once

#include "engine/base/Services.h"
#include "game/data/tutorial/Tutorial.h"

namespace orvane {

inline bool IsInitialTutorialRunning() {
    const auto& tutorial = Service<Handle<Tutorial>>();
    return tutorial && !tutorial->IsFinishedInitialTutorialScenario();
}

// Tells the first tutorial what the player has done, as long as it runs.
inline void ReportToInitialTutorial(Tutorial::Step step) {
    if (IsInitialTutorialRunning()) Service<Handle<Tutorial>>()->SetTutorialStep(step);
}

} // namespace orvane
