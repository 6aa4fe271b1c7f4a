#pragma once

#include "game/media/assets/LoadedAssets.h"
#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The history of the arena: the player's latest attacks and defences, asked for anew at every visit. A row leads to
// its record's map.
class PvpLogSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override { Start(StartUp()); }
    Routine StartUp();
    Routine OpenRecord(std::string recordId, bool isOffense);

    Handle<Node> canvas;
    LoadedAssets assets;
};

} // namespace orvane
