/*
 * Plays numbered pictures against real time. Read collects them, Play notes the start, and
 * OnUpdate works out the picture from the time passed, so a slow frame skips pictures instead of
 * delaying the end.
 */
#include "game/framework/drivers/movie/MovieTexture.h"

#include "engine/audio/AudioClip.h"
#include "engine/base/Clock.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Image.h"

namespace orvane {
namespace {

const auto element = ElementType::Behaviour<MovieTexture>("MovieTexture");

} // namespace

void MovieTexture::Read(const Attributes& attributes) {
    path = attributes.String("path");
    // The count so far is the next number sought, so the first gap ends the row: with 0, 1 and 3
    // present, only two load.
    while (auto picture = AssetLibrary::Find<Sprite>(fmt::format("{}/{}", path, pictures.size())))
        pictures.push_back(std::move(picture));
    if (pictures.empty()) attributes.Report("path", "names no pictures");

    rate = std::max(attributes.Float("rate", rate), 1.f);
    screen = GetNode().Find<Image>("Plane");
    if (!attributes.Has("sound")) return;
    if (auto clip = AssetLibrary::Find<AudioClip>(attributes.String("sound")))
        sound = Cue::Of(std::move(clip));
    else
        attributes.Report("sound", "names no clip");
}

void MovieTexture::Play() {
    if (pictures.empty()) return;
    playing = true;
    startTime = Clock::RealTime();
    screen->SetSprite(pictures.front());
    if (sound) audio.Play(sound, {});
}

void MovieTexture::OnUpdate() {
    if (!playing) return;
    audio.Update();
    // At rate 15 with 30 pictures, 1.5 seconds gives picture 22; from 2 seconds on, the last is
    // shown and playing stops.
    const auto due = static_cast<std::size_t>((Clock::RealTime() - startTime) * rate);
    screen->SetSprite(pictures[std::min(due, pictures.size() - 1)]);
    if (due >= pictures.size()) Stop();
}

void MovieTexture::Stop() {
    playing = false;
    audio.Stop();
}

} // namespace orvane
