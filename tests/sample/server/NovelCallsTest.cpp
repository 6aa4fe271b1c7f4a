/*
 * Walks one player through buying and reading story passages, with the quartz balance as evidence.
 * The steps build on each other: 50 quartz less the price of 30 leaves 20, too little for the next
 * passage, and the reward for reading brings it to 30.
 */
#include "game/server/requests/NovelRequests.h"
#include "sample/server/Player.h"
#include "tests/sample/server/ServerClient.h"

namespace orvane::test {
namespace {

using namespace api;
using CommonConstant::ERROR_CODE;

class NovelCalls : public SampleServerTest {
protected:
    int Quartz() const { return server.PlayerWith(client.userId).freeQuartz; }
};

TEST_F(NovelCalls, OnlyAnOpenPassageIsReadAndEachIsPaidForAndRewardedOnce) {
    constexpr int open = 100, forSale = 101, nobodys = 9999;
    constexpr int senseless = ERROR_CODE::VALIDATION_REQUEST_NOT_DATA_MATCH;
    ASSERT_EQ(Quartz(), 50);
    for (const int passage : {forSale, nobodys})
        EXPECT_EQ(client.Refusal(NovelUpdateRequest{{passage}}), senseless) << passage;
    // An open passage has nothing to sell.
    EXPECT_EQ(client.Refusal(NovelBuyRequest{{open}}), senseless);

    EXPECT_EQ(client.Ask(NovelBuyRequest{{forSale}}).quartz.quartz_free, 20);
    EXPECT_EQ(client.Refusal(NovelBuyRequest{{forSale}}), senseless);
    EXPECT_EQ(client.Refusal(NovelBuyRequest{{forSale + 1}}), ERROR_CODE::SHORT_CURRENCY);
    // Read twice but rewarded once: 20 and 10 make 30, not 40.
    for (int reading = 0; reading < 2; ++reading) client.Ask(NovelUpdateRequest{{forSale}});
    EXPECT_EQ(Quartz(), 30);
}

} // namespace
} // namespace orvane::test
