#pragma once

namespace orvane {

// While it exists nobody waits: the player reads why a call was refused, and the waiting indicator would come back for
// a moment as that dialog closes. It shows again if somebody then still waits.
class WaitingPause {
public:
    WaitingPause();
    ~WaitingPause();
    WaitingPause(const WaitingPause&) = delete;
    WaitingPause& operator=(const WaitingPause&) = delete;
};

} // namespace orvane
