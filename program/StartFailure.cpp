/*
 * Opens a window with the reason in its title and, if the packaged archives for a dialog can all
 * be mounted, shows a notice as well. A small frame loop then keeps both alive until the player
 * closes one of them.
 */
#include "program/StartFailure.h"

#include "engine/data/AssetLibrary.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "game/framework/resource/Resource.h"
#include "game/media/assets/Archives.h"
#include "game/media/assets/PathConstant.h"
#include "game/ui/dialog/Ask.h"
#include "game/ui/layers/LayerController.h"

#include <chrono>
#include <thread>

namespace orvane {

void TellWhyItCannotStart(const Caption& reason) {
    constexpr std::string_view archives[] = {PathConstant::BuiltIn::Font::Path, PathConstant::BuiltIn::Atlas::Path,
                                             PathConstant::BuiltIn::Dialog::Path, BuiltinAssets::archivePath,
                                             Archives::figures};
    // The world of `Play` has already ended when `main` calls this, so mounting and the dialog
    // need a new one.
    World world;
    // The frame says it too: what is missing may be all that a dialog is made of.
    std::string line = reason.PlainText();
    std::ranges::replace(line, '\n', ' ');
    const auto window = Window::Open("Orvane: " + line);
    if (!window) return;
    // Stops at the first archive that does not mount, and then no notice is tried.
    const bool hasDialogs =
        std::ranges::all_of(archives, [](auto path) { return AssetLibrary::MountPackaged(path) != nullptr; });

    if (hasDialogs)
        ShowNotice({.title = "起動できません", .text = reason, .ok = "閉じる", .layer = DialogLayer::Error});
    // Without a notice, only closing the window ends the loop.
    while ((*window)->PollEvents() && (!hasDialogs || LayerController::ErrorDialogCount() > 0)) {
        world.Step([&] { (*window)->Draw(); });
        std::this_thread::sleep_for(std::chrono::milliseconds(33));
    }
}

} // namespace orvane
