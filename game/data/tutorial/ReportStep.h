#pragma once

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/Tutorial.h"

namespace orvane {

// Tells the first tutorial what the player has done, as long as it runs.
inline void ReportToInitialTutorial(Tutorial::Step step) {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    if (tutorial && !tutorial->IsFinishedInitialTutorialScenario()) tutorial->SetTutorialStep(step);
}

} // namespace orvane
