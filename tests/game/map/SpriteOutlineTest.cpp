#include "game/map/SpriteOutline.h"
#include "game/map/SpriteOutlineEffect.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

TEST(SpriteOutline, ALineRunsRoundWhatIsMarkedForAsLongAsItIs) {
    MountBuiltinArchives();
    const Node& scene = Build(R"(<Template name="Scene">
        <Image color="#000000" fit="parent"/>
        <Image name="Marked" color="#0000FF" size="100 100"><SpriteOutline/></Image>
        <Image name="Plain" color="#0000FF" at="200 0" size="100 100"/>
        <Object at="-300 -200" size="0 0"><Skeleton data="tika" animation="wait"/><SpriteOutline/></Object>
        <Object name="Effect" at="30 30"><SpriteOutlineEffect/></Object>
      </Template>)");
    const Snapshot marked;
    marked.Save("map_outline");
    EXPECT_NEAR(marked.At({51, 0}).r, 0.5f, 0.05f);
    EXPECT_NEAR(marked.At({0, 0}).r, 0.2f, 0.05f);
    EXPECT_NEAR(marked.At({0, 0}).b, 0.8f, 0.05f);
    EXPECT_EQ(marked.At({56, 0}).r, 0);
    EXPECT_EQ(marked.At({251, 0}).r, 0);

    const Handle<SpriteOutline> outline = scene.Find<SpriteOutline>("Marked");
    const Handle<SpriteOutlineEffect> effect = scene.Find<SpriteOutlineEffect>("Effect");
    effect->AddOutline(*outline);
    EXPECT_EQ(effect->OutlineCount(), 2);
    outline->SetEnabled(false);
    EXPECT_EQ(Snapshot().At({51, 0}).r, 0);

    EXPECT_FLOAT_EQ(effect->LineWidth(720), 2.5f);
    EXPECT_FLOAT_EQ(effect->LineWidth(320), 1);
}

} // namespace
} // namespace orvane::test
