#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// A frame for the list of an attack's battles, around a template with a "Scrollbar". No screen opens it yet.
class PvpTopBattleResultDialog : public CommonDialogBase {
public:
    enum class CloseState { None, Close, Hide };

    static PvpTopBattleResultDialog& Create(const DialogContent& content);

    CloseState GetCloseState() const { return closeState; }
    void SetCloseState(CloseState state) { closeState = state; }

private:
    void Initialize() override;
    void OnFadeInFinish() override;

    CloseState closeState = CloseState::None;
};

} // namespace orvane
