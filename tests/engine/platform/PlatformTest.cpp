/*
 * Checks which addresses OpenUrl passes on, through its result and the record in
 * Platform::Asked(), and that DeviceId depends on where Folders keeps its files rather than on the
 * running world.
 */
#include "engine/platform/Platform.h"

#include "engine/data/Folders.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

TEST(Platform, OnlyWebAddressesReachTheBrowser) {
    // The last case differs from an accepted address by the space and what follows it, so a check
    // of the scheme alone would not do.
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "--help", "", "https://a.example/ --flag"})
        EXPECT_FALSE(Platform::OpenUrl(url)) << url;
    EXPECT_TRUE(Platform::OpenUrl("https://a.example/news?id=1"));
    EXPECT_THAT(Platform::Asked().openedUrls, testing::ElementsAre("https://a.example/news?id=1"));
}

TEST(Platform, TheDeviceIdLastsOverARestartAndDiffersBetweenDevices) {
    Platform::UseDesktop();
    const std::string id = Platform::DeviceId();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{32}"));
    RestartWorld();
    EXPECT_EQ(Platform::DeviceId(), id);
    RestartWorld();
    Service<Folders>().KeepIn(TestFolder() / "another"); // As another user's on this machine.
    EXPECT_NE(Platform::DeviceId(), id);
}

} // namespace
} // namespace orvane::test
