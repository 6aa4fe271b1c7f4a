#pragma once

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/Tutorial.h"

namespace orvane {

inline bool IsInitialTutorialRunning() {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    return tutorial && !tutorial->IsFinishedInitialTutorialScenario();
}

// Tells the first tutorial what the player has done, as long as it runs.
inline void ReportToInitialTutorial(Tutorial::Step step) {
    if (IsInitialTutorialRunning()) GlobalMemoryData::TutorialManager()->SetTutorialStep(step);
}

} // namespace orvane
