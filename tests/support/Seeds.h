#pragma once

#include "tests/support/TestWorld.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace orvane::test {

// Plays with each seed from 1 to `last`, each time in a new world; or with those that the environment variable of that
// name gives, such as "100-400".
inline void ForEachSeed(const char* variable, unsigned last, const std::function<void(unsigned seed)>& play) {
    unsigned first = 1;
    if (const char* seeds = std::getenv(variable)) ASSERT_EQ(std::sscanf(seeds, "%u-%u", &first, &last), 2);
    for (unsigned seed = first; seed <= last; ++seed) {
        SCOPED_TRACE(fmt::format("seed {}", seed));
        EXPECT_NO_THROW(play(seed));
        EndWorld();
    }
}

} // namespace orvane::test
