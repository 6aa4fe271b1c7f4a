#pragma once

#include "engine/input/Input.h"
#include "engine/scene/Node.h"

#include <vector>

namespace orvane {

// A quick second tap at the same place is meant for what the first one found there. So it must not reach what came up
// in between: a dialog, a panel that slid in, or the button beneath a page that has closed. What was there all along
// hears every tap, however quick.
class TapMemory {
public:
    // Of each touch as it lands and as it ends, before anybody acts on it.
    void Note(const Touch& touch);
    // The finger drags something: whatever its touch brings under it, as in a list that runs on, may be taken at once.
    void Forget(int fingerId);
    // Whether what lies there now was not there yet, or was covered, at a tap of a moment ago.
    bool IsNewAt(Vec2 point) const;
    // For a widget that a tap has given another meaning, such as a way back that now leads on from the page before.
    void CountAsNew(const Node& widget);

private:
    struct Tap {
        int fingerId;
        Vec2 place;
        std::vector<Handle<Node>> targets; // All that lay within a thumb's reach as it landed.
        std::optional<std::int64_t> end;   // The frame.
    };

    std::vector<Tap> taps;
};

} // namespace orvane
