/*
 * Checks where the map camera may go: it is held inside the map, a finger drags it the opposite
 * way, and during the pan from boss to start other movement is ignored.
 */
#include "game/map/CommonMapCameraController.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"

namespace orvane::test {
namespace {

CommonMapCameraController& CameraOver(int width, int height) {
    auto& camera =
        *Build(R"(<Template name="Scene"><Camera halfHeight="750"><CommonMapCameraController/></Camera></Template>)")
             .GetBelow<CommonMapCameraController>();
    camera.Initialize(width, height);
    return camera;
}

TEST(MapCamera, StaysOverTheGround) {
    CommonMapCameraController& camera = CameraOver(5, 4);
    camera.SetCamera({9999, -9999});
    // The limits fit cells of 512 units with a margin of 768 at the sides and 512 above and below:
    // 5 * 512 - 768 = 1792 and 4 * 512 - 512 = 1536.
    EXPECT_THAT(camera.Position(), Near(1792, -1536));
    camera.Move({10, -20});
    EXPECT_THAT(camera.Position(), Near(1772, -1496)) << "zoomed out, a drag covers more ground";
    camera.Move({9999, -9999});
    EXPECT_THAT(camera.Position(), Near(768, -512));

    CommonMapCameraController& cramped = CameraOver(2, 1);
    cramped.SetCamera({0, 0});
    // On a map this small the right limit, 2 * 512 - 768 = 256, lies left of the left one, and the
    // left one wins.
    EXPECT_THAT(cramped.Position(), Near(768, -512));
}

TEST(MapCamera, RestsOnTheBossThenPansToTheStartAndHeedsNoFingerMeanwhile) {
    CommonMapCameraController& camera = CameraOver(5, 4);
    // No position has been set yet, so this drag has no effect.
    camera.Move({-50, 0});
    EXPECT_THAT(camera.Position(), Near(768, -512));

    camera.MoveBossToStart({1768, -600}, {0, -600});
    camera.Move({50, 0});
    camera.MoveTo({-500, 0});
    Step(29);
    EXPECT_THAT(camera.Position(), Near(1768, -600));
    Step(52);
    // Halfway between 1768 and 768. The start at 0 is clamped before the pan begins; otherwise the
    // middle would be at 884.
    EXPECT_NEAR(camera.Position().x, 1268, 11);
    EXPECT_FALSE(camera.IsMoveBossToStartFinish());
    Step(52);
    EXPECT_TRUE(camera.IsMoveBossToStartFinish());
    EXPECT_THAT(camera.Position(), Near(768, -600));
}

} // namespace
} // namespace orvane::test
