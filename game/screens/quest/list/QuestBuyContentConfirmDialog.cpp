/*
 * Builds the question that comes before a time-limited quest is bought. Open fills the texts from
 * the quest's master row and the number of coins passed in, and returns the dialog while it is
 * still open, so that the caller can await the answer. Nothing is sent or paid here.
 */
#include "game/screens/quest/list/QuestBuyContentConfirmDialog.h"

#include "game/data/text/Localization.h"
#include "game/media/assets/PathConstant.h"
#include "game/server/AppTime.h"
#include "game/server/records/MasterTables.h"

namespace orvane {
namespace {

using PathConstant::Quest;

struct BuyParts {
    Part<Text> description{"DescLabel"};
    Part<Text> coins{"CoinText"};
    Part<Text> price{"PriceCoinText"};
    Part<Text> period{"TipText"};
};

// Names the same layout that Open instantiates; a change of template has to be made in both
// places.
const auto questBuyContentConfirmDialogCheck = PartsCheck::Of<BuyParts>(Quest::Path, Quest::AssetBuy);

} // namespace

QuestBuyContentConfirmDialog& QuestBuyContentConfirmDialog::Open(const api::CacheMasterQuest& quest, int coins) {
    auto& dialog = OpenDialog<QuestBuyContentConfirmDialog>(Quest::AssetBuy, DialogSizeType::MEDIUM);
    dialog.SetText(Localization::GetText(Labels::KEY_QUESTSELECTOR_12));
    dialog.ChangeYesButtonLabelText(Localization::GetText(Labels::KEY_QUESTSELECTOR_22));
    dialog.ChangeNoButtonLabelText(Localization::GetText(Labels::KEY_QUESTSELECTOR_23));

    // The texts lie in the dialog's front node, so they are bound from there, after the dialog has
    // been opened.
    const auto parts = BindParts<BuyParts>(dialog.Front());
    parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_13), quest.name));
    parts.coins->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_14), coins));
    parts.price->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_15), quest.price));
    // The period is a length of time in seconds, not a date; it becomes text first and is then put
    // into the sentence.
    parts.period->SetText(
        Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_16), AppTime::SecToString(quest.seconds)));
    return dialog;
}

} // namespace orvane
