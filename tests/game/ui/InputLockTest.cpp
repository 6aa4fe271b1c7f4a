/*
 * Checks that input is locked and freed by the lifetimes of holds and permits, including those
 * inside routines, and by the plain flag that scripts set.
 */
#include "game/ui/InputLock.h"

#include "engine/base/Routine.h"
#include "engine/scene/Node.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

struct Holder : Owner {
    Routine Run(bool fails) {
        const InputHold hold;
        co_await NextFrame();
        if (fails) throw std::runtime_error("broken");
        co_await Seconds(60);
    }
};

TEST(InputLock, OfHoldsAndPermitsTheYoungestDecides) {
    const InputHold first;
    {
        const InputPermit dialog;
        EXPECT_FALSE(InputLock::IsLock());
        const InputHold second;
        EXPECT_TRUE(InputLock::IsLock());
        // Made with true, this permit outranks even the younger hold after it. At the closing
        // brace the later ones go and the first hold locks again.
        const InputPermit error(true);
        const InputHold late;
        EXPECT_FALSE(InputLock::IsLock());
    }
    EXPECT_TRUE(InputLock::IsLock());
}

TEST(InputLock, ComesFreeWhenTheHoldingRoutineFailsOrItsOwnerGoes) {
    const ExpectedError error("broken");
    for (const bool fails : {true, false}) {
        Holder owner;
        const RunningRoutine other = owner.Start(owner.Run(fails));
        EXPECT_TRUE(InputLock::IsLock());
#ifndef NDEBUG
        EXPECT_EQ(InputLock::Holder(), owner.Describe());
#endif
        Step();
        // The exception unwinds the coroutine and frees its hold; otherwise the hold lasts until
        // the owner is destroyed.
        EXPECT_EQ(InputLock::IsLock(), !fails);
    }
    EXPECT_FALSE(InputLock::IsLock());
}

TEST(InputLock, IsOneFlagForScripts) {
    EXPECT_TRUE(InputLock::Lock());
    EXPECT_FALSE(InputLock::Lock());
    InputLock::UnLock();
    EXPECT_FALSE(InputLock::IsLock());
}

} // namespace
} // namespace orvane::test
