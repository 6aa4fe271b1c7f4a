#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Both players of the opened record, a tab each: who won, and their parties as the attack left them.
class PvpLogMapPartyLogDialog : public CommonDialogBase {
public:
    static PvpLogMapPartyLogDialog& Create();

private:
    void Initialize() override;
    void ShowSide(bool isSelf);

    Handle<Node> area;
};

} // namespace orvane
