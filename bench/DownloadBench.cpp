// The longest frame while all the music, ten million bytes, arrives during play.

#include "bench/Steps.h"
#include "bench/Target.h"
#include "engine/data/Digest.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/scene/World.h"
#include "game/framework/resource/ResourceLoader.h"
#include "tests/support/Journey.h"

#include <thread>

namespace orvane::bench {
namespace {

void LongestFrameOfDownload(benchmark::State& state) {
    constexpr char path[] = "ab/sound/bgm.ab";
    // Read only to give the catalogue its size and digest; the loader fetches the music by itself.
    const std::string served = Files::Read(Folders::Content() / "served/android" / path).value();
    const ResourceCatalog catalog{
        .name = path, .archiveFilePath = path, .version = 1, .size = std::ssize(served), .md5 = digest::Md5(served)};

    test::Journey journey(test::Start{});
    for (auto _ : state) {
        // Without this, later iterations could find the music in the cache and would time no
        // download.
        ResourceLoader::Global().ClearCache().Wait();
        const Shared<Resource> music = ResourceLoader::Global().Load(catalog);
        double longest = 0;
        while (!ResourceLoader::Global().IsLoadCompleted()) {
            // Only the step is on the clock, neither the sleep nor the clearing of the cache.
            longest = std::max(longest, SecondsOf([] { World::Current().Step(); }));
            std::this_thread::sleep_for(std::chrono::milliseconds(5)); // The line goes on between frames.
        }
        // The loop ends when the loader has finished, so the arrival itself is checked apart.
        if (!music->IsAvailable()) return state.SkipWithError("The music did not come");
        state.SetIterationTime(longest);
    }
    TargetMilliseconds(state, 10);
}
// The reported time is the mean of five longest frames, one from each download.
BENCHMARK(LongestFrameOfDownload)->UseManualTime()->Iterations(5);

} // namespace
} // namespace orvane::bench
