/*
 * Reads the event flag once in Initialize, wires the button only if it is 1, and settles the
 * node's visibility when the entry starts.
 */
#include "game/screens/home/parts/MyPageEventController.h"

#include "game/screens/home/MyPageSceneController.h"
#include "game/ui/Button.h"

namespace orvane {

void MyPageEventController::Initialize(MyPageSceneController& home) {
    isEventOpen = home.EventFlag() == 1;
    if (isEventOpen) GetNode().GetOrAdd<Button>().SetOnClickEvent(&home, [&home] { home.OnClickEvent(); });
}

void MyPageEventController::StartTweenIn() {
    // Must precede the base call, which plays the tweens only on an active node.
    GetNode().SetActive(isEventOpen);
    MyPagePart::StartTweenIn();
}

} // namespace orvane
