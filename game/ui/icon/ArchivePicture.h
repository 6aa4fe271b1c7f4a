#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/media/assets/LoadedAssets.h"

namespace orvane {

class Image;

// Gives an image a sprite out of an archive that may have to be loaded first. The image draws nothing until then. One
// that is hidden meanwhile gets its sprite when it is shown, and of several wishes the last one counts.
class ArchivePicture : public Component {
public:
    // `onShown` runs when the sprite has been set: at once if the archive is loaded.
    static void Show(Image& image, std::string archivePath, std::string_view spriteName, Callback<> onShown = {});
    // Drops the wish, if that image has one.
    static void Cancel(Image& image);

    ArchivePicture(Image& image, std::string archivePath, std::string_view spriteName, Callback<> onShown);
    void OnCreate() override;
    void OnEnable() override;

private:
    Routine Load();
    void Apply();

    Handle<Image> image;
    std::string archivePath;
    std::string spriteName;
    Callback<> onShown;
    LoadedAssets archive; // Held, so that the next icon of the same unit need not wait.
    bool isApplied = false;
};

} // namespace orvane
