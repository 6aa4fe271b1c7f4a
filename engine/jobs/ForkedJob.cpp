/*
 * Runs a task in a forked copy of the process, under limits of memory and time, and takes its text
 * or its failure back through shared memory. One copy works at a time: a job keeps its task until
 * a call of `HasEnded`, from the constructor, the world's `Settling` or `Wait`, finds the turn
 * free or waits for it. When `Isolation` is off, the task runs in the calling process.
 */
#include "engine/jobs/ForkedJob.h"

#include "engine/scene/World.h"

#include <fmt/format.h>

#include <csignal>
#include <cstring>
#include <fstream>
#include <optional>

#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/time.h>
#include <sys/wait.h>
#include <unistd.h>

namespace orvane {
namespace {

constexpr int mostSeconds = 2; // Of a processor's time.
constexpr std::size_t mostMegabytes = 128;
// Seconds in which nothing need happen: another thread may have held a lock that the copy waits for.
constexpr int longestWait = 60;

void LimitThisProcess() {
    std::size_t pages = 0;
    std::ifstream("/proc/self/statm") >> pages;
    // The limit counts what the copy has mapped already, so the 128 MB come on top of that.
    const rlim_t space = pages * sysconf(_SC_PAGESIZE) + (mostMegabytes << 20);
    const rlimit limit{space, space};
    setrlimit(RLIMIT_AS, &limit);
    const itimerval time{.it_interval = {}, .it_value = {.tv_sec = mostSeconds, .tv_usec = 0}};
    setitimer(ITIMER_PROF, &time, nullptr);
    alarm(longestWait);
    // Handlers are inherited through `fork`. The default action ends the copy by the signal
    // itself, which `Wait` then reads from the status.
    for (const int fault : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) std::signal(fault, SIG_DFL);
}

} // namespace

// Only what is written takes memory.
struct ForkedJob::Answer {
    static Answer& Make() {
        void* start = mmap(nullptr, sizeof(Answer), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        if (start == MAP_FAILED) throw std::bad_alloc();
        return *static_cast<Answer*>(start);
    }

    void Set(std::string_view value, bool isResult) {
        if (value.size() > sizeof text) return Set("has too much to show", false);
        size = value.copy(text, sizeof text);
        succeeded = isResult;
    }

    bool succeeded;
    std::size_t size;
    char text[16 << 20];
};

// Whose it is to work.
struct ForkedJob::Turn {
    ForkedJob* job = nullptr;
};

ForkedJob::ForkedJob(std::function<std::string()> task) : work(std::move(task)), answer(Answer::Make()) {
    World::Current().Settling.Connect(this, [this] { HasEnded(false); });
    HasEnded(true);
}

ForkedJob::~ForkedJob() {
    // Without its task the job cannot begin in `HasEnded`, which here only reaps the killed copy
    // and gives the turn back.
    work = nullptr;
    if (copy > 0) kill(copy, SIGKILL);
    HasEnded(false);
    munmap(&answer, sizeof answer);
}

void ForkedJob::Begin() {
    if (!Service<Isolation>().isOn) return Work();
    answer.Set("ends its reader", false); // Unless that comes to write another.
    copy = fork();
    if (copy < 0) answer.Set(fmt::format("needs a process of its own: {}", std::strerror(errno)), false);
    if (copy == 0) WorkInCopy();
    if (copy > 0) Service<Turn>().job = this;
}

// The copy must neither return nor tidy up what belongs to the program.
void ForkedJob::WorkInCopy() {
    close_range(STDERR_FILENO + 1, ~0U, 0);
    LimitThisProcess();
    Work();
    _exit(0);
}

void ForkedJob::Work() {
    try {
        answer.Set(work(), true);
    } catch (const std::bad_alloc&) {
        answer.Set(fmt::format("takes more than {} MB", mostMegabytes), false);
    } catch (const std::exception& error) {
        answer.Set(error.what(), false);
    }
}

bool ForkedJob::HasEnded(bool askOnly) {
    ForkedJob*& atWork = Service<Turn>().job;
    if (work) {
        // The inner call clears the turn through the same reference once that job's copy is gone,
        // so `Begin` finds it free.
        if (atWork && !atWork->HasEnded(askOnly)) return false;
        Begin();
        work = nullptr;
    }
    // With `WNOHANG`, `waitpid` gives 0 while the copy still runs. Once it is reaped, its number
    // may go to another process, so -1 keeps it from being waited for or killed again.
    if (copy > 0 && waitpid(copy, &status, askOnly ? WNOHANG : 0) != 0) {
        copy = -1;
        atWork = nullptr;
    }
    return copy < 0;
}

std::expected<std::string, std::string> ForkedJob::Wait() {
    HasEnded(false);
    // Looked at before the answer, which a killed copy may have left half written. A task that
    // loops forever, for example, ends by SIGPROF.
    const int signal = WIFSIGNALED(status) ? WTERMSIG(status) : 0;
    if (signal == SIGPROF || signal == SIGALRM)
        return std::unexpected(fmt::format("takes more than {} seconds", mostSeconds));
    if (signal) return std::unexpected(fmt::format("makes its reader fail: {}", strsignal(signal)));
    std::string text(answer.text, answer.size);
    if (!answer.succeeded) return std::unexpected(std::move(text));
    return text;
}

} // namespace orvane
