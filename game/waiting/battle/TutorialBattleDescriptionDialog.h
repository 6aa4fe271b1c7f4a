#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Explains one topic of the battle on one or more pages. Its only way out is the OK button on the last of them.
class TutorialBattleDescriptionDialog : public CommonDialogBase {
public:
    enum class TutorialStep { Invincible, SpecialAttack, GearChange, Shield };

    // It is on no layer yet.
    static TutorialBattleDescriptionDialog& Create(TutorialStep topic);
    explicit TutorialBattleDescriptionDialog(TutorialStep topic) : topic(topic) {}

    void SetOnButtonClickCallBack(Callback<> close, Callback<> ok);

private:
    void Initialize() override;
    void OnChangePage(int page, int direction) override;

    TutorialStep topic;
    Part<Button> okButton;
};

} // namespace orvane
