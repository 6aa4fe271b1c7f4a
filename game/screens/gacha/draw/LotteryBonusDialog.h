#pragma once

#include "game/data/master/MasterGachaContainer.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogYesNo.h"

namespace orvane {

// Offers the free draw that a row of paid ones has earned.
class LotteryBonusDialog final : public CommonDialogYesNo {
public:
    LotteryBonusDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha)
        : scene(std::move(scene)), gacha(std::move(gacha)) {}

private:
    void Initialize() override;

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
};

} // namespace orvane
