/*
 * Turns the map's dialogs into plain results for the caller: a party number, or a `Decision` to
 * resume, recover or retire. The menu and the question whether to go on are loops, so a refused
 * retirement or a visit to the shop leads back to the dialog it came from. Nothing is paid or
 * retired here; that is left to whoever receives the decision.
 */
#include "game/screens/quest/map/dialogs/QuestMapDialogs.h"

#include "game/battle/hud/dialogs/BattleContinueDialog.h"
#include "game/battle/hud/dialogs/BattleMenuDialog.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/quest/MapShareData.h"
#include "game/data/tutorial/ReportStep.h"
#include "game/data/user/PlayerInfo.h"
#include "game/screens/quest/map/dialogs/QuartzOffer.h"
#include "game/screens/quest/map/dialogs/QuestMapPartyDialog.h"
#include "game/screens/quest/map/dialogs/QuestMapSortieDialog.h"

namespace orvane::QuestMapDialogs {

Task<std::optional<int>> ShowSortieDialog() {
    // This is no coroutine: the dialog is created and the step reported before the task is handed
    // back. Awaiting the choice here would delay the report until the player had answered.
    Task<std::optional<int>> choice = QuestMapSortieDialog::Create().Choose();
    ReportToInitialTutorial(Tutorial::Step::QuestMapShowPartySortieDialog);
    return choice;
}

// A player who thinks better of retiring, or who comes back from the options, gets the menu again.
Task<Decision> ShowMenuDialog() {
    using Page = BattleMenuDialog::Choice;
    for (;;) {
        const DialogAnswer answer = co_await QuestMapPartyDialog::Create().Answer();
        if (answer == QuestMapPartyDialog::retire) {
            if (co_await AskToRetire()) co_return Decision::Retire;
        } else if (answer == QuestMapPartyDialog::options) {
            Task<Page> options = CommonVolumeDialog::Create().Choose({Page::PartyInfo, Page::Resume});
            // `Resume` in the options closes the whole menu; the other page, `PartyInfo`, goes
            // round the loop and creates the menu anew.
            if (co_await options == Page::Resume) co_return Decision::Resume;
        } else {
            co_return answer == QuestMapPartyDialog::recovery ? Decision::Recovery : Decision::Resume;
        }
    }
}

Task<Decision> ShowContinueConfirm() {
    for (;;) {
        // Any answer but `Yes` counts as giving up and leads to the question about retiring.
        // Declining that asks again, so the loop ends only in one of the two decisions.
        if (co_await BattleContinueDialog::Create(MapShareData::GetTreasureBoxList()).Answer() != DialogAnswer::Yes) {
            if (co_await AskToRetire()) co_return Decision::Retire;
        } else if (GlobalMemoryData::Player().TotalQuartz() < CommonConstant::BATTLE_CONTINUE_PRICE) {
            // The next round reads `TotalQuartz` afresh, so what was just bought counts. Holding
            // exactly the price is enough.
            co_await OfferQuartz(Labels::KEY_ROUTE_MAP_26);
        } else {
            co_return Decision::Recovery;
        }
    }
}

} // namespace orvane::QuestMapDialogs
