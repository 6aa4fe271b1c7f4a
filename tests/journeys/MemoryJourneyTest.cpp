#include "tests/support/Road.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

namespace orvane::test {
namespace {

int TexturesOnTheDevice() {
    int count = 0;
    for (GLuint name = 1; name < 10'000; ++name) count += glIsTexture(name);
    return count;
}

void DrawHomeAndTitle(int trips) {
    while (trips-- > 0) {
        WalkHome();
        const Snapshot home;
        LeaveHomeForTitle();
        const Snapshot title;
    }
}

// Nothing sweeps assets away at a change of scene: they go when the last holder of their archive does.
TEST(MemoryJourney, GoingBackAndForthLeavesNoTexturesBehind) {
    const Journey journey;
    journey.WarmDevice();
    DrawHomeAndTitle(2);
    const int settled = TexturesOnTheDevice();
    ASSERT_GT(settled, 0);
    DrawHomeAndTitle(4);
    EXPECT_LE(TexturesOnTheDevice(), settled + 1) << "One more is an atlas page that was just begun.";
}

} // namespace
} // namespace orvane::test
