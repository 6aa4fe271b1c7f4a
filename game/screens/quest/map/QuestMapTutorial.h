#pragma once

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/Tutorial.h"

// What the map has to do with the first tutorial, for as long as that runs.
namespace orvane::QuestMapTutorial {

inline bool IsRunning() {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    return tutorial && !tutorial->IsFinishedInitialTutorialScenario();
}

inline void Report(Tutorial::Step step) {
    if (IsRunning()) GlobalMemoryData::TutorialManager()->SetTutorialStep(step);
}

} // namespace orvane::QuestMapTutorial
