#pragma once

#include "game/data/app/HandOver.h"

namespace orvane {

// The quest list, as far as other screens know it: the tab on which it opens. That outlives the list's scene.
class QuestUIController {
public:
    enum class QuestType { Main, Event, TimeLimit };

    static QuestType CurrentType() { return HandOver<Tab>().type; }
    static void SetCurrentType(QuestType type) { HandOver<Tab>().type = type; }

private:
    struct Tab {
        QuestType type = QuestType::Main;
    };
};

} // namespace orvane
