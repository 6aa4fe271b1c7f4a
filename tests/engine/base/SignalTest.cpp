/*
 * Connects listeners to signals on behalf of owners and checks who is still called when listeners,
 * owners or the signal itself go away, also in the middle of a firing. A listener's exception is
 * caught per listener and reported through Guard::Failed together with the life of its owner.
 */
#include "engine/base/Signal.h"
#include "tests/support/ExpectedError.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(Signal, ListenersDieWithTheirOwnerOrWhenItDisconnects) {
    Signal<int> signal;
    int sum = 0;
    Owner staying;
    auto going = std::make_unique<Owner>();
    signal.Connect(&staying, [&](int value) { sum += value; });
    // The factor of 100 keeps the two listeners apart in the sum: 1 + 100 from the first firing, 2
    // from the second, nothing from the third.
    signal.Connect(going.get(), [&](int value) { sum += 100 * value; });

    signal.Fire(1);
    going.reset();
    signal.Fire(2);
    staying.DisconnectAll();
    signal.Fire(4);
    EXPECT_EQ(sum, 103);
    EXPECT_FALSE(signal.HasListeners());
}

TEST(Signal, WhileItFiresAnAddedListenerWaitsAndARemovedOneHearsNothing) {
    Signal<> signal;
    Owner owner;
    std::string trace;
    Connection first{}, second{};
    first = signal.Connect(&owner, [&] {
        // The closure goes on using its captures after disconnecting itself, so it must not be
        // freed before it returns.
        signal.Disconnect(first);
        signal.Disconnect(second);
        signal.Connect(&owner, [&] { trace += 'c'; });
        trace += 'a';
    });
    second = signal.Connect(&owner, [&] { trace += 'b'; });

    signal.Fire();
    EXPECT_EQ(trace, "a");
    signal.Fire();
    EXPECT_EQ(trace, "ac");
}

TEST(Signal, AListenerMayDestroyTheSignal) {
    auto signal = std::make_unique<Signal<>>();
    Owner owner;
    // From here on Fire may not touch the signal's members again, nor call the second listener.
    signal->Connect(&owner, [&] { signal.reset(); });
    signal->Connect(&owner, [] { ADD_FAILURE() << "heard a signal that is gone"; });
    signal->Fire();
}

TEST(Signal, AFailingListenerIsReportedWithItsOwnerAndTheOthersGoOn) {
    const ExpectedError error("went through an empty Shared<int>");
    Signal<> signal;
    Owner failing, other;
    const Life* blamed = nullptr;
    bool heard = false;
    Guard::Failed().Connect(&other, [&](const Life& life) { blamed = &life; });
    signal.Connect(&failing, [] { *Shared<int>() = 1; });
    // Connected after the failing listener, so that hearing the signal proves that the firing went
    // on.
    signal.Connect(&other, [&] { heard = true; });

    signal.Fire();
    EXPECT_TRUE(heard);
    EXPECT_EQ(blamed, failing.GetLife().get());
}

} // namespace
} // namespace orvane::test
