/*
 * Feeds keys, screen sizes and device positions into the input and screen classes and checks what
 * they report. The camera tests cover both the numbers of the fitted viewport and what is drawn
 * outside it.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/DrawOrder.h"
#include "engine/draw/Screen.h"
#include "game/waiting/device/Input.h"
#include "game/waiting/device/Orientation.h"
#include "game/waiting/device/ScreenInfo.h"
#include "tests/support/Near.h"
#include "tests/support/TestWorld.h"
#include "tests/support/Touch.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::IsEmpty;

using enum Orientation::Side;

// The keys are never released. "Submit" counts only in the first frame, while the axis keeps its
// value and does not depend on the name asked for.
TEST(InputDriver, ReadsAxesWhileHeldAndButtonsForOneFrame) {
    const auto input = kernel::Input::Create();
    for (const Key key : {Key::Left, Key::Up, Key::Enter}) InputFeed::KeyDown(key);
    Step();
    EXPECT_EQ(input->GetValue("Submit"), 1);
    Step();
    EXPECT_FALSE(input->GetPush("Submit"));
    EXPECT_THAT(input->GetAxis("anything"), Near(-1, 1));
    EXPECT_THAT(input->Position(), Near(667, 375));
}

// The fractions of 9.9 and 16.2 are dropped, so the camera is fitted to 9:16. On 1080 by 2400 that
// needs a height of 1920, which leaves 480, or 0.1 of the height for each bar. On 1536 by 2048 the
// width is 1152, and 0.125 goes to each side.
TEST(ScreenInfo, FitsACameraBetweenBars) {
    Camera& camera = Node::Create("Eye").Add<Camera>();
    ScreenInfo& info = camera.GetNode().Add<ScreenInfo>();
    ScreenInfo::SetPortrait();
    const std::pair<Vec2, Vec2> cases[] = {
        {{1080, 2400}, {0, 0.1f}}, {{1536, 2048}, {0.125f, 0}}, {{1080, 1920}, {0, 0}}};
    for (const auto& [screen, bar] : cases) {
        Screen::SetSize(screen);
        info.Initialize();
        info.SetCameraAspect({camera, {9.9f, 16.2f}});
        EXPECT_THAT(camera.Viewport()->min, Near(bar.x, bar.y));
        EXPECT_THAT(camera.Viewport()->max, Near(1 - bar.x, 1 - bar.y));
    }
}

// The image is far wider than the square viewport, but it is cut off between 370 and 380 from the
// middle.
TEST(ScreenInfo, NothingOfAFittedCamerasLayerLiesOnTheBars) {
    Node& root = Build(R"(<Template name="T"><ScreenInfo/>
        <Layer camera="Eye"><Camera name="Eye"/><Image size="4000 4000"/></Layer></Template>)");
    root.Get<ScreenInfo>()->Initialize();
    root.Get<ScreenInfo>()->SetCameraAspect({*root.GetBelow<Camera>(), {1, 1}});
    EXPECT_EQ(DrawablesAt({370, 0}).size(), 1u);
    EXPECT_THAT(DrawablesAt({380, 0}), IsEmpty());
}

// Upright and face-up reports leave the screen on the last landscape side.
TEST(ScreenInfo, TheScreenTurnsOverWithTheDeviceButNeverUpright) {
    Node::Create("Info").Add<ScreenInfo>();
    for (const auto held : {LandscapeRight, Portrait, FaceUp}) {
        Orientation::ReportDevice(held);
        Step();
        EXPECT_EQ(Orientation::OfScreen(), LandscapeRight);
    }
}

} // namespace
} // namespace orvane::test
