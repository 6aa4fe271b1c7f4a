#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

class Button;
class LoadedAssets;
class TitleUIController;

// The screen after the logo, and where every way back from trouble ends. It asks the server how things stand, holds the
// player with a notice (maintenance, a new version, the terms of use) if need be, and logs in at the start tap.
class TitleSceneController final : public SceneBaseController {
public:
    // Does nothing unless the title is open.
    void OnTapStart(Button& button);

    // Makes the screen anew, with its buttons still off.
    void CreateTitleTopObject(LoadedAssets assets);
    Handle<TitleUIController> GetUiController() const { return titleUiController; }

private:
    void SceneStart() override;

    Handle<TitleUIController> titleUiController;
};

} // namespace orvane
