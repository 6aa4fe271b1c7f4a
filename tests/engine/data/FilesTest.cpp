#include "engine/data/Files.h"
#include "engine/data/FolderLock.h"
#include "engine/data/Folders.h"
#include "engine/data/KeyValueStore.h"
#include "engine/jobs/FileJob.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

TEST(Files, ReplacesAFileAndLeavesNothingBehindWhenItCannot) {
    const auto folder = test::TestFolder() / "files";
    ASSERT_TRUE(Files::Write(folder / "a/b.bin", "a long old text"));
    ASSERT_TRUE(Files::Write(folder / "a/b.bin", std::string("n\0w", 3)));
    EXPECT_EQ(Files::Read(folder / "a/b.bin").value(), std::string("n\0w", 3));

    EXPECT_FALSE(Files::Write(folder / "a", "over a folder"));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    EXPECT_THAT(Files::List(folder), testing::ElementsAre("a/b.bin"));
    EXPECT_THAT(Files::Read(folder / "missing").error(), testing::HasSubstr("missing"));
}

TEST(Files, APathFromOutsideStaysInsideItsFolder) {
    EXPECT_EQ(Files::Below("/cache", "ab/a..b.ab"), "/cache/ab/a..b.ab");
    for (const char* path : {"", "/etc/passwd", "..", "../x", "ab/../../x", "ab/..", "ab\\..\\x"})
        EXPECT_FALSE(Files::Below("/cache", path)) << path;
}

TEST(FileJob, JobsRunInOrderAndAreDoneByTheNextStep) {
    const auto file = test::TestFolder() / "job";
    const FileJob tooEarly = FileJob::Read(file);
    FileJob::Write(file, std::string(1 << 20, 'x'));
    FileJob::Write(file, "last");
    const FileJob read = FileJob::Read(file);
    test::Step();
    ASSERT_TRUE(read.IsDone());
    EXPECT_EQ(read.Wait().value(), "last");
    EXPECT_FALSE(tooEarly.Wait());
}

TEST(FolderLock, OneProgramHasAFolder) {
    const auto folder = test::TestFolder() / "player";
    {
        const FolderLock first(folder);
        EXPECT_FALSE(first.IsTakenByAnother());
        EXPECT_TRUE(FolderLock(folder).IsTakenByAnother());
    }
    EXPECT_FALSE(FolderLock(folder).IsTakenByAnother());
}

TEST(KeyValueStore, OutlivesTheRun) {
    KeyValueStore::Set("name", "ティカ");
    KeyValueStore::Set("empty", "");
    KeyValueStore::Set("gone", "1");
    ASSERT_TRUE(KeyValueStore::Save());
    KeyValueStore::Delete("gone");
    test::RestartWorld();
    EXPECT_EQ(KeyValueStore::Get("name"), "ティカ");
    EXPECT_EQ(KeyValueStore::Get("empty"), "");
    EXPECT_FALSE(KeyValueStore::Has("gone"));
}

TEST(KeyValueStore, SetsAFileThatItCannotReadAside) {
    const std::filesystem::path folder = Service<Folders>().persistent;
    for (const char* kept : {"settings.json.damaged", "settings.json.damaged2"}) {
        ASSERT_TRUE(Files::Write(folder / "settings.json", R"({"name":"Ti)"));
        test::RestartWorld();
        const test::ExpectedError error("settings.json");
        EXPECT_FALSE(KeyValueStore::Has("name"));
        EXPECT_EQ(KeyValueStore::TakeSetAsideFile(), folder / kept);
        EXPECT_EQ(KeyValueStore::TakeSetAsideFile(), "");

        KeyValueStore::Set("name", "Garo");
        test::RestartWorld();
        EXPECT_EQ(KeyValueStore::Get("name"), "Garo");
        EXPECT_EQ(Files::Read(folder / kept), R"({"name":"Ti)");
    }
}

} // namespace
} // namespace orvane
