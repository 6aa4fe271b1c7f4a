#pragma once

#include "engine/base/Owner.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Journey.h"

#include <random>

namespace orvane::test {

// While it lives, bad luck strikes by the seed's dice: calls fail on the way, and the client is ended before the server
// has a call, before its answer, or after it. An error dialog is answered at once, mostly by a retry.
class Mishaps : public Owner {
public:
    // The client is gone, or on its way to the title. It is thrown out of whatever the player was doing.
    struct Interrupted {
        bool isClientGone = false;
    };

    Mishaps(TestServer& server, unsigned seed);

    // The connections of a client end with it.
    void WatchTheClient();
    int Count() const { return count; }

private:
    void OnCall(std::string_view url);
    void OnStep();
    int Roll(int sides) { return static_cast<int>(dice() % sides); }

    TestServer& server;
    std::mt19937 dice;
    const FailuresMayCome inTheLog;
    int count = 0;
    int stepsLeft = 0; // Until the client is ended; 0 while it is not to be.
    bool isAnswering = false;
    const StepHook watch{[this](double) { OnStep(); }};
};

} // namespace orvane::test
