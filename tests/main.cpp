#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/LastWords.h"
#include "tests/support/SoundRecorder.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

#include <unistd.h>

namespace orvane::test {
namespace {

constexpr unsigned longestTest = 840; // Seconds; ctest gives up a little later, and could not say which test it was.

class WorldForEachTest : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        alarm(longestTest);
        RestartWorld();
    }
    void OnTestEnd(const testing::TestInfo&) override { EndWorld(); }
};

// The guard and the forgiving parts are for players; they must hide nothing from us.
void FailOnError(LogLevel level, std::string_view text) {
    static const bool showAll = std::getenv("ORVANE_LOG") != nullptr;
    if (showAll) fmt::print("{}\n", text);
    if (level >= LogLevel::Error && !ExpectedError::Take(text)) ADD_FAILURE() << "Error in the log: " << text;
}

const std::thread::id mainThread = std::this_thread::get_id();

void FailIfAFrameWaits() {
    if (std::this_thread::get_id() != mainThread) return;
    if (const auto owner = Guard::CurrentOwner())
        ADD_FAILURE() << owner->Describe() << " lets a frame wait for the disk";
}

} // namespace
} // namespace orvane::test

// Stands for the system's. No test survives a power failure, so none waits until its bytes could; but a disk may take
// longer for that than a frame has.
extern "C" int fdatasync(int) {
    orvane::test::FailIfAFrameWaits();
    return 0;
}

// Handing memory back and forth costs more than the tests do.
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=64:max_uar_stack_size_log=16:allocator_release_to_os_interval_ms=-1:malloc_context_size="
           "16";
}

int main(int argc, char** argv) {
    setenv("TZ", ":/etc/localtime", 0); // Without it, the file's date is asked for with every time that is converted.
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new orvane::test::WorldForEachTest);
    orvane::test::SayAtDeath(orvane::test::NameTestsThatDidNotRun);
    const orvane::LogSink sink(orvane::test::FailOnError);
    const auto recorder = orvane::test::SoundRecorder::FromEnvironment();
    return RUN_ALL_TESTS();
}
