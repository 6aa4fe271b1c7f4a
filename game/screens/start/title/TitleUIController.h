#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/ui/Button.h"
#include "game/ui/dialog/CommonDialogManager.h"

namespace orvane {

class TitleSceneController;

// The title's widgets: the start button, the three option buttons and the version. Nothing reacts until `EnableUI`,
// nor in the first half second, nor while an option's dialog is open.
class TitleUIController final : public Component {
public:
    struct Parts {
        Part<Button> start{"Start/Group"};
        Part<Button> support{"Contents/Base/LeftBot/btn_Sup"};
        Part<Button> migration{"Contents/Base/LeftBot/btn_Data"};
        Part<Button> cacheClear{"Contents/Base/LeftBot/btn_Cache"};
        Part<Text> version{"Contents/Base/RightTop"};
    };

    // It keeps the archive of the screen and its dialogs.
    TitleUIController(TitleSceneController& sceneController, LoadedAssets assets);

    // Enabling shows the start button and begins the music.
    void EnableUI(bool enable);

    void OnCreate() override;

private:
    Routine ConnectButtons();
    void OnTouchStart();
    template <class Dialog> Routine OpenTitleOptionDialog(std::string content, DialogSizeType size);

    Handle<TitleSceneController> sceneController;
    LoadedAssets assets;
    Parts parts;
    bool busy = true;
};

} // namespace orvane
