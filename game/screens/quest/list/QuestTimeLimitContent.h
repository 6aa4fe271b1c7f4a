#pragma once

#include "game/screens/quest/list/QuestContent.h"

namespace orvane {

// The row of a time-limited quest: locked, with its price, until it is bought.
class QuestTimeLimitContent : public QuestContent {
public:
    using QuestContent::QuestContent;

    // Turns the price red when the player cannot pay it.
    void SetCoinCheck();

private:
    void InitContent() override;
};

} // namespace orvane
