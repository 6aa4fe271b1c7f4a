#pragma once

#include "game/screens/quest/list/QuestBaseController.h"

namespace orvane {

// The events and the quest of the weekday, as far as they have time left. They are fetched at every showing.
class QuestEventController : public QuestBaseController {
public:
    explicit QuestEventController(QuestUIController& ui) : QuestBaseController(ui, Labels::KEY_QUESTSELECTOR_36) {}

    Task<> Create() override;
};

} // namespace orvane
