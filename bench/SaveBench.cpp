// What a save of the settings costs the frame that asks for it, while the disk is at work.

#include "bench/Target.h"
#include "engine/platform/KeyValueStore.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

void SaveSettings(benchmark::State& state) {
    test::RestartWorld();
    for (int setting = 0; setting < 30; ++setting) KeyValueStore::Set(std::to_string(setting), std::string(300, 'x'));
    for (int count = 0; auto _ : state) {
        KeyValueStore::Set("count", std::to_string(++count));
        KeyValueStore::Save();
        World::Current().Step();
    }
    TargetMilliseconds(state, 1);
}
BENCHMARK(SaveSettings)->UseRealTime();

} // namespace
} // namespace orvane::bench
