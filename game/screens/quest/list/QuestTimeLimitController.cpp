/*
 * Fetches the time-limited quests, gives each a row, and answers taps on them. `Create` waits for
 * the records before it adds rows, then marks those the player cannot pay for, and each purchase
 * runs that check again over all rows.
 */
#include "game/screens/quest/list/QuestTimeLimitController.h"

#include "game/media/assets/PathConstant.h"
#include "game/screens/quest/list/QuestSceneController.h"
#include "game/screens/quest/list/QuestTimeLimitContent.h"
#include "game/server/CommonConstant.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

Task<> QuestTimeLimitController::Create() {
    co_await RequestWithPictures(CommonConstant::QUEST_CATEGORY::TIME_LIMIT);
    for (const api::UserQuest& quest : quests) {
        auto& row = AddRow<QuestTimeLimitContent>(PathConstant::Quest::AssetEventTime, quest);
        row.Bought.Connect(this, [this] { CheckRefreshAll(); });
    }
    CheckRefreshAll();
}

// One purchase may put the others out of reach.
void QuestTimeLimitController::CheckRefreshAll() {
    for (const auto& row : GetNode().GetAllBelow<QuestTimeLimitContent>()) row->SetCoinCheck();
}

void QuestTimeLimitController::OnClickContent(QuestContent& row) {
    // A row that cannot be paid for gets a notice and does not reach `CheckLock`.
    if (row.IsEnoughMoney())
        SceneController().CheckLock(row);
    else
        ShowNotice({.title = Localization::GetText(Labels::KEY_QUESTSELECTOR_29),
                    .text = Localization::GetText(Labels::KEY_QUESTSELECTOR_30)});
}

} // namespace orvane
