/*
 * Steps and draws each frame of a tour and files its processor time under the scene's name. `Take`
 * counts covered frames towards the opening of the scene that appears next, and compares the later
 * ones to find the slowest.
 */
#include "bench/tour/FrameLog.h"

#include "engine/draw/Device.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpritePixels.h"
#include "game/ui/layers/LayerController.h"

#include <time.h>
#include <unistd.h>

#include <fstream>
#include <thread>

namespace orvane::bench {

namespace {

double Milliseconds(clockid_t clock) {
    timespec time;
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

} // namespace

double ResidentMegabytes() {
    long total = 0;
    long resident = 0;
    // The file counts in pages, hence the page size below. If it cannot be read, the result is 0.
    std::ifstream("/proc/self/statm") >> total >> resident;
    return double(resident) * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

FrameLog::FrameLog() : taker([this](World& world) { Take(world); }) {
    SpritePixels::DecodeAhead(); // As the game's window does.
}

void FrameLog::Take(World& world) {
    const double threadStart = Milliseconds(CLOCK_THREAD_CPUTIME_ID);
    const double processStart = Milliseconds(CLOCK_PROCESS_CPUTIME_ID);
    double work = 0;
    world.Step([&] {
        batch.Reset(1);
        Renderer::Paint(batch);
        // This thread's work up to the filled batch, without the drawing.
        work = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - threadStart;
        target.Draw(batch);
        Device::Get().Finish();
    });
    const double thread = Milliseconds(CLOCK_THREAD_CPUTIME_ID) - threadStart;
    const double others = Milliseconds(CLOCK_PROCESS_CPUTIME_ID) - processStart - thread;
    // Takes the other threads' work as spread evenly over the cores: 4 ms here and 16 ms elsewhere
    // make 6 ms on eight cores.
    const double frame = thread + others / std::thread::hardware_concurrency();
    peakMegabytes = std::max(peakMegabytes, ResidentMegabytes());

    SceneTimes& times = scenes[world.SceneName()];
    if (LayerController::IsCovered()) {
        workUnderCover += work;
        framesSeen = 0;
    } else if (framesSeen++ == 0) {
        // The first open frame takes over the work done under the cover, and the exchange clears
        // that sum for the next scene. Covered frames of 30 and 20 ms and a first one of 10 make
        // 60; a scene opened repeatedly keeps its worst.
        times.opening = std::max(times.opening, std::exchange(workUnderCover, 0) + work);
    } else if (frame > times.slowestFrame) {
        times.slowestFrame = frame;
        times.slowestFrameNumber = framesSeen;
    }
}

} // namespace orvane::bench
