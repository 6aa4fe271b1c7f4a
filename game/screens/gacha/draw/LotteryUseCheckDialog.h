#pragma once

#include "game/data/gacha/MasterGachaContainer.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The last question before a paid draw: what it costs, and what will be left. After a refusal it can be answered again.
class LotteryUseCheckDialog final : public CommonDialogBase {
public:
    enum class Form { Quartz, Ticket };

    LotteryUseCheckDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha, Form form)
        : scene(std::move(scene)), gacha(std::move(gacha)), form(form) {}

private:
    void Initialize() override;
    void OnClickLottery();

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
    Form form;
};

} // namespace orvane
