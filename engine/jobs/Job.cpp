/*
 * Runs jobs on crews of threads, one crew for each workplace. `BeginJob` passes a job through
 * `Crews` into the queue of its crew, where a thread or, if the crew has none, the caller takes it
 * out and runs it. A crew's mutex guards its queue and counters but is released while a job works.
 * As the program ends, `Crews` drops what still waits for pictures or servers, and gives settings
 * and files a limited time to finish.
 */
#include "engine/jobs/Job.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <system_error>
#include <thread>

namespace orvane {
namespace {

// The threads of one workplace. Each begins when a job finds none at leisure.
class Crew : public std::enable_shared_from_this<Crew> {
public:
    // Whether they do what nobody waits for any more.
    enum class Unwanted { Do, Leave };

    // The default limit of -1 becomes the largest `size_t` and so changes nothing, while 0 leaves
    // the crew without threads.
    Crew(std::size_t mostThreads, Unwanted unwanted)
        : mostThreads(std::min(mostThreads, Service<JobLimits>().threads)), unwanted(unwanted) {}

    void Add(std::shared_ptr<JobState> job) {
        youngest = job;
        std::unique_lock lock(mutex);
        waiting.push_back(std::move(job));
        // With one thread at leisure, a first job hires nobody (1 > 1 is false), but a second
        // before it wakes does.
        if (waiting.size() > atLeisure && threads.size() < mostThreads) Hire();
        if (threads.empty()) DoAll(lock);
        added.notify_one();
    }

    // Until all that was begun is done, if it is one thread's.
    void Settle() const {
        // One thread works in order, so the youngest job is done last. An expired pointer means
        // that it was run and dropped.
        if (const auto job = youngest.lock()) job->Wait();
    }

    // Each thread ends when nothing is left to do.
    void End() {
        const std::lock_guard lock(mutex);
        ends = true;
        added.notify_all();
    }
    void DropWaiting() {
        const std::lock_guard lock(mutex);
        waiting.clear();
    }
    // False when some thread is still at work after that time.
    bool HasEndedWithin(double seconds) {
        std::unique_lock lock(mutex);
        return left.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return gone == threads.size(); });
    }

    std::vector<std::thread> threads; // Main thread only.
    std::weak_ptr<JobState> youngest; // The same.

private:
    void Hire() {
        try {
            // The thread shares ownership of the crew, so that a detached one still finds its
            // mutex and queue after `Crews` is gone.
            threads.emplace_back([crew = shared_from_this()] { crew->Work(); });
        } catch (const std::system_error&) {
            // The machine has no more threads. Those that there are do the work, or else the caller.
        }
    }

    void Work() {
        std::unique_lock lock(mutex);
        while (!ends || !waiting.empty()) {
            DoAll(lock);
            ++atLeisure;
            // The lock is held from the last look at the queue to this wait, so no job can slip in
            // unnoticed.
            added.wait(lock, [this] { return ends || !waiting.empty(); });
            --atLeisure;
        }
        ++gone;
        left.notify_one();
    }

    void DoAll(std::unique_lock<std::mutex>& lock) {
        while (!waiting.empty()) {
            auto job = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            // A count of 1 is this pointer alone: the `Job` that could ask for the result is gone.
            if (unwanted == Unwanted::Do || job.use_count() > 1) job->Run();
            // Dropped before the lock is taken again, so that destroying the work and its result
            // holds up nobody.
            job = nullptr;
            lock.lock();
        }
    }

    const std::size_t mostThreads;
    const Unwanted unwanted;
    std::mutex mutex;
    std::condition_variable added, left;
    std::deque<std::shared_ptr<JobState>> waiting;
    std::size_t atLeisure = 0, gone = 0;
    bool ends = false;
};

class Crews : public Owner {
public:
    Crews() {
        World::Current().Settling.Connect(this, [this] {
            for (const auto& crew : {files, settings}) crew->Settle();
        });
    }

    ~Crews() override {
        pictures->DropWaiting();
        waiting->DropWaiting();
        for (const auto& crew : {files, settings, pictures, waiting}) crew->End();
        // These may hang on a server, so nobody joins them.
        for (std::thread& thread : waiting->threads) thread.detach();
        for (std::thread& thread : pictures->threads) thread.join();
        // The files' thread goes on while the settings are awaited, so by default it has up to 20
        // seconds.
        for (const auto& crew : {settings, files}) {
            const bool isAllWritten = crew->HasEndedWithin(farewellSeconds);
            if (!isAllWritten) Log::Error("The disk takes too long: not all files are written");
            for (std::thread& thread : crew->threads) isAllWritten ? thread.join() : thread.detach();
        }
    }

    void Begin(Workplace place, std::shared_ptr<JobState> job) { CrewAt(place).Add(std::move(job)); }

private:
    using enum Crew::Unwanted;

    Crew& CrewAt(Workplace place) const {
        switch (place) {
        case Workplace::Files: return *files;
        case Workplace::Settings: return *settings;
        case Workplace::Pictures: return *pictures;
        case Workplace::Waiting: return *waiting;
        }
        // A new `Workplace` needs its own case above, since arriving here is undefined behaviour.
        std::unreachable();
    }

    const std::shared_ptr<Crew> files = std::make_shared<Crew>(1, Do);
    const std::shared_ptr<Crew> settings = std::make_shared<Crew>(1, Do);
    // One processor is left to the frames.
    const std::shared_ptr<Crew> pictures =
        std::make_shared<Crew>(std::clamp(std::thread::hardware_concurrency(), 2u, 5u) - 1, Leave);
    const std::shared_ptr<Crew> waiting = std::make_shared<Crew>(16, Do);
    const double farewellSeconds = Service<JobLimits>().farewellSeconds;
};

} // namespace

void JobState::Run() {
    if (begun.exchange(true)) return;
    try {
        Work();
    } catch (...) {
        error = std::current_exception();
    }
    // Set after result and error are stored, so that whoever sees it may read both.
    done = true;
    done.notify_all();
}

void BeginJob(Workplace place, std::shared_ptr<JobState> job) {
    Service<Crews>().Begin(place, std::move(job));
}

} // namespace orvane
