/*
 * Draws a mirrored figure with a green outline and counts the pure green pixels around it in a
 * snapshot. With the outline disabled the count must be zero, which shows that the figure itself
 * adds none to the count taken once it is enabled again.
 */
#include "game/map/SpriteOutline.h"
#include "engine/draw/Skeleton.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(SpriteOutline, ALineRunsRoundTheFigureForAsLongAsItIsMarked) {
    MountBuiltinArchives();
    const Node& scene = Build(R"(<Template name="Scene">
        <Image color="#000000" fit="parent"/>
        <Object name="Marked" size="0 0"><SpriteOutline color="#00FF00" lineThickness="2"/>
          <Object scale="-1 1" size="0 0"><Skeleton data="tika" animation="wait"/></Object>
        </Object>
      </Template>)");
    const Rect figure = scene.GetBelow<Skeleton>()->Bounds();
    const auto countGreen = [&] {
        const Snapshot shown;
        shown.Save("map_outline");
        int count = 0;
        // The inner object is scaled by -1 in x, so the range from min.x to max.x appears as
        // -max.x to -min.x. The margin of 9 leaves room for the line.
        for (float y = figure.min.y - 9; y < figure.max.y + 9; ++y)
            for (float x = -figure.max.x - 9; x < -figure.min.x + 9; ++x) count += shown.At({x, y}) == Color{0, 1, 0};
        return count;
    };
    const Handle<SpriteOutline> outline = scene.Find<SpriteOutline>("Marked");
    outline->SetEnabled(false);
    EXPECT_EQ(countGreen(), 0);
    outline->SetEnabled(true);
    EXPECT_GT(countGreen(), 2 * figure.Height()) << "on both sides";

    // The width does not simply follow the argument: in proportion, 320 would give 4 * 320 / 720,
    // about 1.78, where 1 is expected.
    EXPECT_FLOAT_EQ(outline->LineWidth(720), 4);
    EXPECT_FLOAT_EQ(outline->LineWidth(320), 1);
}

} // namespace
} // namespace orvane::test
