/*
 * Shows the favourite's half-length picture, registers the sound sheet of its voices and scales
 * the node up and down as breathing. Initialize keeps the picture, the archive path and the user
 * character's id, which Greet and PlayRandomVoice use later. Breathing is separate: updates stay
 * off from Initialize until StartScale turns them on.
 */
#include "game/screens/home/parts/MyPageCharacterController.h"

#include "engine/base/Log.h"
#include "engine/data/TextAsset.h"
#include "engine/ui/TapArea.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/tutorial/Tutorial.h"
#include "game/data/user/UserContainer.h"
#include "game/media/sound/AppSound.h"
#include "game/screens/home/MyPageSceneController.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ArchivePicture.h"
#include "game/ui/icon/ShowSprite.h"

#include <cmath>
#include <numbers>

namespace orvane {

namespace {

constexpr float breathDepth = 0.01f;
constexpr float breathDegreesAFrame = 0.8f;

struct CharacterParts {
    Part<TapArea> touch{"Touch"};
    Part<Image> picture{"Picture"};
};

const auto myPageCharacterCheck = MyPagePart::Check<CharacterParts>("Character");

// An archive that is not loaded gives null, just like an asset that is not found, so callers have
// one case to handle.
template <class T> auto AssetOf(const MyPageSceneController& home, std::string_view path, std::string_view name) {
    const auto archive = home.Assets().Archive(path);
    return archive ? archive->Get<T>(name) : nullptr;
}

} // namespace

void MyPageCharacterController::Initialize(MyPageSceneController& home) {
    SetUpdating(false);
    const auto master = home.FavoriteMaster();
    // Without a favourite the members stay unset, and Greet and PlayRandomVoice check for that
    // themselves.
    if (!master) return GetNode().SetActive(false);
    const int id = master->character_id;
    userCharacterId = home.Favorite()->user_character_id;

    const auto parts = BindParts<CharacterParts>(GetNode());
    picture = parts.picture;
    archive = UserContainer::GetCharacterKey(id);
    ShowSprite(picture, AssetOf<Sprite>(home, archive, SpriteConstant::CharImage::BodyHalf));
    parts.touch->Clicked.Connect(&home, [&home] { home.OnClickCharacter(); });

    // Without a sheet only a warning is logged; the picture and the tap work all the same.
    if (const auto sheet = AssetOf<TextAsset>(home, UserContainer::GetCharacterKeyVoice(id), "main"))
        AppSound::AddSound(home.CueSheetName(), sheet->text);
    else
        Log::Warn("ボイスのキューシートがありません：{}", home.CueSheetName());
}

void MyPageCharacterController::Greet() {
    if (picture) BeamIn(*picture, archive);
    PlayRandomVoice();
}

void MyPageCharacterController::PlayRandomVoice() {
    const Handle<Tutorial> tutorial = GlobalMemoryData::TutorialManager();
    // No tutorial manager counts as no tutorial running. The voice is held back only while a
    // manager exists and reports its initial tutorial as not yet cleared.
    if (tutorial && !tutorial->IsInitialTutorialAllClear())
        Log::Info("[TUTORIAL]初期チュートリアル中のため、ボイスは再生されません");
    else if (userCharacterId)
        AppSound::PlayVoiceUserCharacter(*userCharacterId, AppSound::VoiceTarget::player, AppSound::Situation::HOME,
                                         "mypage");
}

void MyPageCharacterController::OnUpdate() {
    // The sine climbs from 0 to 1 and back over 0 to 180 degrees, so the scale goes from 1 to 1.01
    // at 90 degrees and returns to 1. At 0.8 degrees a frame, one breath takes about 225 frames.
    GetNode().SetScale(1 + breathDepth * std::sin(std::floor(breathDegrees) * std::numbers::pi_v<float> / 180));
    breathDegrees += breathDegreesAFrame;
    // The sine is about 0 at both ends, so going back to 0 makes no visible jump in size.
    if (breathDegrees > 180) breathDegrees = 0;
}

} // namespace orvane
