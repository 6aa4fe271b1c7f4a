/*
 * Offers the player a stamina item and, on a yes, has the server use one. Offer asks through
 * AskToUse, sends the request, and leaves it to ConfirmRecoveredStamina to fetch the new stamina
 * and tell the player. A no or a failed call ends it without that last step.
 */
#include "game/shell/stamina/QuestRecoveryStaminaItemController.h"

#include "game/data/master/MasterContainer.h"
#include "game/data/text/Localization.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/ItemRequests.h"
#include "game/shell/stamina/StaminaRecovery.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {
namespace {

// Takes the item by value because it is read again after the wait for the assets, when a caller's
// record might be gone.
Task<bool> AskToUse(api::UserItem item) {
    // Kept in a local so that the assets stay until the dialog has been answered.
    const LoadedAssets look =
        co_await ShowWaitingFor(AppAssetManager::Load(PathConstant::Common::Dialog::Confirm::Path));

    const auto master = MasterContainer::GetItemMaster(item.item_id);
    auto& dialog = CommonUseItemConfirmDialog::Create();
    // An item without a master entry leaves the name in the sentence empty; the question is asked
    // all the same.
    dialog.SetText(Localization::GetText(Labels::KEY_QUESTSELECTOR_17),
                   Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_18), master ? master->name : ""));
    dialog.ChangeYesButtonLabelText(Localization::GetText(Labels::KEY_QUESTSELECTOR_24));
    dialog.ChangeNoButtonLabelText(Localization::GetText(Labels::KEY_QUESTSELECTOR_25));
    dialog.SetItemInfo(item.item_id, item.number);
    dialog.Show();
    co_return co_await dialog.Answer() == DialogAnswer::Yes;
}

} // namespace

Task<> QuestRecoveryStaminaItemController::Offer(api::UserItem item, std::int64_t userQuestId) {
    const InputHold hold;
    if (!co_await AskToUse(item)) co_return;
    // Names the player's own record of the item, not its kind, which is `item_id`.
    const api::ItemUseRequest request{{.user_item_id = item.user_item_id, .number = 1}};
    if (co_await ShowWaitingFor(Send(request))) co_await ConfirmRecoveredStamina(userQuestId);
}

Task<> QuestRecoveryStaminaItemController::TellOfNoItem() {
    co_await Tell(
        {.title = Localization::GetText(Labels::KEY_QUESTSELECTOR_17),
         .text = "スタミナ回復アイテムを使ってスタミナを回復\nできます。\n\nスタミナ回復アイテムがありません。"});
}

} // namespace orvane
