#pragma once

#include "game/data/master/MasterGachaContainer.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogYesNo.h"

namespace orvane {

// Shows the picked character once more, warns if the player has it already, and sends the pick.
class LotteryCharacterSelectConfirmDialog final : public CommonDialogYesNo {
public:
    LotteryCharacterSelectConfirmDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha,
                                        std::int64_t characterId)
        : scene(std::move(scene)), gacha(std::move(gacha)), characterId(characterId) {}

private:
    void Initialize() override;
    void OnClickOK();

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
    std::int64_t characterId;
};

} // namespace orvane
