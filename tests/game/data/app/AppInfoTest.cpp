/*
 * Checks how version strings become comparable numbers, when the app asks for an update, and which
 * addresses it hands out. The answers come from static state that the title data and the setters
 * fill, so the order of the calls within a test matters.
 */
#include "game/data/app/AppInfo.h"

#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/OperatorSettings.h"

#include <gtest/gtest.h>

namespace orvane {
namespace {

using enum AppInfo::VersionCheckState;

TEST(VersionString, PacksUpToThreeParts) {
    // Three parts are packed with 12 bits for each of the lower two: 1.2.3 is 16777216 + 2 * 4096
    // + 3 = 16785411. Two parts use 16 bits, so 1.2 is 65536 + 2. Letters after the digits of the
    // last part are dropped, but a part without digits gives -1.
    const std::pair<const char*, int> cases[] = {
        {"2", 2},
        {"1.2", 65'538},
        {"1.2.3", 16'785'411},
        {"1.0.3b", 16'777'219},
        {"1.0.4095", 16'781'311},
        {"1.2.3.4", -1},
        {"1.x.3", -1},
        {"1.2.b", -1},
        {"", -1},
    };
    for (const auto& [text, number] : cases) EXPECT_EQ(VersionString::ConvertToInt(text), number) << text;
}

TEST(AppInfo, AsksForAnUpdateWhenTheServerKnowsANewerVersionOrAnnouncesOne) {
    EXPECT_EQ(AppInfo::CheckForUpdates(), None);
    GlobalMemoryData::SetLatestVersionApp("99.0.0");
    EXPECT_EQ(AppInfo::CheckForUpdates(), NewVersionAppReleased);
    GlobalMemoryData::SetLatestVersionApp("unreadable");
    EXPECT_EQ(AppInfo::CheckForUpdates(), None);
    // An announced version is enough by itself, even one as low as 0.0.1.
    AppInfo::SetFromTitle({.app_update = {.version = "0.0.1"}});
    EXPECT_EQ(AppInfo::CheckForUpdates(), NewVersionAppReleased);
}

TEST(AppInfo, AnEmptyAddressKeepsTheEarlierOneButNewsFallBack) {
    OperatorSettings::Get().newsUrl = "http://operator";
    EXPECT_EQ(AppInfo::InformationUrl(), "http://operator");

    AppInfo::SetFromTitle({.terms_version = 2, .terms_url = "http://terms", .information_url = "http://news"});
    EXPECT_EQ(AppInfo::InformationUrl(), "http://news");
    GlobalMemoryData::SetAccessToken("abc");
    AppInfo::SetFromTitle({.terms_version = 2, .information_url = "http://news?of={reader}&page=1"});
    // The placeholder is filled with 64 hex digits, not with the token itself, and the rest of the
    // query stays.
    EXPECT_EQ(AppInfo::InformationUrl(),
              "http://news?of=ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad&page=1");
    AppInfo::SetFromTitle({});
    EXPECT_EQ(AppInfo::TermsVersion(), 0);
    EXPECT_EQ(AppInfo::TermsUrl(), "http://terms");
    EXPECT_EQ(AppInfo::InformationUrl(), "http://operator");
}

} // namespace
} // namespace orvane
