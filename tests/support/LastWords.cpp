#include "tests/support/LastWords.h"

#include <gtest/gtest.h>
#include <sanitizer/common_interface_defs.h>

#include <csignal>
#include <cstdio>

#include <unistd.h>

namespace orvane::test {

namespace {

void (*lastWords)();
pid_t speaker;

// A copy of the program that a test has made may end as it likes.
void Speak() {
    if (getpid() == speaker) lastWords();
}

void SpeakAndDie(int signal) {
    Speak();
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

} // namespace

void SayAtDeath(void (*speak)()) {
    lastWords = speak;
    speaker = getpid();
    std::signal(SIGALRM, SpeakAndDie);
    std::signal(SIGABRT, SpeakAndDie);
#if __has_feature(address_sanitizer)
    __sanitizer_set_death_callback(Speak);
#else
    std::signal(SIGSEGV, SpeakAndDie);
#endif
}

void NameTestsThatDidNotRun() {
    const testing::UnitTest& run = *testing::UnitTest::GetInstance();
    const testing::TestInfo* ended = run.current_test_info();
    if (!ended) return;
    std::fprintf(stderr, "%s.%s ended the program. What did not run:\n", ended->test_suite_name(), ended->name());
    bool isBehind = false;
    for (int suite = 0; suite < run.total_test_suite_count(); ++suite)
        for (int index = 0; index < run.GetTestSuite(suite)->total_test_count(); ++index) {
            const testing::TestInfo& test = *run.GetTestSuite(suite)->GetTestInfo(index);
            if (isBehind && test.should_run()) std::fprintf(stderr, "  %s.%s\n", test.test_suite_name(), test.name());
            isBehind = isBehind || &test == ended;
        }
}

} // namespace orvane::test
