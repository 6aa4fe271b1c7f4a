/*
 * Finds a film, a screen and an optional sound by their attributes, and starts picture and sound
 * together. After that the player's status leads: each update refreshes the sound's volume while
 * the film runs and stops the sound once it does not.
 */
#include "game/framework/movie/MovieTexture.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/AssetLibrary.h"
#include "engine/movie/MovieFile.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/scene/ElementType.h"
#include "game/framework/sound/Sound.h"

namespace orvane {
namespace {

const auto movieTextureElement = ElementType::Behaviour<MovieTexture>("MovieTexture");

} // namespace

void MovieTexture::Read(const Attributes& attributes) {
    path = attributes.String("path");
    film = AssetLibrary::Find<MovieFile>(path);
    screen = GetNode().Find<MoviePlayer>("Plane");
    if (!film) attributes.Report("path", "names no movie");
    if (!screen) attributes.Report("path", "needs a <Movie> named Plane");

    channel = attributes.String("channel", "bgm");
    if (!attributes.Has("sound")) return;
    if (auto clip = AssetLibrary::Find<AudioClip>(attributes.String("sound")))
        sound = Cue::Of(std::move(clip));
    else
        attributes.Report("sound", "names no clip");
}

Vec2 MovieTexture::Size() const {
    return film ? Vec2{float(film->width), float(film->height)} : Vec2{};
}

void MovieTexture::Play() {
    // Read reports a missing film or screen but does not stop the component from existing, so both
    // are tested again here.
    if (!film || !screen) return;
    screen->SetFile(film);
    screen->Play();
    if (sound) audio.Play(sound, Mix());
}

bool MovieTexture::IsPlaying() const {
    return screen && screen->GetStatus() == MoviePlayer::Status::Playing;
}

void MovieTexture::OnUpdate() {
    // The mix is built anew each time, so a change of the channel's volume is heard while the film
    // runs.
    if (IsPlaying())
        audio.SetMix(Mix());
    else
        audio.Stop();
    audio.Update();
}

void MovieTexture::OnDisable() {
    // IsPlaying is true only when there is a screen, so the handle needs no test of its own.
    if (IsPlaying()) screen->Stop();
    audio.Stop();
}

AudioSource::Mix MovieTexture::Mix() const {
    return {.volume = kernel::Sound::Channel(channel)->GetVolume()};
}

} // namespace orvane
