#pragma once

#include "game/screens/quest/list/QuestBaseController.h"

namespace orvane {

// The quests that coins open for a while. They are fetched at every showing.
class QuestTimeLimitController : public QuestBaseController {
public:
    explicit QuestTimeLimitController(QuestUIController& ui) : QuestBaseController(ui, Labels::KEY_QUESTSELECTOR_37) {}

    Task<> Create() override;

private:
    void OnClickContent(QuestContent& row) override;
    void CheckRefreshAll();
};

} // namespace orvane
