/*
 * Checks file access with and without a cipher, the typed save data, the forgiving JSON reader and
 * the dump of a JSON tree. A cipher is a function from bytes to bytes, given to both writing and
 * reading. The steps within a storage test build on each other, since later reads depend on what
 * earlier writes left behind.
 */
#include "game/waiting/storage/FileStorage.h"
#include "game/waiting/storage/JsonTreeUtil.h"
#include "game/waiting/storage/LenientJson.h"
#include "game/waiting/storage/SavedataStorage.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

TEST(FileStorage, NeverWritesWithoutTheCipherThatItWasPromised) {
    // An explicit null cipher makes the call fail and leaves no file, whereas leaving the argument
    // out means plain text.
    EXPECT_FALSE(FileStorage::WriteFile("secret", "text", nullptr));
    EXPECT_FALSE(FileStorage::ReadFile("secret"));
    ASSERT_TRUE(FileStorage::WriteFile("secret", "text", [](std::string bytes) { return bytes + "!"; }));
    // A read without a cipher returns the stored bytes, including the mark that the write added.
    EXPECT_EQ(FileStorage::ReadFile("secret"), "text!");
    EXPECT_FALSE(FileStorage::ReadFile("secret", nullptr));
}

TEST(FileStorage, AsynchronousJobsReportInOrderInTheNextFrame) {
    const Owner owner;
    std::vector<std::string> heard;
    // A finished write reports an empty string, so only a failure is noted as failed.
    const FileStorage::Completion note(&owner, [&](const auto& result) { heard.push_back(result.value_or("failed")); });
    FileStorage::WriteFileAsync("file", "text", note);
    FileStorage::ReadFileAsync("file", note);
    // The missing file fails by itself and does not keep the jobs before it from reporting.
    FileStorage::ReadFileAsync("missing", note);
    Step();
    EXPECT_THAT(heard, ElementsAre("", "text", "failed"));
}

TEST(SavedataStorage, AKeyHasOneTypeAndAFileComesBackOnlyThroughItsCipher) {
    // Reversing twice restores the text, so one function can serve for saving and loading.
    const auto reverse = [](std::string bytes) { return std::string(bytes.rbegin(), bytes.rend()); };
    SavedataStorage::SetFloat("k", 1.5f);
    // This replaces the float stored under the same key, which is why GetFloat gives 0 for it
    // after loading.
    SavedataStorage::SetInt("k", 2);
    SavedataStorage::SetFloat("f", 0.1f);
    SavedataStorage::SetString("s", "text");
    EXPECT_FALSE(SavedataStorage::Save());
    ASSERT_TRUE(SavedataStorage::Save("/save.dat", reverse));

    EXPECT_FALSE(SavedataStorage::Load("/save.dat"));
    // The failed load has also emptied the values in memory, so 0 is read here and not the 2 set
    // above.
    EXPECT_EQ(SavedataStorage::GetInt("k"), 0);
    ASSERT_TRUE(SavedataStorage::Load("/save.dat", reverse));
    EXPECT_EQ(SavedataStorage::GetInt("k"), 2);
    EXPECT_EQ(SavedataStorage::GetFloat("k"), 0);
    EXPECT_EQ(SavedataStorage::GetFloat("f"), 0.1f);
    EXPECT_EQ(SavedataStorage::GetString("s"), "text");
}

TEST(LenientJson, ReadsLenientlyAndWritesAscii) {
    // Text after the root value, missing commas and empty list places are tolerated, and a
    // repeated key takes its later value. 9007199254740993 is 2^53 + 1, which a double cannot
    // hold, so whole numbers must keep their digits. An exponent needs a decimal point: 1.0e5 is
    // read, while 1e5 spoils a list and gives 0 on its own. The long row of brackets must end in
    // null and not exhaust the stack.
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
    // Encode takes members, so each decoded value is wrapped under k, whatever its type.
    for (const auto& [text, written] : cases)
        EXPECT_EQ(LenientJson::Encode({{"k", LenientJson::Decode(text)}}), "{\"k\":" + written + "}");

    // With the second argument set, numbers are rounded to float precision, and 0.1 becomes the
    // double nearest to 0.1f.
    EXPECT_EQ(LenientJson::Decode("0.1", true).Number(), double(0.1f));
    // JSON has no way to write NaN, so the whole encoding yields nothing.
    EXPECT_EQ(LenientJson::Encode({{"k", JsonValue(std::nan(""))}}), std::nullopt);
}

TEST(JsonTreeUtil, DropsNullMembersCutsNumbersAndDumpsLastFirst) {
    // The null member is gone before the dump, which leaves a count of 2. -2.9 is cut towards zero
    // to -2, and both levels are listed from the last entry to the first.
    const JsonValue tree = LenientJson::Decode(R"({"gone":null, "list":[1, -2.9], "name":"x"})");
    EXPECT_EQ(JsonTreeUtil::ParseObject(JsonValue(JsonTreeUtil::HashtableToDictionary(tree.Members(), true))),
              "HashTable(2)\n  name\n    x\n  list\n    ArrayList(2)\n      -2\n      1\n");
}

} // namespace
} // namespace orvane::test
