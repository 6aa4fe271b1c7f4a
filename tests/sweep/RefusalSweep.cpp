// Makes a test of each errand, which walks its cases side by side.

#include "engine/base/Parsing.h"
#include "tests/support/LastWords.h"
#include "tests/sweep/Walk.h"

#include <gtest/gtest.h>
#include <sanitizer/allocator_interface.h>
#include <sanitizer/lsan_interface.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <atomic>

#include <unistd.h>

namespace orvane::test {
namespace {

const Mishap mishaps[] = {{"refused", Failure::Refused},
                          {"fatal", Failure::Fatal},
                          {"time-out", Mishap::TimeOut()},
                          {"closed connection", Failure::ClosedConnection},
                          {"broken JSON", Failure::BrokenJson},
                          {"largest numbers", Nonsense::LargestNumbers},
                          {"smallest numbers", Nonsense::SmallestNumbers},
                          {"empty lists", Nonsense::EmptyLists},
                          {"unknown ids", Nonsense::UnknownIds},
                          {"ended before the server has it", Mishap::Ending::BeforeTheServer},
                          {"ended before the answer", Mishap::Ending::BeforeTheAnswer},
                          {"ended after the answer", Mishap::Ending::AfterTheAnswer}};

// The errands keep the cores busy side by side, so each needs few processes: every one costs its start.
constexpr std::size_t casesPerJob = 60;
constexpr unsigned longestCase = 300; // Seconds; a client that loops within one step would never be found stuck.

struct Case {
    std::string Description() const {
        return fmt::format("{} (call {}): {}", request.path, request.earlier + 1, mishap->name);
    }

    WalkRequest request;
    const Mishap* mishap;
};

// Shared by the processes that walk side by side.
struct Tally {
    std::atomic<std::size_t> taken;
    std::atomic<int> cases;
    std::atomic<int> stuck;
};

char caseUnderWay[256];

void NameTheCase() {
    std::fprintf(stderr, "The case was: %s\n", caseUnderWay);
}

std::string_view Setting(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

class Sweep : public testing::Test {
public:
    explicit Sweep(const Errand& errand) : errand(errand) {}

private:
    void TestBody() override {
        const std::vector<WalkRequest> requests = Walk(errand, PatientPlayer::retry).RunUndisturbed();
        EndWorld();
        ASSERT_FALSE(requests.empty()) << "The errand asks for nothing.";
        for (const std::string& path : errand.asks)
            ASSERT_TRUE(std::ranges::count(requests, path, &WalkRequest::path)) << "The errand never asks for " << path;
        if (HasFailure()) return;
        ListCases(requests);
        WalkSideBySide();
    }

    void ListCases(const std::vector<WalkRequest>& requests) {
        for (const WalkRequest& request : requests)
            for (const Mishap& mishap : mishaps) {
                if (mishap.Is<Nonsense>() && !request.isCall) continue;
                if (errand.sparesNumbers && std::string_view(mishap.name).ends_with("est numbers")) continue;
                if (mishap.Is<Mishap::Ending>() && !(request.isCall && errand.endsTheClient)) continue;
                if (const Case each{request, &mishap}; each.Description().contains(Setting("ORVANE_SWEEP_CASE")))
                    cases.push_back(each);
            }
    }

    void WalkSideBySide() const {
        void* memory = mmap(nullptr, sizeof(Tally), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
        ASSERT_NE(memory, MAP_FAILED);
        Tally& tally = *new (memory) Tally{};
        std::fflush(stdout);
#if __has_feature(address_sanitizer)
        __sanitizer_purge_allocator(); // New memory costs the copies less than what they would share with this process.
#endif
        const int jobs = ParseNumber<int>(Setting("ORVANE_SWEEP_JOBS")).value_or(1 + cases.size() / casesPerJob);
        for (int job = 0; job < std::max(jobs, 1); ++job) StartWalking(tally);
        for (int status = 0; wait(&status) > 0;) {
            EXPECT_EQ(status, 0) << "A walk failed; see above.";
            if (tally.taken < cases.size())
                StartWalking(tally); // That one died of its case; the others are still to come.
        }

        fmt::print("refusal sweep, {}: {} cases, {} stuck\n", errand.name, tally.cases.load(), tally.stuck.load());
        EXPECT_GE(tally.cases, cases.size());
        munmap(memory, sizeof(Tally));
    }

    void StartWalking(Tally& tally) const {
        if (fork() != 0) return;
        SayAtDeath(NameTheCase);
        WalkUntilNoneIsLeft(tally);
        EndThisCopy();
    }

    // An earlier test may have drawn. The graphics driver's threads are not copied, and its own end would wait for
    // them.
    [[noreturn]] static void EndThisCopy() {
#if __has_feature(address_sanitizer)
        __lsan_do_leak_check();
#endif
        std::fflush(nullptr);
        _exit(HasFailure());
    }

    void WalkUntilNoneIsLeft(Tally& tally) const {
        for (std::size_t next; (next = tally.taken++) < cases.size();)
            if (WalkOnce(cases[next], PatientPlayer::retry, tally)) WalkOnce(cases[next], PatientPlayer::giveUp, tally);
    }

    // True when a dialog offered both the retry and the title.
    bool WalkOnce(const Case& each, std::string_view answer, Tally& tally) const {
        const std::string description = fmt::format("{}, then {}", each.Description(), answer);
        SCOPED_TRACE(description);
        *fmt::format_to_n(caseUnderWay, sizeof caseUnderWay - 1, "{}", description).out = 0;
        alarm(longestCase);
        bool offeredAChoice = false;
        ++tally.cases;
        try {
            Walk walk(errand, answer);
            walk.Run(each.request, *each.mishap);
            offeredAChoice = walk.WasOfferedAChoice();
        } catch (const std::exception& error) {
            ++tally.stuck;
            ADD_FAILURE() << error.what();
        }
        EndWorld();
        return offeredAChoice;
    }

    const Errand& errand;
    std::vector<Case> cases;
};

} // namespace

Errands::Errands(std::initializer_list<Errand> errands) {
    for (const Errand& errand : errands)
        testing::RegisterTest("RefusalSweep", errand.name.c_str(), nullptr, nullptr, __FILE__, __LINE__,
                              [errand] { return new Sweep(errand); });
}

} // namespace orvane::test
