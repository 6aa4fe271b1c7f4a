#pragma once

#include "game/battle/hud/dialogs/BattleMenuDialog.h"

namespace orvane {

// A page of the pause menu with the settings of automatic play alone.
class BattleAutoSettingDialog : public BattleMenuDialog {
public:
    // The archive of `CommonVolumeDialog` must be loaded.
    static BattleAutoSettingDialog& Create();
};

} // namespace orvane
