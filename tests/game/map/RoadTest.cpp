/*
 * Checks a road drawn through given points: how many samples it gets, how its curve runs, how
 * broad its ribbon is, and where the chips along it lie and when they appear.
 */
#include "engine/scene/Template.h"
#include "game/map/CommonMapRoadChipController.h"
#include "game/map/RoadPathRenderer.h"
#include "tests/support/Near.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

// Initialize takes the points and RefreshPath comes after it, before the samples and the mesh are
// read. The built scene holds the component; the caller gets a reference.
RoadPathRenderer& LayRoad(std::vector<Vec2> points) {
    auto& path = *Build(R"(<Template name="Road" size="0 0"><RoadPathRenderer width="10" color="#00FF00"/></Template>)")
                      .Get<RoadPathRenderer>();
    path.Initialize(std::move(points));
    path.RefreshPath();
    return path;
}

TEST(Road, IsSampledEvery32UnitsWithHalvesGoingToTheEvenNumber) {
    // Lengths are divided by 32 and rounded: 48 gives 1.5 and so 2, 80 gives 2.5 and also 2, 112
    // gives 3.5 and so 4. A length of 10 would round to 0 but still gets one. There is one more
    // position than there are pieces.
    for (const auto& [length, samples] : {std::pair(10.f, 1u), {48.f, 2u}, {64.f, 2u}, {80.f, 2u}, {112.f, 4u}}) {
        const RoadPathRenderer& path = LayRoad({{0, 0}, {length, 0}});
        EXPECT_EQ(path.CenterPathPositionList().size(), samples + 1) << length;
        EXPECT_EQ(path.RoadMesh().size(), samples) << length;
    }
}

TEST(Road, CurvesThroughItsPointsWithAnEqualShareForEachSection) {
    const RoadPathRenderer& path = LayRoad({{0, 0}, {100, 100}, {400, 0}});
    EXPECT_THAT(path.GetPosition(-1), Near(0, 0));
    // The middle of the first section is (9 * (b + c) - a - d) / 16, with the start mirrored to a
    // = (-100, -100): x is (900 + 100 - 400) / 16 = 37.5. Each section gets half of the range,
    // although the second is longer.
    EXPECT_THAT(path.GetPosition(0.25f), Near(37.5, 62.5));
    EXPECT_THAT(path.GetPosition(0.5f), Near(100, 100));
    EXPECT_THAT(path.GetPosition(2), Near(400, 0));

    const RoadPathRenderer& ring = LayRoad({{0, 0}, {100, 0}, {0, 100}, {0, 0}});
    // In a closed road the neighbour before the start is the last point but one, (0, 100), which
    // gives y = (-100 - 100) / 16 = -12.5.
    EXPECT_THAT(ring.GetPosition(1.f / 6), Near(56.25, -12.5)) << "a closed one bends into its own end";
}

TEST(Road, ItsRibbonIsAsWideAsItWasTold) {
    LayRoad({{0, 0}, {128, 0}});
    const Snapshot picture;
    // Points 8 units off the centre line are still green and 13 is outside, so the width of 10 is
    // measured from the centre to each side.
    for (const Vec2 point : {Vec2{5, 8}, {27, -8}, {70, 0}}) EXPECT_GT(picture.At(point).g, 0.9f);
    EXPECT_LT(picture.At({70, 13}).g, 0.1f);
}

TEST(Road, ChipsLieOnEveryThirdSampleAndAppearOneByOneFromEitherEnd) {
    auto& chips = LayRoad({{0, 0}, {0, 288}}).GetNode().Add<CommonMapRoadChipController>();
    chips.Initialize(Template::Parse("<Template name=\"Chip\" size=\"9 9\"/>", "chip").value(), 2, 0.2f);
    // 288 units make nine samples, and the third, sixth and ninth carry a chip: 96, 192 and 288.
    // The assertion stops the test before a missing chip is indexed.
    ASSERT_EQ(chips.Chips().size(), 3u);
    EXPECT_THAT(chips.Chips()[0]->LocalPosition(), Near(0, 96));
    EXPECT_THAT(chips.Chips()[2]->LocalPosition(), Near(0, 288));
    EXPECT_FLOAT_EQ(chips.Chips()[2]->Rotation().z, 90);

    const auto shown = [&] {
        std::string marks;
        for (const Handle<Node>& chip : chips.Chips()) marks += chip->IsActive() ? 'x' : '.';
        return marks + (chips.IsFinishAnim() ? " done" : "");
    };
    chips.ShowRoad(CommonMapRoadChipController::Reveal::Backward);
    // The chip at the far end shows at once and the others follow 0.2 s apart, so all are there by
    // 0.4 s. The animation is not yet finished at 0.5 s, but it is at 0.8 s.
    EXPECT_EQ(shown(), "..x");
    StepSeconds(0.5);
    EXPECT_EQ(shown(), "xxx");
    StepSeconds(0.3);
    EXPECT_EQ(shown(), "xxx done");
}

} // namespace
} // namespace orvane::test
