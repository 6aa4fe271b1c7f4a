/*
 * Keeps the named worlds of one test and steps them together. Step settles the current world,
 * calls the hooks, steps the world or hands it to the StepTaker, and then lets the other worlds
 * catch up by the same time. Step and UseWorld begin by settling the current world, so one must
 * exist by then; RestartWorld begins it.
 */
#include "tests/support/TestWorld.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/data/Folders.h"
#include "engine/jobs/ForkedJob.h"
#include "engine/scene/Template.h"
#include "tests/support/StepTaker.h"
#include "tests/support/TestDate.h"

#include <cstdlib>
#include <map>
#include <stdexcept>

namespace orvane::test {

namespace {

struct PacedWorld {
    std::optional<World> world;
    double lag = 0; // In seconds, behind the current one.
};

std::map<std::string, PacedWorld> worlds;
std::string currentName;
std::vector<const StepHook*> hooks;
std::function<void(World&)> stepTaker;
std::filesystem::path folder;

double StepLength() {
    return 1.0 / Clock::StepsPerSecond();
}

// Each settles before the next one steps, so the server hears them in the same order at every run.
void KeepPace(double seconds) {
    World& leader = World::Current();
    for (auto& [name, other] : worlds) {
        if (name == currentName) continue;
        World::Current().Settling.Fire();
        World::MakeCurrent(&*other.world);
        // StepLength is asked once the other world is current. Should that one run at 60 steps per
        // second behind a leader at 30, it gets 1/30 s and steps twice; a slower one saves up its
        // lag until a whole step is due. The 1e-9 absorbs rounding.
        for (other.lag += seconds; other.lag > StepLength() - 1e-9; other.world->Settling.Fire()) {
            other.lag -= StepLength();
            other.world->Step();
        }
    }
    World::MakeCurrent(&leader);
}

void EndAllWorlds() {
    worlds.clear();
    currentName.clear();
}

} // namespace

void Step(int frames) {
    for (int frame = 0; frame < frames; ++frame) {
        World::Current().Settling.Fire();
        const double seconds = StepLength();
        // By index, since a hook may register another during its call, and the growing vector
        // would invalidate iterators.
        for (std::size_t index = 0; index < hooks.size(); ++index) hooks[index]->call(seconds);
        stepTaker ? stepTaker(World::Current()) : World::Current().Step();
        KeepPace(seconds);
    }
}

void StepSeconds(double seconds) {
    const double end = Clock::RealTime() + seconds - 1e-6;
    while (Clock::RealTime() < end) Step();
}

bool StepUntil(const std::function<bool()>& condition, double seconds) {
    // The condition is checked before the time, so one that already holds takes no step, and what
    // the last step brought about still counts.
    for (const double end = Clock::RealTime() + seconds; !condition(); Step())
        if (Clock::RealTime() >= end) return false;
    return true;
}

StepHook::StepHook(std::function<void(double)> call) : call(std::move(call)) {
    hooks.push_back(this);
}

StepHook::~StepHook() {
    std::erase(hooks, this);
}

StepTaker::StepTaker(std::function<void(World&)> take) {
    stepTaker = std::move(take);
}

StepTaker::~StepTaker() {
    stepTaker = nullptr;
}

void UseWorld(const std::string& name) {
    World::Current().Settling.Fire();
    currentName = name;
    if (const auto known = worlds.find(name); known != worlds.end()) return World::MakeCurrent(&*known->second.world);
    World::MakeCurrent(nullptr);
    RestartWorld();
}

void RestartWorld() {
    worlds[currentName].world.emplace();
    Random::Seed(1);
    Clock::SetUnixTime(testDate);
    Service<Folders>().KeepIn(TestFolder());
    Service<ForkedJob::Isolation>().isOn = false;
}

void RestartAllWorlds() {
    EndAllWorlds();
    RestartWorld();
}

void EndWorld() {
    EndAllWorlds();
    // Removed after the worlds have ended, as they keep their data there. The exchange leaves the
    // path empty, so the next TestFolder makes a new folder.
    if (!folder.empty()) std::filesystem::remove_all(std::exchange(folder, {}));
}

Node& Build(std::string_view xml) {
    const auto parsed = Template::Parse(xml, "test.xml");
    if (!parsed) throw std::runtime_error(parsed.error());
    return (*parsed)->Instantiate(World::Current().Scene());
}

const std::filesystem::path& TestFolder() {
    if (folder.empty()) {
        // mkdtemp overwrites the six X in place, so it needs a string that can be changed.
        std::string name = std::filesystem::temp_directory_path() / "orvane-test-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("cannot make " + name);
        folder = name;
    }
    return folder;
}

} // namespace orvane::test
