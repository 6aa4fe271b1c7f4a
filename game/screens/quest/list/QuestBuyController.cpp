/*
 * Carries out the purchase of a time-limited quest as one coroutine: it asks, sends the request,
 * and unlocks the row on success. The coins shown in the question come from the player's data, and
 * the server's answer writes the new balance back there. The row is passed as a handle because it
 * can disappear during the waits.
 */
#include "game/screens/quest/list/QuestBuyController.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/media/assets/PathConstant.h"
#include "game/screens/quest/list/QuestContent.h"
#include "game/server/AppTime.h"
#include "game/server/Send.h"
#include "game/server/records/MasterTables.h"
#include "game/server/requests/QuestRequests.h"
#include "game/ui/InputLock.h"
#include "game/ui/dialog/CommonDialogs.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace {

// Asks whether to buy a time-limited quest: its name, the coins held, its price, and how long it then stays open.
class QuestBuyContentConfirmDialog : public CommonDialogYesNo {
public:
    // The quest screen's archive must be loaded.
    static QuestBuyContentConfirmDialog& Open(const api::CacheMasterQuest& quest, int coins);
};

using PathConstant::Quest;

struct BuyParts {
    Part<Text> description{"DescLabel"};
    Part<Text> coins{"CoinText"};
    Part<Text> price{"PriceCoinText"};
    Part<Text> period{"TipText"};
};

const auto questBuyContentConfirmDialogCheck = PartsCheck::Of<BuyParts>(Quest::Path, Quest::AssetBuy);

// Returns before the player has answered. The dialog's texts are fixed at this point, so the coins
// shown are those held when it opened.
QuestBuyContentConfirmDialog& QuestBuyContentConfirmDialog::Open(const api::CacheMasterQuest& quest, int coins) {
    auto& dialog = OpenDialog<QuestBuyContentConfirmDialog>(Quest::AssetBuy, DialogSizeType::MEDIUM);
    dialog.SetText(Localization::GetText(Labels::KEY_QUESTSELECTOR_12));
    dialog.ChangeYesButtonLabelText(Localization::GetText(Labels::KEY_QUESTSELECTOR_22));
    dialog.ChangeNoButtonLabelText(Localization::GetText(Labels::KEY_QUESTSELECTOR_23));

    const auto parts = BindParts<BuyParts>(dialog.Front());
    parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_13), quest.name));
    parts.coins->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_14), coins));
    parts.price->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_15), quest.price));
    parts.period->SetText(
        Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_16), AppTime::SecToString(quest.seconds)));
    return dialog;
}

// Takes the balance from the server's answer instead of subtracting the price here, so the number
// shown later agrees with the server's.
void StoreCoins(const api::QuestBuyRequest::ResponseParam& answer) {
    GlobalMemoryData::Player().SetCoin(answer.change_coin.coin);
}

} // namespace

Task<> QuestBuyController::Buy(Handle<QuestContent> row) {
    const InputHold hold;
    // The row must exist on entry, as its master row is read here without a test.
    auto& dialog = QuestBuyContentConfirmDialog::Open(row->Master(), GlobalMemoryData::Player().header.coin);
    // Any answer other than Yes ends the purchase before a request is sent.
    if (co_await dialog.Answer() != DialogAnswer::Yes) co_return;

    const auto answer =
        co_await ShowWaitingFor(Send(api::QuestBuyRequest{{.user_quest_id = row->Info().user_quest_id}}, StoreCoins));
    // The row may be gone when the answer arrives, for instance after its tab was left. Only the
    // display is skipped then; the purchase itself stands.
    if (answer && row) row->SetBuyTimeLimitQuest(answer->user_quest);
}

} // namespace orvane
