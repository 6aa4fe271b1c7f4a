#pragma once

#include "engine/base/Signal.h"
#include "game/screens/quest/map/hud/QuestMapAutoSelect.h"

namespace orvane {

class CommonBattleLimitTime;
class GuardianGauge;
class QuestMapStatusInfo;

// What a map shows of the run, with the battle's own instruments: the invincible time, the gear and guardian gauges and
// the treasure. None of them can be used here. Beside them are the menu button and the choice of the mode.
class QuestMapBattleUIController : public Component {
public:
    Signal<> MenuClicked;

    // Slides in; until then it waits beyond the edges.
    void StartAnim();
    // Shows what `MapShareData` holds now.
    void ShowRun();
    QuestMapAutoSelect& AutoSelect() const { return *autoSelect; }
    // The menu's and those of the mode. The first tutorial keeps them shut.
    void SetButtonsInteractable(bool value);

    void OnCreate() override;

private:
    Handle<Button> menu;
    Handle<CommonBattleLimitTime> limitTime;
    Handle<GuardianGauge> guardian;
    Handle<QuestMapAutoSelect> autoSelect;
    Handle<QuestMapStatusInfo> statusInfo;
};

} // namespace orvane
