/*
 * Checks the pointer events of an image that is also the content of a scroll area. The fixture
 * notes the press, tap and hold events in the order they arrive; drags are tested separately,
 * since listening for them takes them away from the scrolling.
 */
#include "game/framework/input/PointerHandler.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

class PointerHandlers : public testing::Test {
protected:
    using enum PointerHandler::PointerEvent;

    PointerHandlers() {
        for (const auto event : {OnDown, OnUp, OnTap, OnDoubleTap, OnHold})
            handler.AddEventListener(event, {&root, [this, event](Vec2) { heard.push_back(event); }});
    }

    Node& root = Build(R"(<Template name="T" as="ScrollArea" size="300 300">
        <Image name="Content" size="300 900"><PointerHandler/></Image></Template>)");
    PointerHandler& handler = *root.GetBelow<PointerHandler>();
    std::vector<PointerHandler::PointerEvent> heard;
};

TEST_F(PointerHandlers, AHoldIsReportedOnceAndStillEndsInATap) {
    Press(Vec2{});
    StepSeconds(4);
    Release();
    EXPECT_THAT(heard, ElementsAre(OnDown, OnHold, OnUp, OnTap));
}

TEST_F(PointerHandlers, ADoubleTapIsSoonAndNear) {
    const struct {
        double pause;
        float distance;
        int doubles;
    } cases[] = {{0.3, 3, 1}, {0.3, 6, 0}, {0.6, 0, 0}};
    for (const auto& [pause, distance, doubles] : cases) {
        // Drops the events of the previous case, so that only its own double taps are counted.
        heard.clear();
        Tap(Vec2{});
        StepSeconds(pause);
        Tap(Vec2{distance, 0});
        EXPECT_EQ(std::ranges::count(heard, OnDoubleTap), doubles) << pause << " s, " << distance;
        StepSeconds(1);
    }
}

TEST_F(PointerHandlers, LeavesDragsToItsListUnlessItListensForThem) {
    Vec2 way;
    handler.AddEventListener(OnDrag, {&root, [&](Vec2 movement) { way += movement; }});
    Drag(Vec2{}, {30, 40}, 10);
    // The movements are increments, and the ten of them add up to the whole way. The content stays
    // put meanwhile.
    EXPECT_THAT(way, Near(30, 40));
    EXPECT_THAT(handler.GetNode().Position(), Near(0, 0));

    // Registering without a callback withdraws the drag listener, so the same drag scrolls the
    // content again.
    handler.AddEventListener(OnDrag);
    Drag(Vec2{}, {30, 40}, 10);
    EXPECT_GE(handler.GetNode().Position().y, 40);
}

} // namespace
} // namespace orvane::test
