#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"
#include "game/media/assets/LoadedAssets.h"

#include <string>
#include <string_view>

namespace orvane {

class Image;

// Gives an image a sprite out of an archive that may have to be loaded first. The image draws nothing until then. One
// that is hidden meanwhile gets its sprite when it is shown, and of several wishes the last one counts.
class ArchivePicture : public Component {
public:
    // `onShown` runs when the sprite has been set: at once if the image is in view and the archive loaded.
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

// The name of the half-length picture on which a character beams, in their main archive. Who has none, as guardians do,
// keeps the everyday face. The archive must be loaded.
std::string_view GladPictureIn(std::string_view archive);

// Lets the character on that half-length picture beam for a moment, if it is in view.
void BeamIn(Image& picture, std::string archive);
// Shows the half-length picture as soon as its archive is loaded, and the character beams at first.
void ShowBeaming(Image& picture, std::string archive);

// Shows one picture of a character's icon archive, at its own size and in the middle of its parent. It lies on an
// image: `<Sprite name="CharaImage"><CharacterImageDisplayController/></Sprite>`.
class CharacterImageDisplayController : public Component {
public:
    // `resourcePath` is that of the character's main archive; an empty one changes nothing. `displayType` is one of
    // `SpriteConstant::CharIcon`.
    void SetCharacterImage(std::string resourcePath, std::string_view displayType);

    // No caller yet. The archives of the eighteen test characters are numbered from 1; any other id has the number 0.
    static int GetTestDataId(std::int64_t id);
    static std::string GetCharaImagePath(std::int64_t id);
};

} // namespace orvane
