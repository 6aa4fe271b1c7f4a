#pragma once

#include "game/screens/home/parts/MyPagePart.h"

namespace orvane {

// The panel that names the player's current quest and its place, and leads to the quest list.
class MyPageQuestController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
};

} // namespace orvane
