#include "engine/base/Clock.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/user/PlayerInfo.h"
#include "game/server/requests/PlayerRequests.h"
#include "tests/support/Call.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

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
    const double passed = Clock::RealTime();

    journey.Use("phone");
    EXPECT_NEAR(Clock::RealTime() - before, passed, 0.05);
    EXPECT_NEAR(journey.Server().Time() - serverBefore, passed, 1);
}

} // namespace
} // namespace orvane::test
