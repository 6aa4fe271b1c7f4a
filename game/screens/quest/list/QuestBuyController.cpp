#include "game/screens/quest/list/QuestBuyController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/quest/list/QuestBuyContentConfirmDialog.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/Send.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/layers/LayerController.h"

namespace orvane {
namespace {

void StoreCoins(const api::QuestBuyRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetCoin(answer.change_coin.coin);
}

} // namespace

Task<> QuestBuyController::Buy(Handle<QuestContent> row) {
    const InputHold hold;
    auto& dialog = QuestBuyContentConfirmDialog::Open(row->Master(), GlobalMemoryData::Player().header.coin);
    if (co_await dialog.Answer() != DialogAnswer::Yes) co_return;

    LayerController::ShowWaiting();
    const auto answer = co_await Send(api::QuestBuyRequest{{.user_quest_id = row->Info().user_quest_id}}, StoreCoins);
    LayerController::HideWaiting();
    if (answer && row) row->SetBuyTimeLimitQuest(answer->user_quest);
}

} // namespace orvane
