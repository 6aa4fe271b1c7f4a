#pragma once

#include "game/battle/hud/dialogs/BattleMenuDialog.h"

namespace orvane {

// The options of a paused battle or of a map: three volumes, which are heard at once and saved when the dialog goes,
// and the settings of automatic play.
class CommonVolumeDialog : public BattleMenuDialog {
public:
    // The archive must be loaded.
    static CommonVolumeDialog& Create();

private:
    void Initialize() override;
    void OnFadeOutFinish() override;
};

} // namespace orvane
