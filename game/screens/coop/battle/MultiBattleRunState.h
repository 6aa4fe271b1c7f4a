#pragma once

#include "game/battle/rules/BattleTypes.h"
#include "game/screens/coop/battle/MultiBattleState.h"

namespace orvane {

class CommonDialogYesNo;

// The fight, from the opening or a retry until the room's enemies have fallen or its time is up. Nothing pauses it. A
// party that is wiped out stays here, and may still win by the others' hands; it reports "Retry" once the server has
// granted one, or "GiveUp".
class MultiBattleRunState final : public MultiBattleState {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    void EnterTheRoomsFight();
    void ConnectButtons();
    void Decide(BattleResult::EndState endState);
    void OnFinished() override;

    Routine ShowMenu();
    Routine ChangeConditions();

    Routine Fall();
    Routine OfferRetry(bool waitsForClick);
    void ShowPrice();
    Task<> AwaitClick();
    Task<bool> BuyRetry();

    bool isExtinction = false;
    Handle<CommonDialogYesNo> offer;
    bool isOfferFree = false;
    Handle<Node> clickCatcher;
};

} // namespace orvane
