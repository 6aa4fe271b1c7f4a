/*
 * Times the building of a list screen's nodes from a template. The XML is put together and parsed
 * once before the loop, so an iteration pays for the instantiation alone.
 */
#include "bench/Target.h"
#include "engine/scene/Template.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

// Twenty rows of five parts each, as a list screen has them.
std::string HundredParts() {
    std::string xml = R"(<Template name="List">)";
    for (int row = 0; row < 20; ++row)
        xml += R"(<Object name="Row" at="top 0 -20" size="800 96">
                    <Image name="Back" sprite="panel_inset" fit="parent"/>
                    <Image name="Icon" sprite="coin" at="left 16 0" size="64 64"/>
                    <Text name="Name" text="ふるびた歯車" at="left 96 0" size="300 40"/>
                    <TapArea name="Tap" fit="parent"/>
                  </Object>)";
    return xml + "</Template>";
}

void InstantiateHundredParts(benchmark::State& state) {
    test::RestartWorld();
    test::MountBuiltinArchives();
    const auto list = Template::Parse(HundredParts(), "List.xml").value();
    for (auto _ : state) {
        Node& instance = list->Instantiate(World::Current().Scene());
        // Taking the list away and the step after it stay off the clock. Without them each
        // iteration would add another hundred parts to the scene, and later ones would run in a
        // fuller world.
        state.PauseTiming();
        instance.Destroy();
        World::Current().Step();
        state.ResumeTiming();
    }
    // For a hundred parts, this comes to 2 microseconds each.
    TargetMilliseconds(state, 0.2);
}
BENCHMARK(InstantiateHundredParts);

} // namespace
} // namespace orvane::bench
