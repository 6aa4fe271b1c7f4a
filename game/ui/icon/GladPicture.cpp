/*
 * Swaps a character's half-length picture for the beaming one and puts the everyday one back after
 * two seconds, unless the image shows another sprite by then.
 */
#include "game/ui/icon/GladPicture.h"

#include "engine/ui/Image.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {

using namespace SpriteConstant::CharImage;

namespace {

constexpr float beamSeconds = 2;

// The archive's name is taken by value because the coroutine still needs it after the wait.
Task<> Beam(Handle<Image> picture, std::string archive) {
    const SpritePtr glad = AppAssetManager::GetAsset<Sprite>(archive, GladPictureIn(archive));
    picture->SetSprite(glad);
    co_await Seconds(beamSeconds);
    // It may show somebody else by now.
    if (picture->GetSprite() == glad) picture->SetSprite(AppAssetManager::GetAsset<Sprite>(archive, BodyHalf));
}

} // namespace

std::string_view GladPictureIn(std::string_view archive) {
    return AppAssetManager::GetAsset<Sprite>(archive, BodyHalfGlad) ? BodyHalfGlad : BodyHalf;
}

void BeamIn(Image& picture, std::string archive) {
    // Ends an earlier beam, whose timer would cut this one short: begun at 0 s and again at 1.5 s,
    // it would end at 2 s instead of 3.5 s.
    picture.StopRoutines();
    picture.Start(Beam(picture, std::move(archive)));
}

void ShowBeaming(Image& picture, std::string archive) {
    const auto beam = [&picture, archive] { BeamIn(picture, archive); };
    ArchivePicture::Show(picture, archive, BodyHalf, {&picture, beam});
}

} // namespace orvane
