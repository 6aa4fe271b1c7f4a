#pragma once

#include "game/data/gacha/MasterGachaContainer.h"
#include "game/shell/flow/SceneBaseController.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// The characters that an offer lets the player pick from. Until the pick is earned, it only lists them, and a tap
// shows one in detail.
class LotteryCharacterSelectDialog final : public CommonDialogBase {
public:
    LotteryCharacterSelectDialog(Handle<SceneBaseController> scene, MasterGachaContainer::Offer gacha)
        : scene(std::move(scene)), gacha(std::move(gacha)) {}

private:
    void Initialize() override;
    Routine Pick();
    void ShowDetail(std::int64_t characterId);

    Handle<SceneBaseController> scene;
    MasterGachaContainer::Offer gacha;
    std::int64_t selectedCharacterId = 0;
};

} // namespace orvane
