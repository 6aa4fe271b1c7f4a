#pragma once

#include "game/screens/home/parts/MyPagePart.h"

namespace orvane {

// The button to the event quests, shown while one is open.
class MyPageEventController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
    void StartTweenIn() override;

private:
    bool isEventOpen = false;
};

} // namespace orvane
