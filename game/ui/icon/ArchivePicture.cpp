/*
 * Puts sprites from archives on images and loads the archive where needed. Show adds a component
 * to the image's node, and its OnCreate either applies the sprite at once or blanks the image.
 * OnEnable starts Load, which keeps the archive and applies the sprite if that is still to do. The
 * beaming functions and the icon controller build on Show and its callback.
 */
#include "game/ui/icon/ArchivePicture.h"

#include "engine/scene/ElementType.h"
#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "game/data/character/FigureArchive.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"

namespace orvane {

using namespace SpriteConstant::CharImage;

namespace {

constexpr float beamSeconds = 2;

Task<> Beam(Handle<Image> picture, std::string archive) {
    const SpritePtr glad = AppAssetManager::GetAsset<Sprite>(archive, GladPictureIn(archive));
    picture->SetSprite(glad);
    co_await Seconds(beamSeconds);
    // It may show somebody else by now.
    if (picture->GetSprite() == glad) picture->SetSprite(AppAssetManager::GetAsset<Sprite>(archive, BodyHalf));
}

const auto characterImageDisplayElement =
    ElementType::Behaviour<CharacterImageDisplayController>("CharacterImageDisplayController");

} // namespace

void ArchivePicture::Show(Image& image, std::string archivePath, std::string_view spriteName, Callback<> onShown) {
    // The old wish goes last, as it may be the only one that holds the archive.
    const Handle<ArchivePicture> old = image.GetNode().Get<ArchivePicture>();
    image.GetNode().Add<ArchivePicture>(image, std::move(archivePath), spriteName, std::move(onShown));
    if (old) old->Destroy();
}

void ArchivePicture::Cancel(Image& image) {
    if (const Handle<ArchivePicture> wish = image.GetNode().Get<ArchivePicture>()) wish->Destroy();
}

ArchivePicture::ArchivePicture(Image& image, std::string archivePath, std::string_view spriteName, Callback<> onShown)
    : image(image), archivePath(std::move(archivePath)), spriteName(spriteName), onShown(std::move(onShown)) {}

void ArchivePicture::OnCreate() {
    // A node out of view waits for OnEnable, even if its sprite is loaded.
    if (GetNode().IsActiveInTree() && AppAssetManager::GetAsset<Sprite>(archivePath, spriteName)) return Apply();
    image->SetSprite(nullptr);
    image->SetEnabled(false);
}

void ArchivePicture::OnEnable() {
    // This also runs after OnCreate has applied the sprite, because the load is what makes this
    // component hold the archive. Once it is held, hiding and showing the node loads nothing more.
    if (archive.IsEmpty()) Start(Load());
}

Routine ArchivePicture::Load() {
    archive = co_await AppAssetManager::Load(archivePath);
    // Without this check a sprite applied in OnCreate would be set again, and onShown would run
    // twice.
    if (!isApplied) Apply();
}

void ArchivePicture::Apply() {
    isApplied = true;
    image->SetSprite(AppAssetManager::GetAsset<Sprite>(archivePath, spriteName));
    // A name that the archive lacks leaves the image switched off, but onShown still runs.
    image->SetEnabled(image->GetSprite() != nullptr);
    onShown();
}

std::string_view GladPictureIn(std::string_view archive) {
    return AppAssetManager::GetAsset<Sprite>(archive, BodyHalfGlad) ? BodyHalfGlad : BodyHalf;
}

void BeamIn(Image& picture, std::string archive) {
    if (!picture.GetNode().IsActiveInTree()) return;
    // An earlier beam would find the same glad sprite when its time is up and end this one too
    // soon.
    picture.StopRoutines();
    picture.Start(Beam(picture, std::move(archive)));
}

void ShowBeaming(Image& picture, std::string archive) {
    // Copies the archive name, since the callback may run long after this function has returned.
    const auto beam = [&picture, archive] { BeamIn(picture, archive); };
    ArchivePicture::Show(picture, archive, BodyHalf, {&picture, beam});
}

void CharacterImageDisplayController::SetCharacterImage(std::string resourcePath, std::string_view displayType) {
    if (resourcePath.empty()) return;
    const Handle<Image> image = GetNode().Get<Image>();
    const auto place = [this, image] {
        image->SetNativeSize();
        GetNode().SetLocalPosition({});
    };
    ArchivePicture::Show(*image, ArchiveBeside(std::move(resourcePath), "_icon"), displayType, {this, place});
}

int CharacterImageDisplayController::GetTestDataId(std::int64_t id) {
    static constexpr std::array ids{3001, 4001, 4002, 3101, 4101, 4102, 3201, 4201, 4202,
                                    3301, 4301, 4302, 3011, 4011, 4012, 3021, 4021, 4022};
    const auto found = std::ranges::find(ids, id);
    // The number is the place in the list plus one: 3001 gives 1, 4002 gives 3 and 4022 gives 18.
    return found == ids.end() ? 0 : static_cast<int>(found - ids.begin()) + 1;
}

std::string CharacterImageDisplayController::GetCharaImagePath(std::int64_t id) {
    return Archives::Character(2000000 + GetTestDataId(id));
}

} // namespace orvane
