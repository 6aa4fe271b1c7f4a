#include "program/StartFailure.h"

#include "engine/data/AssetLibrary.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"

#include <chrono>
#include <thread>

namespace orvane {

void TellWhyItCannotStart(const Caption& reason) {
    World world;
    const auto window = Window::Open("Orvane");
    if (!window) return;
    for (const auto path : {PathConstant::BuiltIn::Font::Path, PathConstant::BuiltIn::Atlas::Path,
                            PathConstant::BuiltIn::Dialog::Path, Archives::figures})
        AssetLibrary::MountPackaged(path);

    ShowNotice({.title = "起動できません", .text = reason, .ok = "閉じる", .layer = DialogLayer::Error});
    while ((*window)->PollEvents() && LayerController::ErrorDialogCount() > 0) {
        world.Step([&] { (*window)->Draw(); });
        std::this_thread::sleep_for(std::chrono::milliseconds(33));
    }
}

} // namespace orvane
