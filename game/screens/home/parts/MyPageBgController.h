#pragma once

#include "game/screens/home/parts/MyPagePart.h"

namespace orvane {

// The picture of the area in which the player's quest lies. Without one, the template's own picture stays.
class MyPageBgController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
};

} // namespace orvane
