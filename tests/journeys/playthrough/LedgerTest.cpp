/*
 * Checks what the ledger reports in one journey: a payment after its own touch is no fault, a
 * second payment for the same touch is one, and so are coins that change without a request.
 */
#include "tests/journeys/playthrough/Ledger.h"

#include "game/server/CommonConstant.h"
#include "game/server/Send.h"
#include "game/server/requests/ItemRequests.h"
#include "tests/support/Journey.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

Task<> DrinkAPotion(std::int64_t userItemId) {
    co_await Send(api::ItemUseRequest{{.user_item_id = userItemId, .number = 1}});
}

TEST(Ledger, FindsASecondPaymentForOneTouchAndWhatMovesByItself) {
    Journey journey(Start{.prepare = [](auto&, sample::Possessions owned) {
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::ITEM, .id = 1, .number = 3});
    }});
    Ledger ledger;
    // Reads the id of the first item row once, when the lambda is made. Each call starts one
    // request and takes three steps for it.
    const auto drink = [potion = journey.OnServer().items.at(0).user_item_id] {
        World::Current().Overlays().Start(DrinkAPotion(potion));
        Step(3);
    };

    drink();
    Tap(Vec2{});
    drink();
    EXPECT_THAT(ledger.TakeFaults(), ElementsAre());

    drink();
    EXPECT_THAT(ledger.TakeFaults(), ElementsAre(HasSubstr("Twice for the touch 1")));

    // The tap before the potion gives that payment a touch of its own, so the five coins are the
    // single fault expected.
    journey.ChangeOnServer([](sample::Player& player, auto) { player.coin += 5; });
    Tap(Vec2{});
    drink();
    EXPECT_THAT(ledger.TakeFaults(), ElementsAre(HasSubstr("coins +5")));
}

} // namespace
} // namespace orvane::test
