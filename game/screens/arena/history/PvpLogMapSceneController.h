#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class CommonMapCameraController;
class CommonMapController;

// The map of a recorded attack, with the number of battles on each stage. A stage opens its battles; the header leads
// to the parties, the MVP lists and back.
class PvpLogMapSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    Routine StartUp();
    void AddCatalogs();
    void MakeMap();
    Node& MakeHeader();

    Handle<Node> canvas;
    Handle<CommonMapController> map;
    Handle<CommonMapCameraController> camera;
};

} // namespace orvane
