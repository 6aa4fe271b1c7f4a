/*
 * Writes, seeks and reads one file in a test folder, then lists and makes directories around it.
 */
#include "game/waiting/storage/File.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using kernel::File;
using testing::ElementsAre;

TEST(File, WritesReadsAndSeeks) {
    const auto path = TestFolder() / "a/b/c.bin";
    EXPECT_FALSE(File::OpenRead(path));
    // `Create` does not make the missing folders.
    EXPECT_THROW(File::Create(path), std::system_error);
    ASSERT_TRUE(File::RecursiveMakeDirectory(path));
    File::Create(path)->Write("0123456789");
    // Writes two characters from offset 1, "ab", over the start and keeps the rest: "ab23456789".
    File::OpenWrite(path)->Write("-ab-", 1, 2);

    const auto file = File::OpenRead(path);
    EXPECT_EQ(file->Read(4), "ab23");
    EXPECT_EQ(file->SeekMove(1), 5);
    EXPECT_EQ(file->ReadAll(), "56789");
    // Two before the end of ten characters is 8, so only two are left for `Read(5)`. The
    // asynchronous read below still returns the whole file.
    EXPECT_EQ(file->SeekTail(2), 8);
    EXPECT_EQ(file->Read(5), "89");
    EXPECT_EQ(file->ReadAsyncAll().Wait(), "ab23456789");
    EXPECT_THROW(file->Write("x"), std::system_error);

    EXPECT_THAT(File::GetDirectory(TestFolder() / "a")->GetFilesAllDirectories(), ElementsAre("/b/c.bin"));
    EXPECT_THAT(File::GetDirectory(TestFolder() / "a")->GetFiles(), ElementsAre());
    const ExpectedError error("MakeDirectory : ");
    EXPECT_FALSE(File::MakeDirectory(path / "below a file"));
}

} // namespace
} // namespace orvane::test
