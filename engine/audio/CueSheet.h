#pragma once

#include "engine/audio/Cue.h"

#include <functional>
#include <string_view>

namespace orvane {

// A list of cues, read from a text with one line for each layer (see docs/content/sound.md):
//
//     bgm_battle  battle_base   gain=0.75 loop=0..2228211
//     bgm_battle  battle_drums  gain=0.75 control0=0.1:0,0.2:1,0.3:0
//
// The cues keep their clips, so they still play when the archive is gone.
struct CueSheet {
    using ClipSource = std::function<std::shared_ptr<const AudioClip>(std::string_view name)>;

    // A bad line is logged under `sheetName` and left out. The first form takes the clips from the asset library.
    static CueSheet Read(std::string_view sheetName, std::string_view text);
    static CueSheet Read(std::string_view sheetName, std::string_view text, const ClipSource& findClip);

    // Null when there is none of that name.
    std::shared_ptr<const Cue> Find(std::string_view cueName) const;

    std::vector<std::shared_ptr<const Cue>> cues; // In the order of the text.
};

} // namespace orvane
