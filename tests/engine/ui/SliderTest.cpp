/*
 * Checks that a slider turns touches into values within its range, reports a value just when it
 * changes, and also serves as a gauge that ignores touches.
 */
#include "engine/ui/Slider.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;

Node& BuildSlider(std::string_view attributes) {
    return Build(fmt::format(R"(<Template name="T"><Slider size="400 60" {}>
        <Object name="Fill"/><Object name="Handle" size="40 40"/></Slider></Template>)",
                             attributes));
}

TEST(Slider, FollowsTheFingerAndReportsOnlyRealChanges) {
    Node& root = BuildSlider(R"(max="100" whole="true")");
    Slider& slider = *root.GetBelow<Slider>();
    std::vector<float> heard;
    slider.Changed.Connect(&root, [&](float value) { heard.push_back(value); });

    // The slider spans -200 to 200, so 101 is 301 / 400 of the way, or 75.25, rounded to 75.
    // SetValue rounds to 75 again and reports nothing; the drag past the end is held at 100, and
    // the new range cuts that to 40.
    Tap(Vec2{101, 0});
    EXPECT_THAT(root.Find("Handle")->WorldPosition(), Near(100, 0));
    EXPECT_THAT(root.Find("Fill")->Size(), Near(300, 60));
    slider.SetValue(75.2f);
    Drag(Vec2{100, 0}, {600, 200}, 1);
    slider.SetRange(0, 40);
    EXPECT_THAT(heard, ElementsAre(75, 100, 40));
}

TEST(Slider, AsAGaugeItIgnoresTouchesAndShowsAnEmptyRangeAsEmpty) {
    Node& root = BuildSlider(R"(value="0.25" direction="left" interactable="false")");
    Tap(Vec2{});
    EXPECT_THAT(root.Find("Fill")->WorldRect().min, Near(100, -30));
    // An empty range leaves no span to divide by; the fill must have width 0.
    root.GetBelow<Slider>()->SetRange(0, 0);
    EXPECT_THAT(root.Find("Fill")->Size(), Near(0, 60));
}

} // namespace
} // namespace orvane::test
