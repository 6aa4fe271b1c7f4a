#pragma once

#include "engine/draw/Batch.h"
#include "engine/draw/RenderTarget.h"
#include "tests/support/StepTaker.h"

#include <map>
#include <string>

namespace orvane::bench {

double ResidentMegabytes();

// Of one scene, in milliseconds of processor time, so that other programs hardly disturb them. The rasteriser's threads
// count as if they shared their work evenly among the cores.
struct SceneTimes {
    double opening = 0; // The client's work under the cover and for the first picture after it.
    double slowestFrame = 0;
    int slowestFrameNumber = 0; // Since the cover began to open.
};

// While it lives, every step of a test draws its frame, and the longest times of each scene are kept.
class FrameLog {
public:
    FrameLog();

    // Since the last call.
    std::map<std::string, SceneTimes> TakeScenes() { return std::exchange(scenes, {}); }
    double PeakMegabytes() const { return peakMegabytes; }

private:
    void Take(World& world);

    std::map<std::string, SceneTimes> scenes;
    double workUnderCover = 0;
    int framesSeen = 0; // Since the cover began to open; 0 under it.
    double peakMegabytes = 0;
    Batch batch;
    RenderTarget target{1};
    test::StepTaker taker;
};

} // namespace orvane::bench
