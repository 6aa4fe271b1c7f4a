#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The menu of a map: the parties that are out, the helper, and the quest's missions. It only collects the player's
// wish. A recovery has been agreed to, and can be paid for, by the time it is the answer.
class QuestMapPartyDialog : public CommonDialogBase {
public:
    // Any other answer goes back to the map.
    static constexpr DialogAnswer retire = DialogAnswer::No;
    static constexpr DialogAnswer recovery = DialogAnswer::Yes;
    static constexpr DialogAnswer options = DialogAnswer::Other;

    static QuestMapPartyDialog& Create();

private:
    void Initialize() override;
    Routine OfferRecovery();
};

} // namespace orvane
