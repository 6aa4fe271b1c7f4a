#include "tests/support/TestWorld.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/data/Folders.h"
#include "engine/scene/Template.h"
#include "tests/support/TestDate.h"

#include <cstdlib>
#include <stdexcept>

namespace orvane::test {

namespace {

std::optional<World> world;
std::filesystem::path folder;

} // namespace

void Step(int frames) {
    for (int frame = 0; frame < frames; ++frame) {
        World::Current().Settling.Fire();
        World::Current().Step();
    }
}

void StepSeconds(double seconds) {
    const double end = Clock::RealTime() + seconds - 1e-6;
    while (Clock::RealTime() < end) Step();
}

bool StepUntil(const std::function<bool()>& condition, double seconds) {
    for (const double end = Clock::RealTime() + seconds; !condition(); Step())
        if (Clock::RealTime() >= end) return false;
    return true;
}

void RestartWorld() {
    world.emplace();
    Random::Seed(1);
    Clock::SetUnixTime(testDate);
    Service<Folders>().KeepIn(TestFolder());
}

void EndWorld() {
    world.reset();
    if (!folder.empty()) std::filesystem::remove_all(std::exchange(folder, {}));
}

Node& Build(std::string_view xml) {
    const auto parsed = Template::Parse(xml, "test.xml");
    if (!parsed) throw std::runtime_error(parsed.error());
    return (*parsed)->Instantiate(World::Current().Scene());
}

const std::filesystem::path& TestFolder() {
    if (folder.empty()) {
        std::string name = std::filesystem::temp_directory_path() / "orvane-test-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("cannot make " + name);
        folder = name;
    }
    return folder;
}

} // namespace orvane::test
