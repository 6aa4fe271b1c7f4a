#pragma once

#include "game/data/app/HandOver.h"

namespace orvane {

// The tabs of the quest list.
enum class QuestType { Main, Event, TimeLimit };

// How the player left the quest list. It opens like that again, unless another screen leads to a certain tab.
struct QuestListMemory {
    static QuestListMemory& Get() { return HandOver<QuestListMemory>(); }

    QuestType currentType = QuestType::Main;
    int difficultyTab = 1; // The QUEST_DIFFICULTY of the main quests on show.
};

} // namespace orvane
