/*
 * Runs the pause menu as a loop in which the answer of one page names the next page or ends the
 * menu. `Show` keeps the loop and the open flag, and the two page functions put their dialog into
 * `page`, through which `Close` reaches it. The buff page is filled from the fighters of both
 * sides when it is built, so coming back to it reads them afresh.
 */
#include "game/battle/hud/PauseMenu.h"

#include "engine/base/AtEnd.h"
#include "game/battle/hud/dialogs/BuffStatusDialog.h"
#include "game/battle/rules/BattleContainer.h"
#include "game/battle/rules/units/UnitBase.h"
#include "game/data/character/CharacterData.h"
#include "game/data/character/FigureArchive.h"

namespace orvane {

namespace {

using Choice = BattleMenuDialog::Choice;

BuffStatusDialog::Units RowsOf(const std::vector<UnitBase*>& units) {
    BuffStatusDialog::Units rows;
    for (const UnitBase* unit : units) {
        CommonBuffDialogData& row = rows.emplace_back();
        row.iconArchive = ArchiveBeside(unit->Character().ResourcePath(), "_icon");
        row.attribute = unit->Character().Attribute();
        for (const Enhance& enhance : unit->enhances.GetBattleBuff())
            (enhance.isDebuff ? row.debuffs : row.buffs).push_back(enhance.type);
    }
    return rows;
}

} // namespace

Task<bool> PauseMenu::Show(Leaving leaving) {
    isOpen = true;
    // This guard is what lowers the flag, so an early end of the routine does not leave the menu
    // marked as open.
    const AtEnd closed({this, [this] { isOpen = false; }});
    // Makes the buffs the first page. Option, then Enhance, then Resume shows buffs, options and
    // buffs again, and returns false.
    Choice choice = Choice::Enhance;
    while (choice == Choice::Enhance || choice == Choice::Option) {
        if (choice == Choice::Option)
            choice = co_await ShowOptions(leaving);
        else
            choice = co_await ShowBuffs(leaving);
    }
    co_return choice == Choice::Leave;
}

void PauseMenu::Close() {
    if (page) page->Close();
}

Task<Choice> PauseMenu::ShowBuffs(Leaving leaving) {
    page = co_await BuffStatusDialog::Create(RowsOf(battle.units.GetFighters(BattleSide::Player)),
                                             RowsOf(battle.units.GetFighters(BattleSide::Enemy)));
    if (leaving == Leaving::Offered) page->Offer(Choice::Leave);
    co_return co_await page->Choose({Choice::Option, Choice::Resume});
}

Task<Choice> PauseMenu::ShowOptions(Leaving leaving) {
    page = CommonVolumeDialog::Create();
    if (leaving == Leaving::Offered) page->Offer(Choice::Leave);
    co_return co_await page->Choose({Choice::Enhance, Choice::Resume});
}

} // namespace orvane
