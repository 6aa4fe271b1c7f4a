#pragma once

#include "game/media/sound/AppSound.h"

#include <array>
#include <vector>

namespace orvane {

// Keeps a battle from talking over itself: two voices at once on the player's side, one on the enemy's.
// While a side has room, a unit interrupts itself only with a more important line. When it is full, only a support
// action gets through, in place of the oldest voice. Those that sound together come from different places.
class BattleVoices {
public:
    struct Line {
        int characterId;
        AppSound::VoiceTarget target;
        AppSound::Situation situation;
    };

    // Makes room for the line and calls `play`, or refuses it.
    AppSound::Playing Say(const Line& line, const std::function<AppSound::Playing()>& play);

private:
    struct Voice {
        Line line;
        AppSound::Playing handle;
        float place;
    };

    bool MakeRoom(const Line& line);

    std::array<std::vector<Voice>, 2> sides; // By `VoiceGroup`; oldest first.
};

} // namespace orvane
