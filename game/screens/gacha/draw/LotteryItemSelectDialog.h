#pragma once

#include "game/data/gacha/MasterGachaContainer.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The choice between Quartz and tickets. It stays open under the confirmation that either leads to.
class LotteryItemSelectDialog final : public CommonDialogBase {
public:
    LotteryItemSelectDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha)
        : scene(std::move(scene)), gacha(std::move(gacha)) {}

private:
    void Initialize() override;

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
};

} // namespace orvane
