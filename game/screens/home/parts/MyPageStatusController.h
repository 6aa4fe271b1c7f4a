#pragma once

#include "game/screens/home/parts/MyPagePart.h"

namespace orvane {

// The plate with the favourite character's name, level, stars, attribute and kind of weapon.
class MyPageStatusController : public MyPagePart {
public:
    void Initialize(MyPageSceneController& home) override;
};

} // namespace orvane
