#pragma once

#include "engine/base/Services.h"

namespace orvane {

// The quest list, as far as other screens know it: the tab on which it opens. That outlives the list's scene.
class QuestUIController {
public:
    enum class QuestType { Main, Event, TimeLimit };

    static QuestType CurrentType() { return Service<Tab>().type; }
    static void SetCurrentType(QuestType type) { Service<Tab>().type = type; }

private:
    struct Tab {
        QuestType type = QuestType::Main;
    };
};

} // namespace orvane
