#pragma once

#include "engine/scene/Node.h"
#include "game/media/sound/AppSound.h"

#include <optional>

namespace orvane {

// The cues of one channel to listen to, with play, stop, loop and a volume that is not stored:
// `<SoundTestPanel channel="bgm"/>`. For music and effects it lists the library itself. It holds one sound at most.
class SoundTestPanel : public Component {
public:
    struct CueName {
        std::string sheet;
        std::string cue;
    };

    void List(const std::vector<CueName>& cues);

    void Read(const Attributes& attributes) override;
    void OnCreate() override;

private:
    std::vector<CueName> LibraryCues() const;
    void ApplyVolume(float value);
    void Play();
    void Stop();

    AppSound::Sound channel = AppSound::Sound::bgm;
    std::optional<CueName> selected;
    AppSound::Playing handle;
};

} // namespace orvane
