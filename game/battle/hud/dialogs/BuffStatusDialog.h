#pragma once

#include "game/battle/hud/buffs/BuffDialogContent.h"
#include "game/battle/hud/dialogs/BattleMenuDialog.h"
#include "game/media/assets/LoadedAssets.h"

namespace orvane {

// The first page of a battle's pause menu: the buffs and debuffs of up to three units on each side.
class BuffStatusDialog : public BattleMenuDialog {
public:
    using Units = std::vector<CommonBuffDialogData>;

    // Loads the units' icons first.
    static Task<Handle<BuffStatusDialog>> Create(Units party, Units enemies);

private:
    void Fill(std::string listName, const Units& units);

    LoadedAssets icons;
};

} // namespace orvane
