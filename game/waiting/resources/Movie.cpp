/*
 * Plays movie files on a node, with an optional sound beside the picture, and offers them to the
 * game as movie clips. The constants below register the element, the resource class and the driver
 * through their constructors. ResourceMovieClip checks a template once while loading;
 * MovieClipHandle then makes a copy of its own and plays that.
 */
#include "game/waiting/resources/Movie.h"

#include "engine/audio/AudioClip.h"
#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/draw/Camera.h"
#include "engine/movie/MovieFile.h"
#include "engine/movie/MoviePlayer.h"
#include "engine/scene/ElementType.h"
#include "game/framework/Boot.h"
#include "game/framework/sound/Sound.h"

namespace orvane {
namespace {

const auto movieTextureElement = ElementType::Behaviour<MovieTexture>("MovieTexture");
const Resource::Class<ResourceMovieClip> movieResource(Resource::TypeName::MovieClip);
const Boot::Step movieDriver([] { kernel::Movie::RegisterDriver(std::make_unique<MovieClipDriver>()); });

} // namespace

void MovieTexture::Read(const Attributes& attributes) {
    path = attributes.String("path");
    film = AssetLibrary::Find<MovieFile>(path);
    screen = GetNode().Find<MoviePlayer>("Plane");
    // A missing film or screen is only reported here, so Play and Size have to cope without them.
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
    if (!film || !screen) return;
    screen->SetFile(film);
    screen->Play();
    if (sound) audio.Play(sound, Mix());
}

bool MovieTexture::IsPlaying() const {
    return screen && screen->GetStatus() == MoviePlayer::Status::Playing;
}

// The volume is read anew at each update, so a change to the channel is heard during the film.
// Once the picture is no longer playing, the sound stops with it.
void MovieTexture::OnUpdate() {
    if (IsPlaying())
        audio.SetMix(Mix());
    else
        audio.Stop();
    audio.Update();
}

void MovieTexture::OnDisable() {
    if (IsPlaying()) screen->Stop();
    audio.Stop();
}

AudioSource::Mix MovieTexture::Mix() const {
    return {.volume = kernel::Sound::Channel(channel)->GetVolume()};
}

Task<> ResourceMovieClip::Setup(NamedAsset asset) {
    if (!TakeTemplate(asset)) co_return;
    // A template has no components; only a copy of it can tell.
    Node& copy = Instantiate();
    // Only a template with the component finishes loading. The copy is destroyed on either path.
    if (const Handle<MovieTexture> movie = copy.Get<MovieTexture>()) {
        moviePath = movie->Path();
        FinishToLoad();
    } else {
        Log::Error("{}: {} has no <MovieTexture> on its root", Name(), asset.name);
    }
    copy.Destroy();
}

// Members are initialised in the order of their declaration, so copy has to be declared before
// movie, which is read from it.
MovieClipHandle::MovieClipHandle(const ResourceMovieClip& resource)
    : copy(resource.Instantiate()), movie(copy->Get<MovieTexture>()) {}

void MovieClipHandle::Play() {
    Log::Debug("{}", movie->Path());
    movie->Play();
    const Handle<Camera> camera = CameraOf(*copy);
    // Fits the picture to the height of the view, or to 1 without a camera or viewport. A height
    // of 10 and an aspect ratio of 1.5 give a scale of 15 by 10.
    const float height = camera && camera->Viewport() ? camera->Viewport()->Height() : 1;
    copy->SetScale({height * movie->AspectRatio(), height});
}

} // namespace orvane
