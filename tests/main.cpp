#include "engine/base/Log.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

#include <cstdlib>

namespace orvane::test {
namespace {

class WorldForEachTest : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { RestartWorld(); }
    void OnTestEnd(const testing::TestInfo&) override { EndWorld(); }
};

// The guard and the forgiving parts are for players; they must hide nothing from us.
void FailOnError(LogLevel level, std::string_view text) {
    static const bool showAll = std::getenv("ORVANE_LOG") != nullptr;
    if (showAll) fmt::print("{}\n", text);
    if (level >= LogLevel::Error && !ExpectedError::Take(text)) ADD_FAILURE() << "Error in the log: " << text;
}

} // namespace
} // namespace orvane::test

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new orvane::test::WorldForEachTest);
    const orvane::LogSink sink(orvane::test::FailOnError);
    return RUN_ALL_TESTS();
}
