/*
 * Turns a choice to give something up into a yes-or-no dialog. Both public functions pass their
 * label keys to one helper, which shows the dialog and waits for the answer.
 */
#include "game/battle/hud/dialogs/BattleQuestions.h"

#include "game/data/quest/MapShareData.h"
#include "game/data/text/Localization.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/dialog/CommonDialogYesNo.h"

namespace orvane {

namespace {

Task<bool> AskToGiveUp(Labels title, Labels text, Labels stay, Labels giveUp) {
    const CommonDialogYesNo& question = ShowQuestion({.title = Localization::GetText(title),
                                                      .text = Localization::GetText(text),
                                                      .yes = Localization::GetText(stay),
                                                      .no = Localization::GetText(giveUp)});
    // The label for staying sits on the yes button, so `No` is the answer that gives up. Whatever
    // else comes back counts as staying.
    co_return co_await question.Answer() == DialogAnswer::No;
}

// The quest map is tested first, so the PvP grade matters only on other maps.
Labels CostOfRetiring() {
    if (MapShareData::IsQuestMap()) return Labels::KEY_ROUTE_MAP_22;
    return MapShareData::IsPvpLowerGrade() ? Labels::KEY_ROUTE_MAP_48 : Labels::KEY_ROUTE_MAP_47;
}

} // namespace

Task<bool> AskToLeave() {
    return AskToGiveUp(Labels::KEY_BATTLE_160, Labels::KEY_BATTLE_161, Labels::KEY_BATTLE_162, Labels::KEY_BATTLE_163);
}

Task<bool> AskToRetire() {
    return AskToGiveUp(Labels::KEY_ROUTE_MAP_21, CostOfRetiring(), Labels::KEY_BATTLE_113, Labels::KEY_BATTLE_112);
}

} // namespace orvane
