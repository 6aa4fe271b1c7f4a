#include "game/ui/InputLock.h"

#include "engine/base/Guard.h"
#include "engine/scene/Node.h"
#include "tests/support/ExpectedError.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(InputLock, IsOneFlagThatAnyoneFrees) {
    EXPECT_TRUE(InputLock::Lock());
    EXPECT_FALSE(InputLock::Lock());
    InputLock::UnLock();
    EXPECT_TRUE(InputLock::Lock());
}

TEST(InputLock, ComesFreeWhenItsTakerFailsButNotWhenAnotherDoes) {
    const ExpectedError error("broken");
    const auto fail = [] { throw std::runtime_error("broken"); };
    Node& taker = Node::Create("Taker");
    Node& other = Node::Create("Other");
    Guard::Run(taker, InputLock::Lock);
    Guard::Run(other, InputLock::Lock);
#ifndef NDEBUG
    EXPECT_EQ(InputLock::Holder(), taker.Describe());
#endif

    Guard::Run(other, fail);
    EXPECT_TRUE(InputLock::IsLock());
    Guard::Run(taker, fail);
    EXPECT_FALSE(InputLock::IsLock());
}

} // namespace
} // namespace orvane::test
