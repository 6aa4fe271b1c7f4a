#pragma once

#include "engine/base/Clock.h"

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

namespace orvane {

// Where work beside the main thread is done. None of them waits for another.
enum class Workplace {
    Files,    // One job after the other, in the order in which they were begun. The program waits for them as it ends.
    Settings, // The same, for small files that cannot be fetched again and wait for no download.
    Pictures, // Several at once, as many as the processor has room for. What nobody waits for any more is left undone.
    Waiting,  // For what mostly waits for others, such as a name server. The program ends without it.
};

// The part of a job that does not know its result.
class JobState {
public:
    virtual ~JobState() = default;

    // Does the work, unless that was begun before.
    void Run();
    bool IsDone() const { return done; }
    void Wait() const { done.wait(false); }

    std::exception_ptr error;

protected:
    virtual void Work() = 0;

private:
    std::atomic<bool> begun = false;
    std::atomic<bool> done = false;
};

// Hands a job over. Where no thread can be had it is done at once.
void BeginJob(Workplace place, std::shared_ptr<JobState> job);

// For tests, which set them before the first job.
struct JobLimits {
    std::size_t threads = -1;    // Of each workplace. With 0 a test plays a machine without any.
    double farewellSeconds = 10; // How long the program waits for its settings as it ends, and again for its files.
};

// Work done beside the main thread, on nothing but what it was given. Poll it once a frame; in tests a job at `Files`
// is done by the next step. Dropping it does not stop it.
//
// Work on files, settings or pictures is never done in the frame in which it begins, so that a routine takes the same
// frames however fast the machine is.
//
//     const Job<std::string> digest(Workplace::Files, [bytes] { return digest::Md5(*bytes); });
//     co_await Until([&] { return digest.IsDone(); });
template <class T> class Job {
public:
    Job(Workplace place, std::function<T()> work)
        : state(std::make_shared<State>(std::move(work))),
          begunInFrame(place == Workplace::Waiting ? -1 : Clock::FrameCount()) {
        BeginJob(place, state);
    }

    bool IsDone() const { return Clock::FrameCount() > begunInFrame && state->IsDone(); }
    // Waits for the end if need be. The result may be moved out; an error of the work is thrown here.
    T& Wait() const {
        state->Wait();
        if (state->error) std::rethrow_exception(state->error);
        return *state->result;
    }
    // Like `Wait`, but does the work here if nobody has begun it. Not for what must keep its order.
    T& Finish() const {
        state->Run();
        return Wait();
    }

private:
    struct State final : JobState {
        explicit State(std::function<T()> work) : work(std::move(work)) {}
        void Work() override { result = std::exchange(work, nullptr)(); }

        std::function<T()> work;
        std::optional<T> result;
    };

    std::shared_ptr<State> state;
    std::int64_t begunInFrame;
};

} // namespace orvane
