/*
 * Checks the stores for draw offers and for the player's side of them: prices, means of payment,
 * results, sale terms and ranking. Both stores are static, so a value set by one call is what
 * later questions are answered from. Several tests therefore begin by asking while nothing has
 * been set, and those checks must stay ahead of the setters.
 */
#include "game/data/gacha/MasterGachaContainer.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/server/AppTime.h"
#include "game/server/CommonConstant.h"
#include "tests/support/Records.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using enum CommonConstant::GACHA_PAYMENT_TYPE;
using testing::ElementsAre;
using Offers = MasterGachaContainer;
using Player = UserGachaContainer;

api::MasterPaymentGacha Costs(int paymentType, int price) {
    // The sale price of 1 differs from the regular prices that the tests expect, so reading the
    // wrong field would show up.
    return {.payment_type = paymentType, .price = price, .sale_price = 1};
}
api::UserGoods Holds(int tickets, int number) {
    return {.goods_id = tickets, .number = number};
}

TEST(GachaStores, AStepUpOfferCostsThePriceOfThePlayersStep) {
    const api::MasterGacha offer{.gacha_id = 8,
                                 .gacha_type = CommonConstant::GACHA_TYPE::STEP,
                                 .payment_list = {Costs(PAY, 999), Costs(FREE, 150)},
                                 .step_list = {{1, 100}, {2, 200}}};
    // Until the player's step is known the paid price is 0; the 999 in the payment list is not
    // used for a step-up offer.
    EXPECT_EQ(Offers::Price(offer, PAY), 0);
    EXPECT_EQ(Offers::QuartzPrice(offer), 150);
    // Steps count from zero, so step 0 costs the 100 of the first row and step 1 the 200 of the
    // second. Outside the list, at -1 or 2, the price is 0.
    for (const auto [step, price] : {std::pair{-1, 0}, {0, 100}, {1, 200}, {2, 0}}) {
        Player::SetGacha({.gacha_id = 8, .step_number = step});
        EXPECT_EQ(Offers::Price(offer, PAY), price) << step;
    }
}

TEST(GachaStores, PaymentTests) {
    const struct {
        const char* name;
        std::vector<api::MasterPaymentGacha> prices;
        api::UserGachaGoods goods; // Paid Quartz, free Quartz, tickets.
        bool byQuartz;
        bool byTicket;
    } cases[] = {
        {"a paid price ignores free Quartz", {Costs(PAY, 300)}, {299, 1000}, false, false},
        {"a paid price met exactly", {Costs(PAY, 300)}, {300, 0}, true, false},
        {"a free price takes both", {Costs(PAY, 300), Costs(FREE, 300)}, {100, 200}, true, false},
        {"a free price missed", {Costs(FREE, 300)}, {100, 199}, false, false},
        {"price 0 is no way to pay", {Costs(FREE, 0), Costs(TICKET_SINGLE, 0)}, {9, 9, {Holds(1, 9)}}, false, false},
        {"exactly enough tickets", {Costs(TICKET_SINGLE, 2)}, {0, 0, {Holds(2, 0), Holds(1, 2)}}, false, true},
        {"only the first stack counts", {Costs(TICKET_SINGLE, 2)}, {0, 0, {Holds(1, 1), Holds(1, 5)}}, false, false},
        {"eleven-draw tickets never pay", {Costs(TICKET_MULTI_11, 1)}, {0, 0, {Holds(1, 11)}}, false, false},
    };
    // Asked before any goods are set, when even a price of 1 is too much.
    EXPECT_FALSE(Player::CanPayFromQuartz(Player::GetGachaGoods(), {.payment_list = {Costs(FREE, 1)}}));
    for (const auto& c : cases) {
        Player::SetGachaGoods(c.goods);
        EXPECT_EQ(Player::CanPayFromQuartz(Player::GetGachaGoods(), {.payment_list = c.prices}), c.byQuartz) << c.name;
        EXPECT_EQ(Player::CanPayFromTicket(Player::GetGachaGoods(), {.payment_list = c.prices}), c.byTicket) << c.name;
    }
}

TEST(GachaStores, ADrawReplacesTheResultsButOnlyTheRewardsOfTheSameType) {
    Player::SetGachaResult({.character_id = 1});
    Player::SetGachaResult({.character_id = 2});
    Player::SetRewardArray({.type = 4, .id = 10});
    Player::SetRewardArray({.type = 1, .id = 11});
    const auto earlier = Player::GetGachaResultList();

    // Clears the results but not the rewards, and the list fetched earlier keeps its 1 and 2.
    Player::ResetGachaResult();
    Player::SetGachaResult({.character_id = 3});
    Player::SetRewardArray({.type = 4, .id = 12});
    EXPECT_THAT(Ids(earlier, &api::GachaResult::character_id), ElementsAre(1, 2));
    EXPECT_THAT(Ids(Player::GetGachaResultList(), &api::GachaResult::character_id), ElementsAre(3));
    // The new reward of type 4 takes the place of id 10, at the front, while the one of type 1
    // stays.
    EXPECT_THAT(Ids(Player::GetRewardArrayList(), &api::RewardArray::id), ElementsAre(12, 11));
}

TEST(GachaStores, ATermRunsOnTheServersClockInTheGamesZone) {
    // The term is given as wall clock time in the game's zone, nine hours ahead of the server's
    // clock: 12:00 here is 03:00 there, and 9:05 is 0:05.
    const api::MasterGacha offer{.sale_limited_flag = 1,
                                 .start_time = DateTime(2020, 5, 3, 12).UnixSeconds(),
                                 .end_time = DateTime(2020, 6, 1, 9, 5).UnixSeconds()};
    const std::int64_t opens = DateTime(2020, 5, 3, 3).UnixSeconds();
    const std::int64_t closes = DateTime(2020, 6, 1, 0, 5).UnixSeconds();
    // Both ends are excluded: the offer is closed at the very second it opens and again at the
    // second it closes.
    for (const auto [now, isOpen] : {std::pair{opens, false}, {opens + 1, true}, {closes - 1, true}, {closes, false}}) {
        AppTime::SetServerTime(now);
        EXPECT_EQ(Offers::InTerm(offer), isOpen) << now;
    }
    EXPECT_EQ(Offers::TermToString(offer), "開催期間 :2020年 5月3日 ～ 6月1日 9:05まで");
    // Without the limited flag an offer is in term and has no text for it.
    EXPECT_TRUE(Offers::InTerm({}));
    EXPECT_EQ(Offers::TermToString({}), "");
}

TEST(GachaStores, OffersAreFoundByTypeAndRankedByPriority) {
    // With no offers stored, the normal type is the answer.
    EXPECT_EQ(Offers::PriorityType(), CommonConstant::GACHA_TYPE::NORMAL);
    Offers::SetGacha({.gacha_id = 1, .gacha_type = 2, .sort_order = 0, .number = 1});
    Offers::SetGacha(
        {.gacha_id = 2, .resource_path = "b", .gacha_type = 2, .sort_order = 9, .priority_flag = 1, .number = 11});
    Offers::SetGacha({.gacha_id = 3, .gacha_type = 5, .sort_order = 4, .priority_flag = 1});
    Offers::SetGacha({.gacha_id = 4, .gacha_type = 6, .sort_order = 4, .priority_flag = 1});

    // Offer 1 has the lowest sort order but no priority flag, so it is passed over. Among the
    // flagged ones 4 beats 9, and the tie between types 5 and 6 goes to 5.
    EXPECT_EQ(Offers::PriorityType(), 5);
    EXPECT_EQ(Offers::GetGachaGachaTypeAndNumber(2, 11)->gacha_id, 2);
    EXPECT_EQ(Offers::GetResourcePath(2), "b");
    Offers::ClearGachaContainer();
    EXPECT_FALSE(Offers::ExistsGachaType(2));
}

} // namespace
} // namespace orvane::test
