/*
 * Checks when jobs run at each Workplace, what a step waits for and what becomes of unfinished
 * work when the world restarts. Jobs for files keep their order and are done by the next step,
 * long waits block nobody else, and pictures may be dropped. A Job is only a handle: work goes on
 * after it is gone, and Wait hands over the result or the exception.
 */
#include "engine/jobs/Job.h"

#include "engine/base/Services.h"
#include "engine/data/Files.h"
#include "engine/jobs/ForkedJob.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

#include <chrono>
#include <thread>

namespace orvane::test {
namespace {

using namespace std::chrono_literals;

TEST(Job, WorkOnFilesIsDoneInOrderAndByTheNextStep) {
    const auto file = TestFolder() / "job";
    const auto read = [file] { return Files::Read(file).value_or("nothing"); };
    // Queued before both saves, so it must find no file.
    const Job<std::string> tooEarly(Workplace::Files, read);
    // The first text is a megabyte and the second four letters; were they written side by side,
    // the long one could end last and win.
    for (const std::string& text : {std::string(1 << 20, 'x'), std::string("last")})
        Job<bool>(Workplace::Files, [file, text] { return Files::Save(file, text); });
    const Job<std::string> inTime(Workplace::Files, read);
    Step();
    ASSERT_TRUE(inTime.IsDone());
    EXPECT_EQ(inTime.Wait(), "last");
    EXPECT_EQ(tooEarly.Wait(), "nothing");
}

TEST(Job, WhatWaitsLongHoldsUpNoFiles) {
    std::atomic<bool> isOver = false;
    const Job<int> slow(Workplace::Waiting, [&] {
        isOver.wait(false);
        return 7;
    });
    const Job<bool> quick(Workplace::Files, [] { return true; });
    Step();
    EXPECT_TRUE(quick.IsDone());
    EXPECT_FALSE(slow.IsDone());
    isOver = true;
    // A thread in atomic wait sleeps until it is notified; the new value alone need not wake it.
    isOver.notify_all();
    EXPECT_EQ(slow.Wait(), 7);
}

TEST(Job, WhatNobodyWaitsForIsLeftUndoneButFilesAreWritten) {
    const auto file = TestFolder() / "last";
    std::atomic<int> decoded = 0;
    // All hundred would take a second of work, so fewer than 20 done means that the restart
    // dropped the rest.
    for (int picture = 0; picture < 100; ++picture)
        Job<int>(Workplace::Pictures, [&] {
            std::this_thread::sleep_for(10ms);
            return ++decoded;
        });
    Job<bool>(Workplace::Files, [file] { return Files::Save(file, "written"); });
    RestartWorld();
    EXPECT_LT(decoded, 20);
    EXPECT_TRUE(std::filesystem::exists(file));
}

TEST(Job, ADiskThatHangsDoesNotKeepTheProgramFromEnding) {
    // Keeps the restart from waiting long for the stuck job.
    Service<JobLimits>().farewellSeconds = 0.01;
    // Shared with the job, which goes on using the flag after the world that started it has ended.
    const auto disk = std::make_shared<std::atomic<bool>>(false);
    const Job<int> stuck(Workplace::Files, [disk] {
        disk->wait(false);
        return 7;
    });
    const ExpectedError error("The disk takes too long");
    RestartWorld();
    *disk = true;
    disk->notify_all();
    // Given up by the restart, the job still ends and its handle still gets the result.
    EXPECT_EQ(stuck.Wait(), 7);
}

TEST(Job, WithoutAThreadTheWorkIsDoneAtOnce) {
    Service<JobLimits>().threads = 0;
    const Job<int> answer(Workplace::Pictures, [] { return 7; });
    const Job<int> failure(Workplace::Files, []() -> int { throw std::runtime_error("torn"); });
    Step();
    EXPECT_TRUE(answer.IsDone());
    EXPECT_EQ(answer.Finish(), 7);
    // The exception is kept in the job, so neither the constructor nor Step throws it.
    EXPECT_THROW(failure.Wait(), std::runtime_error);
}

TEST(ForkedJob, OneWorksAfterTheOther) {
    Service<ForkedJob::Isolation>().isOn = true;
    const auto marker = TestFolder() / "at work";
    const auto work = [&] {
        // False if the folder exists, so two at work at once would notice each other. A folder is
        // seen from other processes too, unlike a variable.
        const bool isAlone = std::filesystem::create_directory(marker);
        std::this_thread::sleep_for(20ms);
        std::filesystem::remove(marker);
        return std::string(isAlone ? "alone" : "disturbed");
    };
    ForkedJob first(work), second(work);
    // Asked for in reverse order, as the second must not depend on someone waiting for the first.
    EXPECT_EQ(second.Wait(), "alone");
    EXPECT_EQ(first.Wait(), "alone");
}

} // namespace
} // namespace orvane::test
