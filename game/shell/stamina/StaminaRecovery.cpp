/*
 * Asks the server for the stamina after a recovery, stores the answer in the player's data, and
 * then shows a notice. A failed call ends without the notice.
 */
#include "game/shell/stamina/StaminaRecovery.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/Send.h"
#include "game/server/requests/QuestRequests.h"
#include "game/shell/menu/CommonHeader.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

// Handed to Send to take in the answer. The header may be absent, hence the test of its handle. It
// is told of a full recovery at 100 of 100 or 120 of 100, but not at 99.
void StoreStamina(const api::QuestStaminaCheckRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetStamina(answer.stamina);
    const Handle<CommonHeader> header = CommonHeader::Instance();
    if (header && answer.stamina.stamina >= answer.stamina.stamina_max) header->FullRecoveryStamina();
}

} // namespace

Task<> ConfirmRecoveredStamina(std::int64_t userQuestId) {
    const auto answer =
        co_await ShowWaitingFor(Send(api::QuestStaminaCheckRequest{{.user_quest_id = userQuestId}}, StoreStamina));
    if (!answer) co_return;
    co_await Tell({.title = Localization::GetText(Labels::KEY_ITEM_USE_01),
                   .text = Localization::GetText(Labels::KEY_ITEM_USE_03)});
}

} // namespace orvane
