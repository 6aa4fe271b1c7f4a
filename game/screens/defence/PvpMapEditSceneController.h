#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class CommonMapCameraController;
class CommonMapController;
class PvpMapMakeDataController;
class PvpMapMakeUIController;

// The screen on which the player builds their defence map. It holds the conversations with the server: loading,
// saving, starting over on another base map, and leaving. The edits in between are `PvpMapMakeUIController`'s.
class PvpMapEditSceneController : public SceneBaseController {
public:
    void Read(const Attributes& attributes) override;

private:
    void SceneStart() override;
    void OnLeave() override; // Unsaved changes are dropped.
    Routine StartUp();
    void MakeContent();

    // Gives the server's words if it refuses.
    Task<std::optional<std::string>> RequestSaveMap();
    // Asks first. False only when the server refuses.
    Task<bool> OfferToSave();

    Routine OnSaveMap() { co_await OfferToSave(); }
    Routine OnSceneBack();
    Routine OnCreateSelectMap();

    Handle<Node> canvas;
    Handle<CommonMapController> map;
    Handle<CommonMapCameraController> camera;
    Handle<PvpMapMakeDataController> data;
    Handle<PvpMapMakeUIController> ui;
};

} // namespace orvane
