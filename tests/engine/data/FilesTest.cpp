/*
 * Writes, lists and reads files in a test folder, confines relative paths to a base folder and
 * locks a folder against a second holder.
 */
#include "engine/data/Files.h"
#include "engine/data/FolderLock.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

TEST(Files, ReplacesAFileAndLeavesNothingBehindWhenItCannot) {
    const auto folder = test::TestFolder() / "files";
    ASSERT_TRUE(Files::Write(folder / "a/b.bin", "a long old text"));
    // Shorter than the old content, so a leftover tail would show. The explicit length keeps the
    // zero byte, at which a plain literal would end.
    ASSERT_TRUE(Files::Write(folder / "a/b.bin", std::string("n\0w", 3)));
    EXPECT_EQ(Files::Read(folder / "a/b.bin").value(), std::string("n\0w", 3));

    EXPECT_FALSE(Files::Write(folder / "a", "over a folder"));
    // Only "a" may be left, with no temporary file beside it.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder), {}), 1);
    EXPECT_THAT(Files::List(folder), testing::ElementsAre("a/b.bin"));
    EXPECT_THAT(Files::Read(folder / "missing").error(), testing::HasSubstr("missing"));
}

TEST(Files, APathFromOutsideStaysInsideItsFolder) {
    EXPECT_EQ(Files::Below("/cache", "ab/a..b.ab"), "/cache/ab/a..b.ab");
    // Any part that is exactly ".." is refused, even in "ab/..", which would not leave the folder.
    // Dots within a name, as in a..b.ab, are fine.
    for (const char* path : {"", "/etc/passwd", "..", "../x", "ab/../../x", "ab/..", "ab\\..\\x"})
        EXPECT_FALSE(Files::Below("/cache", path)) << path;
}

TEST(FolderLock, OneProgramHasAFolder) {
    const auto folder = test::TestFolder() / "player";
    {
        const FolderLock first(folder);
        EXPECT_FALSE(first.IsTakenByAnother());
        // A second lock counts as another holder even within one process; the end of the block
        // releases the first.
        EXPECT_TRUE(FolderLock(folder).IsTakenByAnother());
    }
    EXPECT_FALSE(FolderLock(folder).IsTakenByAnother());
}

} // namespace
} // namespace orvane
