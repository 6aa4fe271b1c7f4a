/*
 * Sets up the row of a time-limited quest by the seconds it has left: below 1 it is locked and
 * shows its price, otherwise it shows its expiry.
 */
#include "game/screens/quest/list/QuestTimeLimitContent.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/text/Localization.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/records/MasterTables.h"

namespace orvane {

void QuestTimeLimitContent::InitContent() {
    parts.description->SetText(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_03M), Master().name));
    SetQuestType();
    if (Info().expiration_limit_sec < 1)
        SetLock(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_11), Master().price));
    else
        SetExpiration();
}

void QuestTimeLimitContent::SetCoinCheck() {
    // A quest with time left needs no coins, so its row stays as it is. Coins equal to the price
    // are enough: with a price of 300, 300 coins return here and 299 mark the row.
    if (Info().expiration_limit_sec > 0 || GlobalMemoryData::Player().header.coin >= Master().price) return;
    isEnoughMoney = false;
    SetLock(Format(Localization::GetText(Labels::KEY_QUESTSELECTOR_28), Master().price));
}

} // namespace orvane
