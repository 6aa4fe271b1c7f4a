/*
 * Exercises file access on two levels. File opens streams that are read, written and moved about
 * in by position, while FileStorage reads and writes whole contents by name, optionally through a
 * cipher function or as queued jobs that report back in a later step.
 */
#include "game/framework/kernel/File.h"
#include "game/framework/drivers/file/FileStorage.h"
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
    EXPECT_THROW(File::Create(path), std::system_error);
    // Takes the path of the file itself and makes only the folders above it, so Create can then
    // put a file there.
    ASSERT_TRUE(File::RecursiveMakeDirectory(path));
    File::Create(path)->Write("0123456789");
    // Writes two bytes from offset 1, "ab", over the first two and keeps the rest, giving
    // "ab23456789".
    File::OpenWrite(path)->Write("-ab-", 1, 2);

    const auto file = File::OpenRead(path);
    EXPECT_EQ(file->Read(4), "ab23");
    EXPECT_EQ(file->SeekMove(1), 5);
    EXPECT_EQ(file->ReadAll(), "56789");
    EXPECT_EQ(file->SeekTail(2), 8);
    EXPECT_EQ(file->Read(5), "89");
    EXPECT_EQ(file->ReadAsyncAll().Wait(), "ab23456789");
    EXPECT_THROW(file->Write("x"), std::system_error);

    EXPECT_THAT(File::GetDirectory(TestFolder() / "a")->GetFilesAllDirectories(), ElementsAre("/b/c.bin"));
    EXPECT_THAT(File::GetDirectory(TestFolder() / "a")->GetFiles(), ElementsAre());
    const ExpectedError error("MakeDirectory : ");
    EXPECT_FALSE(File::MakeDirectory(path / "below a file"));
}

TEST(FileStorage, NeverWritesWithoutTheCipherThatItWasPromised) {
    // Passing a null cipher means failure, whereas leaving the argument out means plain bytes.
    EXPECT_FALSE(FileStorage::WriteFile("secret", "text", nullptr));
    EXPECT_FALSE(FileStorage::ReadFile("secret"));
    ASSERT_TRUE(FileStorage::WriteFile("secret", "text", [](std::string bytes) { return bytes + "!"; }));
    EXPECT_EQ(FileStorage::ReadFile("secret"), "text!");
    EXPECT_FALSE(FileStorage::ReadFile("secret", nullptr));
}

TEST(FileStorage, AsynchronousJobsReportInOrderInTheNextFrame) {
    const Owner owner;
    std::vector<std::string> heard;
    const FileStorage::Completion note(&owner, [&](const auto& result) { heard.push_back(result.value_or("failed")); });
    FileStorage::WriteFileAsync("file", "text", note);
    FileStorage::ReadFileAsync("file", note);
    FileStorage::ReadFileAsync("missing", note);
    // One step delivers all three results. The read already sees the text of the write queued
    // before it, and a successful write reports an empty string.
    Step();
    EXPECT_THAT(heard, ElementsAre("", "text", "failed"));
}

} // namespace
} // namespace orvane::test
