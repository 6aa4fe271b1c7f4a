/*
 * Asks whether to recover stamina, with the price from CommonConstant filled into the text, and
 * passes the quest on to ConfirmRecoveredStamina if the player agrees.
 */
#include "game/waiting/quartz/QuestRecoveryStaminaQuartzController.h"

#include "game/data/text/Localization.h"
#include "game/server/CommonConstant.h"
#include "game/shell/stamina/StaminaRecovery.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"

namespace orvane {

Task<> QuestRecoveryStaminaQuartzController::Offer(std::int64_t userQuestId) {
    // Lives until the coroutine ends, so it spans both the question and the confirmation that
    // follows a yes.
    const InputHold hold;
    const DialogQuestion question{.title = Localization::GetText(Labels::KEY_QUESTSELECTOR_17),
                                  .text = Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_20),
                                                 CommonConstant::STAMINA_FULL_RECOVERY_PRICE),
                                  .yes = Localization::GetText(Labels::KEY_QUESTSELECTOR_26),
                                  .no = Localization::GetText(Labels::KEY_QUESTSELECTOR_27),
                                  .size = DialogSizeType::MEDIUM};
    if (co_await Ask(question)) co_await ConfirmRecoveredStamina(userQuestId);
}

} // namespace orvane
