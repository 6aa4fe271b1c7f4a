/*
 * Times a world's step with 500 images that carry a tween each, once with the tweens running and
 * once with them idle.
 */
#include "bench/Target.h"
#include "tests/support/TestWorld.h"

#include <fmt/format.h>

namespace orvane::bench {
namespace {

// One step of a world with 500 tweens of the usual kinds and curves.
void StepTweens(benchmark::State& state, bool running) {
    constexpr const char* kinds[] = {
        R"(kind="rect" from="0 0" to="90 40" ease="EaseOutQuart")",
        R"(kind="scale" from="0.6" to="1" ease="EaseOutBack")", R"(kind="alpha" from="0" to="1" ease="EaseInOutSine")",
        R"(kind="image" from="#FFFFFF" to="#FF000080")", R"(kind="position" from="0 0" to="0 80" ease="EaseOutExpo")"};
    std::string xml = "<Template name='T'>";
    // The five kinds take turns, which makes a hundred of each. `running` is written into `auto`
    // as true or false.
    for (int index = 0; index < 500; ++index)
        xml += fmt::format(R"(<Image><Tween {} time="0.7" repeat="0" auto="{}"/></Image>)", kinds[index % 5], running);
    test::RestartWorld();
    test::Build(xml + "</Template>");
    // Keeps the first two steps of the new tweens out of the time.
    test::Step(2);
    for (auto _ : state) World::Current().Step();
    // An idle step may take one microsecond, or 2 nanoseconds a tween.
    TargetMilliseconds(state, running ? 0.1 : 0.001);
}
BENCHMARK_CAPTURE(StepTweens, Running, true);
BENCHMARK_CAPTURE(StepTweens, Idle, false);

} // namespace
} // namespace orvane::bench
