/*
 * Holds one turn while forty threads ask for the same token, and counts how many are declined and
 * how many are served. For "member" 25 are declined and the other 15 wait for the held turn; for
 * the empty token none are declined.
 */
#include "sample/server/Turns.h"

#include <gtest/gtest.h>

#include <atomic>
#include <string>
#include <thread>
#include <vector>

namespace orvane::test {

TEST(Turns, AMemberKeepsFewPlacesAndAnyNumberMayLogInAtOnce) {
    constexpr int calls = 40;
    struct Case {
        std::string token;
        int refused;
    };
    for (const auto& [token, refused] : {Case{"member", 25}, Case{"", 0}}) {
        sample::Turns turns;
        std::atomic<int> come = 0, declined = 0, served = 0;
        sample::Turns::Turn former = turns.Take(token);
        {
            std::vector<std::jthread> callers;
            for (int call = 0; call < calls; ++call)
                callers.emplace_back([&] {
                    ++come;
                    ++(turns.Take(token) ? served : declined);
                });
            while (come < calls || declined < refused) std::this_thread::yield();
            // Another token gets its turn while the first one is still held.
            EXPECT_TRUE(turns.Take("another"));
            // Must come before the block ends, where the threads are joined: callers may still be
            // waiting for this turn.
            former = nullptr;
        }
        EXPECT_EQ(declined, refused);
        EXPECT_EQ(served, calls - refused);
    }
}

} // namespace orvane::test
