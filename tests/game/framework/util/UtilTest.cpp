/*
 * Checks small helpers one by one: a timer that can pause, a queue of errors, tagged logging, a
 * forgiving JSON reader with its writer, and a dump of JSON trees.
 */
#include "game/framework/util/ErrorCollector.h"
#include "game/framework/util/GameTimer.h"
#include "game/framework/util/JsonTreeUtil.h"
#include "game/framework/util/LenientJson.h"
#include "game/framework/util/LogUtil.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(GameTimer, GoesOnFromWhereItWasPaused) {
    // The timer starts some frames into the run, so it must count from its own beginning. 75
    // frames are 2.5 s, the 30 paused ones add nothing, and 15 more make 3 s and a count of 90.
    Step(7);
    GameTimer timer;
    Step(75);
    timer.Pause();
    Step(30);
    EXPECT_NEAR(timer.Now(), 2.5, 1e-4);
    timer.Resume();
    Step(15);
    EXPECT_NEAR(timer.Now(), 3, 1e-4);
    EXPECT_EQ(timer.Count(), 90);
}

TEST(ErrorCollector, RegisteredErrorsTakeTurns) {
    for (const char* name : {"a", "b", "removed"}) ErrorCollector::RegisterErrorHandle(name, {});
    for (const char* name : {"a", "unknown", "removed", "b"}) ErrorCollector::CallErrorContext(name);
    ErrorCollector::RemoveErrorHandle("removed");
    // Ending "a" brings up "b". Had "unknown" been queued, or "removed" been left there, the
    // second end below would not empty the queue.
    ErrorCollector::EndErrorHandle();
    EXPECT_TRUE(ErrorCollector::IsErrorProcessing());
    ErrorCollector::EndErrorHandle();
    EXPECT_FALSE(ErrorCollector::IsErrorProcessing());
}

TEST(LogUtil, TagsItsLinesAndPassesOverNothing) {
    std::vector<std::string> lines;
    const LogSink sink([&](LogLevel, std::string_view line) { lines.emplace_back(line); });
    const int seven = 7;
    LogUtil::Log("text");
    // A pointer is logged as the value it points to, and a null pointer leaves no line at all.
    LogUtil::Log(&seven);
    LogUtil::DebugLog(static_cast<const int*>(nullptr));
    EXPECT_THAT(lines, testing::ElementsAre("[Orvane.Xo] text", "[Orvane.Xo] 7"));
}

TEST(LenientJson, ReadsLenientlyAndWritesAscii) {
    // Text after the value, missing or doubled commas and the case of keywords are forgiven. A
    // repeated key keeps its first place but takes its last value. 9007199254740993 is one more
    // than two to the power of 53, so it would change if it went through a double. A broken object
    // or array gives null as a whole, an open string gives an empty one, and nesting that is far
    // too deep must end in null, not in a stack overflow.
    const std::pair<std::string, std::string> cases[] = {
        {R"( { "a" : 1 , "b" : [ TRUE , nUlL , 2.5 ] } rest)", R"({"a":1, "b":[true, null, 2.5]})"},
        {R"({"a":1 "b":[1,,2] "a":3})", R"({"a":3, "b":[1, 2]})"},
        {"[9007199254740993, 1.0e5]", "[9007199254740993, 100000]"},
        {R"("\u00E9é\/\q\n\"\ud83d\ude00")", R"("\u00e9\u00e9/\n\"\ud83d\ude00")"},
        {"[1e5]", "null"},
        {R"({"a" 1})", "null"},
        {"[1, 2", "null"},
        {"tru", "null"},
        {std::string(100'000, '['), "null"},
        {"1e5", "0"},
        {R"("open)", R"("")"},
        {R"("a\uZZZZ")", R"("")"},
    };
    // Encode takes an object, so each decoded value is wrapped in the member "k".
    for (const auto& [text, written] : cases)
        EXPECT_EQ(LenientJson::Encode({{"k", LenientJson::Decode(text)}}), "{\"k\":" + written + "}");

    // With true, the number is rounded to float and then widened, so it differs from the double
    // 0.1. NaN has no form in JSON, and Encode gives nothing.
    EXPECT_EQ(LenientJson::Decode("0.1", true).Number(), double(0.1f));
    EXPECT_EQ(LenientJson::Encode({{"k", JsonValue(std::nan(""))}}), std::nullopt);
}

TEST(JsonTreeUtil, DropsNullMembersCutsNumbersAndDumpsLastFirst) {
    const JsonValue tree = LenientJson::Decode(R"({"gone":null, "list":[1, -2.9], "name":"x"})");
    // The null member is gone, so the table counts 2. Fractions are cut towards zero, -2.9 to -2,
    // and both levels are written from the last entry to the first.
    EXPECT_EQ(JsonTreeUtil::ParseObject(JsonValue(JsonTreeUtil::HashtableToDictionary(tree.Members(), true))),
              "HashTable(2)\n  name\n    x\n  list\n    ArrayList(2)\n      -2\n      1\n");
}

} // namespace
} // namespace orvane::test
