/*
 * Lets several clients play on one server within a test and checks that they see each other's
 * changes, share the passing of time and recover from a lost account. AddClient brings in a client
 * with its own player and makes it the current one; Use turns back to an earlier one by name.
 * GlobalMemoryData and the clock speak for the current client, so a test reads what it needs
 * before it turns to another.
 */
#include "engine/base/Clock.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/AppLocalSettings.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/requests/PlayerRequests.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/Call.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MapPlay.h"
#include "tests/support/Road.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// Asks the server instead of the client's own memory, so the answer shows what another client's
// Rename has left there.
std::string NameOf(std::int64_t userId) {
    api::PlayerGetRequest request;
    request.param.user_id = userId;
    return Call(request).player_information.user_name;
}

void Rename(std::string name) {
    api::PlayerChangeNameRequest request;
    request.param.user_name = std::move(name);
    Call(request);
}

TEST(SeveralClients, EachReadsTheOthersNewName) {
    Journey journey(Start{});
    const std::int64_t first = GlobalMemoryData::Player().userId;
    Rename("アオイ");

    journey.AddClient("tablet");
    const std::int64_t second = GlobalMemoryData::Player().userId;
    Rename("ミドリ");
    EXPECT_EQ(NameOf(first), "アオイ");

    journey.Use("phone");
    EXPECT_EQ(GlobalMemoryData::Player().userId, first);
    EXPECT_EQ(NameOf(second), "ミドリ");
}

TEST(SeveralClients, AllClocksMoveTogether) {
    Journey journey(Start{});
    const double before = Clock::RealTime();
    const std::int64_t serverBefore = journey.Server().Time();
    journey.AddClient("tablet"); // It steps four times as often under its cover.
    StepSeconds(5);
    // The tablet's clock began with the tablet, so its reading is itself the time that has passed
    // since it was added.
    const double passed = Clock::RealTime();

    journey.Use("phone");
    EXPECT_NEAR(Clock::RealTime() - before, passed, 0.05);
    EXPECT_NEAR(journey.Server().Time() - serverBefore, passed, 1);
}

TEST(SeveralClients, WhoeverLosesTheAccountToAnotherDeviceFindsTheTitleFromEverywhere) {
    // Where the player is, what shows that the place is ready, and the step that leads to the next
    // answer from the server.
    struct Place {
        Start start;
        const char* shows;
        std::function<void()> goOn;
    };
    // The sortie is turned down first, so here it is the retirement that meets the lost session.
    const auto retire = [] {
        TapLabel("やめる");
        RunUntil(MapIsAtRest());
        Tap("MenuBtn");
        Tap("RetireButton");
        TapLabel("リタイアする");
    };
    for (const auto& [start, shows, goOn] : {
             Place{{}, "PartyButton", [] { Tap("PartyButton"); }}, // The answer is awaited under the cover.
             Place{{.scene = "PvpScene"}, "GotoMatch", [] { Tap("GotoMatch"); }},
             Place{{.scene = "MultiTopScene"}, "RecruitmentButton", [] { Tap("RecruitmentButton"); }},
             Place{OnMap(101), "QuestMapSortieDialog", [] { TapLabel("出撃する"); }},
             Place{OnMap(101), "QuestMapSortieDialog", retire},
         }) {
        SCOPED_TRACE(shows);
        Journey journey(start);
        RunUntil(Shown(shows));
        const ExpectedError expected("Fatal code : 1000");
        // This login with the device's own identifier takes the account away. It must come after
        // the place is shown, as the client learns of it only from a later answer, which goOn
        // brings about.
        ServerClient(journey.Server().Port(), AppLocalSettings::UniqueIdentifier()).Login();
        goOn();
        TapLabel("タイトルへ");
        RunUntil(TitleIsOpen());
        StartFromTitle();
    }
}

} // namespace
} // namespace orvane::test
