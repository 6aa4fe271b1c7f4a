/*
 * Plays a new player's first visit from the launch to home, with a picture at each stop, then
 * starts the client twice more on the same journey: at once, and a day later. Both later starts
 * are measured against what the first has left behind, so the steps depend on their order.
 */
#include "game/media/sound/AppSound.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Once the screen has settled.
void LookAt(std::string_view picture) {
    StepSeconds(1.5);
    Picture(picture);
}

TEST(NewcomerJourney, ReachesHomeAndFindsEverythingAgain) {
    Journey journey;
    LookAt("newcomer_1_logo");

    RunUntil(Reads("規約を確認"));
    LookAt("newcomer_2_terms");
    PlayToTitle();
    LookAt("newcomer_3_title");

    StartFromTitle();
    ArriveAt("LoginBonusScene");
    LookAt("newcomer_4_login_bonus");
    Tap("OkButton");

    ArriveAt("MyPageScene");
    LookAt("newcomer_5_home");

    Tap("NoticeButton");
    RunUntil(Shown("CommonDialogWebView"));
    LookAt("newcomer_6_news");
    Tap("CommonDialogWebView/CloseButton");

    Tap("MenuButton");
    LookAt("newcomer_7_menu");
    Tap("OptionSettingButton");
    // The tap sets the volume to about half, which the check after the restart looks for.
    Tap("Bgm/VolumnSlider");
    LookAt("newcomer_8_options");
    Tap("OkButton");
    RunUntil(Gone("CommonOptionDialog"));
    // The count runs on over restarts, so the next start must leave it unchanged.
    const int downloads = CountCalls(journey.Server(), ".ab");

    // The same morning: no terms, no download and no second bonus, and the music is still turned down.
    journey.Restart();
    RunUntil(TitleIsOpen());
    StartFromTitle();
    ArriveAt("MyPageScene");
    EXPECT_EQ(CountCalls(journey.Server(), ".ab"), downloads);
    EXPECT_NEAR(AppSound::GetVolume(AppSound::Sound::bgm), 0.5f, 0.011f);

    journey.Server().AdvanceTime(24 * 60 * 60);
    journey.Restart();
    PlayThroughFirstLoad();
    ArriveAt("LoginBonusScene");
    LookAt("newcomer_9_next_day");
}

} // namespace
} // namespace orvane::test
