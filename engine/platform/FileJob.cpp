/*
 * Runs file work on one worker thread, in the order in which it was begun. `Read` and `Write` wrap
 * the work in a shared State and queue it; the worker takes the oldest, stores its result and then
 * raises `done`, which `IsDone` polls and `Wait` sleeps on. The caller and the queue both own the
 * State, so either may let go of it first.
 */
#include "engine/platform/FileJob.h"

#include "engine/data/Files.h"
#include "engine/scene/World.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace orvane {

struct FileJob::State {
    std::function<Result()> work;
    Result result;
    std::atomic<bool> done = false;
};

namespace {

class FileWorker : public Owner {
public:
    FileWorker() {
        World::Current().Settling.Connect(this, [this] {
            // One thread takes the jobs in order, so once the youngest is done, all those before
            // it are too.
            if (youngest) youngest->done.wait(false);
            youngest = nullptr;
        });
    }

    std::shared_ptr<FileJob::State> Begin(std::function<FileJob::Result()> work) {
        youngest = std::make_shared<FileJob::State>(std::move(work));
        const std::lock_guard lock(mutex);
        waiting.push_back(youngest);
        added.notify_one();
        return youngest;
    }

private:
    // Null once the worker is to stop and nothing is left.
    std::shared_ptr<FileJob::State> Next(const std::stop_token& stop) {
        std::unique_lock lock(mutex);
        // After a stop request this still returns true while jobs are waiting, so the queue is
        // emptied before the thread ends.
        if (!added.wait(lock, stop, [this] { return !waiting.empty(); })) return nullptr;
        auto job = std::move(waiting.front());
        waiting.pop_front();
        return job;
    }

    void Run(const std::stop_token& stop) {
        while (const auto job = Next(stop)) {
            // The exchange takes the function out of the job, so what it captured, such as the
            // bytes to write, is freed before `done` rather than with the last FileJob.
            job->result = std::exchange(job->work, nullptr)();
            // The result must be stored first: whoever sees `done` reads it without a lock.
            job->done = true;
            job->done.notify_all();
        }
    }

    std::shared_ptr<FileJob::State> youngest; // Main thread only.
    std::mutex mutex;
    std::condition_variable_any added;
    std::deque<std::shared_ptr<FileJob::State>> waiting;
    // Declared last, so that it starts when the mutex and the queue exist, and is stopped and
    // joined before they are destroyed.
    std::jthread thread{[this](std::stop_token stop) { Run(stop); }};
};

} // namespace

FileJob FileJob::Read(std::filesystem::path file) {
    return FileJob(Service<FileWorker>().Begin([file = std::move(file)] { return Files::Read(file); }));
}

FileJob FileJob::Write(std::filesystem::path file, std::string bytes) {
    return FileJob(Service<FileWorker>().Begin([file = std::move(file), bytes = std::move(bytes)]() -> Result {
        if (auto written = Files::Write(file, bytes); !written) return std::unexpected(written.error());
        return {};
    }));
}

bool FileJob::IsDone() const {
    return state->done;
}

FileJob::Result& FileJob::Wait() const {
    state->done.wait(false);
    return state->result;
}

} // namespace orvane
