#pragma once

#include "engine/base/Handle.h"

namespace orvane {

class Skeleton;

// The warning before an enemy's blow: its figure blinks white, and at the last moment a ghost of it swells and fades.
class AttackFlash {
public:
    // It ends after so many seconds, with the blow.
    void Begin(float seconds);
    void End();
    bool IsOn() const { return left > 0; }

    // Once a frame. Gives how white the figure is now, from 0 to 1.
    float Advance(float seconds, const Skeleton& figure);

private:
    void Swell(const Skeleton& figure);

    float left = 0;
    int blink = 0;
    Handle<Skeleton> ghost;
};

} // namespace orvane
