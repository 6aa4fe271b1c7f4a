/*
 * Builds a medium dialog around content that the caller supplies and gives it its title.
 */
#include "game/waiting/battle/PvpTopBattleResultDialog.h"

#include "engine/ui/ScrollBar.h"
#include "game/data/text/StringTable.h"

namespace orvane {

PvpTopBattleResultDialog& PvpTopBattleResultDialog::Create(const DialogContent& content) {
    return CreateDialog<PvpTopBattleResultDialog>(content, DialogSizeType::MEDIUM);
}

void PvpTopBattleResultDialog::Initialize() {
    SetText(StringTable::DialogTitleBattleResult);
}

// The base class finishes its own step first. The content must hold a "Scrollbar", which is then
// set to 1.
void PvpTopBattleResultDialog::OnFadeInFinish() {
    CommonDialogBase::OnFadeInFinish();
    Part<ScrollBar>(Front(), "Scrollbar")->SetValue(1);
}

} // namespace orvane
