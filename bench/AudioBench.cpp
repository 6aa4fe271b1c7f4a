#include "bench/Target.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/CueSheet.h"
#include "engine/data/TextAsset.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

namespace orvane::bench {
namespace {

// The heaviest thing that sound does within one frame: starting the battle music with its four layers.
void StartLayeredMusic(benchmark::State& state) {
    test::RestartWorld();
    AudioDevice::OpenLoopback();
    const auto sheet = test::MountArchive("ab/sound/bgm.ab")->Get<TextAsset>("bgm_battle_normal");
    const auto cue = CueSheet::Read(sheet->path, sheet->text).cues.at(0);
    AudioSource source;
    for (auto _ : state) source.Play(cue, {});
    TargetMilliseconds(state, 10);
}
BENCHMARK(StartLayeredMusic);

} // namespace
} // namespace orvane::bench
