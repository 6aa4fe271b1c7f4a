#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

namespace orvane {

class MoviePlayer;
struct MovieFile;

// Plays one film of the open archives on the `<Movie>` part "Plane", with an optional sound. That is as loud as the
// player has set its channel, the music's unless another is named.
//
//     <MovieTexture path="opening" sound="opening_music" channel="bgm"/>
class MovieTexture : public Component {
public:
    const std::string& Path() const { return path; }
    Vec2 Size() const;
    float AspectRatio() const { return Size().y > 0 ? Size().x / Size().y : 1; }

    // From the beginning. The last picture stays.
    void Play();
    bool IsPlaying() const;
    const AudioSource& Audio() const { return audio; }

    void Read(const Attributes& attributes) override;
    void OnUpdate() override;
    void OnDisable() override;
    void OnDestroy() override { audio.Stop(); }

private:
    AudioSource::Mix Mix() const;

    std::string path;
    std::shared_ptr<const MovieFile> film;
    Handle<MoviePlayer> screen;
    std::shared_ptr<const Cue> sound;
    std::string channel;
    AudioSource audio;
};

} // namespace orvane
