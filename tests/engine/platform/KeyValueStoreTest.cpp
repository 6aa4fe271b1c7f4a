/*
 * Checks that settings survive a restart, a damaged file, a busy disk and a failed write.
 * RestartWorld plays the end of one run and the start of the next, so what is read after it comes
 * from settings.json. Writing is a job at Workplace::Settings, apart from other files, and tests
 * hold that place up with a job that waits for a flag.
 */
#include "engine/platform/KeyValueStore.h"

#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/data/Folders.h"
#include "engine/jobs/Job.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(KeyValueStore, OutlivesTheRun) {
    KeyValueStore::Set("name", "ティカ");
    KeyValueStore::Set("empty", "");
    KeyValueStore::Set("gone", "1");
    KeyValueStore::Save();
    // No Save follows, so the end of the run has to write this change itself.
    KeyValueStore::Delete("gone");
    RestartWorld();
    EXPECT_EQ(KeyValueStore::Get("name"), "ティカ");
    EXPECT_EQ(KeyValueStore::Get("empty"), "");
    EXPECT_FALSE(KeyValueStore::Has("gone"));
}

TEST(KeyValueStore, SetsAFileThatItCannotReadAside) {
    const std::filesystem::path folder = Service<Folders>().persistent;
    // In the second round the first name is taken, so the file gets a number and the older one
    // stays.
    for (const char* kept : {"settings.json.damaged", "settings.json.damaged2"}) {
        ASSERT_TRUE(Files::Write(folder / "settings.json", R"({"name":"Ti)"));
        RestartWorld();
        // Declared after the restart, so the error has to come from the first access below.
        const ExpectedError error("settings.json");
        EXPECT_FALSE(KeyValueStore::Has("name"));
        EXPECT_EQ(KeyValueStore::TakeSetAsideFile(), folder / kept);
        // The path is handed out once.
        EXPECT_EQ(KeyValueStore::TakeSetAsideFile(), "");

        KeyValueStore::Set("name", "Garo");
        RestartWorld();
        EXPECT_EQ(KeyValueStore::Get("name"), "Garo");
        // The damaged text is kept as it was, also after new settings have been saved.
        EXPECT_EQ(Files::Read(folder / kept), R"({"name":"Ti)");
    }
}

TEST(KeyValueStore, SavesThatComeWhileTheDiskIsBusyBecomeOne) {
    std::atomic<bool> isDiskFree = false;
    // Stands first in the queue, so nothing is written until the flag is set.
    const Job<int> busy(Workplace::Settings, [&] {
        isDiskFree.wait(false);
        return 0;
    });
    const auto file = Service<Folders>().persistent / "settings.json";
    KeyValueStore::Set("name", "Tika");
    KeyValueStore::Save();
    // Queued between the two saves, yet it is to read "Garo": a write takes the values of the
    // moment when it runs, so the first one already holds both changes.
    const Job<std::string> afterTheFirst(Workplace::Settings, [&] { return Files::Read(file).value_or("nothing"); });
    KeyValueStore::Set("name", "Garo");
    KeyValueStore::Save();
    EXPECT_TRUE(KeyValueStore::IsSaving());

    isDiskFree = true;
    isDiskFree.notify_all();
    Step();
    EXPECT_FALSE(KeyValueStore::IsSaving());
    for (const auto& content : {afterTheFirst.Wait(), Files::Read(file).value()})
        EXPECT_EQ(content, R"({"name":"Garo"})");
}

TEST(KeyValueStore, WaitsForNoDownloadAndIsWrittenInPlaceAsTheProgramEnds) {
    // Lets the restart below give up on the blocked jobs soon.
    Service<JobLimits>().farewellSeconds = 0.01;
    const auto isDiskFree = std::make_shared<std::atomic<bool>>(false);
    const auto keepBusy = [&](Workplace place) {
        return Job<int>(place, [isDiskFree] {
            isDiskFree->wait(false);
            return 0;
        });
    };
    // Holds up the files but not the settings, so the loop below can end.
    const Job<int> downloads = keepBusy(Workplace::Files);
    const auto file = Service<Folders>().persistent / "settings.json";
    KeyValueStore::Set("name", "Tika");
    KeyValueStore::Save();
    while (KeyValueStore::IsSaving()) World::Current().Step();
    EXPECT_EQ(Files::Read(file), R"({"name":"Tika"})");

    // Now the settings' own place is blocked, and the job for the save cannot run before the
    // restart.
    const Job<int> settings = keepBusy(Workplace::Settings);
    KeyValueStore::Set("name", "Garo");
    KeyValueStore::Save();
    {
        const ExpectedError error("The disk takes too long");
        RestartWorld();
    }
    // The queue never got to it, so the ending program must have written the value directly.
    EXPECT_EQ(KeyValueStore::Get("name"), "Garo");
    *isDiskFree = true;
    isDiskFree->notify_all();
    // Both jobs have outlived a restart and are brought to their end here.
    downloads.Wait();
    settings.Wait();
}

TEST(KeyValueStore, WhatCouldNotBeWrittenIsToldAndWrittenByTheNextSave) {
    const auto folder = Service<Folders>().persistent / "full";
    Service<Folders>().persistent = folder;
    // A plain file where the folder should be makes each write beneath it fail.
    ASSERT_TRUE(Files::Write(folder, "no folder"));
    const ExpectedError error(folder.string());
    KeyValueStore::Set("name", "Tika");
    KeyValueStore::Save();
    Step();
    Files::Remove(folder);
    // Nothing was set since the failure, so the store must remember that its values are still
    // unwritten.
    KeyValueStore::Save();
    Step();
    EXPECT_EQ(Files::Read(folder / "settings.json"), R"({"name":"Tika"})");
}

} // namespace
} // namespace orvane::test
