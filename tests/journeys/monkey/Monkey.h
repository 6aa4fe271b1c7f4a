#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Owner.h"
#include "tests/support/TestServer.h"

#include <random>

namespace orvane::test {

// Plays whatever comes into its head, while the server fails now and then.
class Monkey : public Owner {
public:
    Monkey(TestServer& server, std::mt19937& dice);

    // One press on something that is offered, which it waits out. So it gets deep into a screen.
    void Explore();
    // One move, and a pause that is mostly too short for any fade to end.
    void Act();

private:
    int Below(std::size_t bound) { return static_cast<int>(dice() % bound); }
    Vec2 Anywhere();
    // Anywhere, if none is offered.
    Vec2 AButton();

    void Swipe();
    void TapTwice();
    void TapTwoButtons();
    // This reaches the buttons that are on their way in or out.
    void TapWhereOneWas();
    void HoldAButton();
    void UseKeysAndWheel();

    void MaybeSpoil(std::string_view url);

    TestServer& server;
    std::mt19937& dice;
    std::vector<Vec2> places;
};

} // namespace orvane::test
