#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace orvane {

class Image;

// Plays a short movie, which is a row of pictures "<path>/0", "<path>/1" ... with an optional sound, on the image of
// the part "Plane".
//
//     <MovieTexture path="opening" rate="15" sound="opening_music"/>
class MovieTexture : public Component {
public:
    const std::string& Path() const { return path; }
    Vec2 Size() const { return pictures.empty() ? Vec2{} : pictures.front()->Size(); }
    float AspectRatio() const { return Size().y > 0 ? Size().x / Size().y : 1; }

    // From the beginning. The last picture stays.
    void Play();
    bool IsPlaying() const { return playing; }
    const AudioSource& Audio() const { return audio; }

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;
    void OnDisable() override { Stop(); }
    void OnDestroy() override { Stop(); }

private:
    void Stop();

    std::string path;
    std::vector<SpritePtr> pictures;
    float rate = 30; // Pictures a second, of real time, as the sound runs.
    Handle<Image> screen;
    std::shared_ptr<const Cue> sound;
    AudioSource audio;
    double startTime = 0;
    bool playing = false;
};

} // namespace orvane
