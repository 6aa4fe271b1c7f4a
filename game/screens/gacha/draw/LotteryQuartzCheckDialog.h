#pragma once

#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// Tells that a draw cannot be paid, and offers the way to the shop.
class LotteryQuartzCheckDialog final : public CommonDialogBase {
public:
    explicit LotteryQuartzCheckDialog(Handle<SceneBaseController> scene) : scene(std::move(scene)) {}

private:
    void Initialize() override;
    void OnClickShop();

    Handle<SceneBaseController> scene;
};

} // namespace orvane
