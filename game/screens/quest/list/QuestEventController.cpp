#include "game/screens/quest/list/QuestEventController.h"

#include "game/media/assets/PathConstant.h"
#include "game/screens/quest/list/QuestEventContent.h"
#include "game/server/CommonConstant.h"

namespace orvane {

Task<> QuestEventController::Create() {
    co_await RequestWithPictures(CommonConstant::QUEST_CATEGORY::EVENT);
    for (const api::UserQuest& quest : quests)
        if (quest.expiration_limit_sec >= 1) AddRow<QuestEventContent>(PathConstant::Quest::AssetEventTime, quest);
}

} // namespace orvane
