#include "game/server/requests/ItemRequests.h"
#include "sample/server/Database.h"
#include "tests/sample/server/BareConnection.h"
#include "tests/sample/server/ServerClient.h"
#include "tests/support/TestWorld.h"

#include <httplib.h>

#include <thread>

namespace orvane::test {
namespace {

// A player with a hundred potions, on a server that can be restarted.
class SampleRetry : public testing::Test {
protected:
    SampleRetry() {
        client.Login();
        const api::UserItem potions = Potions();
        server->Give(client.userId, CommonConstant::RESOURCE_TYPE::ITEM, potions.item_id, 100 - potions.number);
        drink.param = {.user_item_id = potions.user_item_id, .number = 1};
    }

    api::UserItem Potions() { return client.Ask(api::ItemGetRequest{}).user_item.at(0); }
    // Gives the number that the answer says is left.
    int Drink() { return client.Ask(drink).user_item.number; }
    void DrinkAndLoseTheAnswer(Failure failure = Failure::ClosedConnection) {
        server->FailNext("item/use", failure);
        EXPECT_THROW(Drink(), std::runtime_error);
    }

    const TestServer::Options options{.database = TestFolder() / "players.db"};
    std::optional<TestServer> server{options};
    ServerClient client{server->Port()};
    api::ItemUseRequest drink;
};

TEST_F(SampleRetry, TheRetryGetsTheLostAnswerAndTheCallAfterItRunsAgain) {
    DrinkAndLoseTheAnswer(Failure::ClosedConnection);
    DrinkAndLoseTheAnswer(Failure::BrokenJson);
    EXPECT_EQ(Potions().number, 99);

    client.port = server.emplace(options).Port();
    server->SetTime(1'900'000'000);
    EXPECT_EQ(Drink(), 99);
    EXPECT_EQ(client.header.server_time, 1'900'000'000); // An old header would put the client's clock back.
    for (int left = 98; left >= 80; --left) ASSERT_EQ(Drink(), left);
}

TEST_F(SampleRetry, OtherContentOrANewLoginMeansThatTheCallWasGivenUp) {
    DrinkAndLoseTheAnswer();
    EXPECT_EQ(client.Ask(api::ItemUseRequest{{drink.param.user_item_id, 10}}).user_item.number, 89);
    EXPECT_EQ(Drink(), 88);

    DrinkAndLoseTheAnswer();
    client.Login();
    EXPECT_EQ(Drink(), 86);
}

TEST_F(SampleRetry, ACallThatArrivesAfterItsRetryDoesNotRun) {
    const auto drinkAs = [&](int requestId) {
        const httplib::Params form{{"access_token", client.token},
                                   {"request_id", std::to_string(requestId)},
                                   {"content", ToJson(drink.param)}};
        httplib::Client("127.0.0.1", client.port).Post("/api/item/use", form);
        return Potions().number;
    };
    EXPECT_EQ(drinkAs(8), 99); // The retry.
    EXPECT_EQ(drinkAs(7), 99);
    EXPECT_EQ(drinkAs(8), 99); // The network has doubled it.
    EXPECT_EQ(drinkAs(9), 98);
    client.Login(); // A client that starts anew counts anew.
    EXPECT_EQ(drinkAs(1), 97);
}

TEST_F(SampleRetry, NobodyElseGetsTheAnswer) {
    ServerClient other(server->Port(), "other");
    other.Login();
    DrinkAndLoseTheAnswer();
    EXPECT_GT(other.Refusal(drink), 0);
}

TEST_F(SampleRetry, ACallThatChangedNothingIsAnsweredAnew) {
    server->FailNext("item/get", Failure::ClosedConnection);
    EXPECT_THROW(Potions(), std::runtime_error);
    Drink();
    EXPECT_EQ(Potions().number, 99);
}

TEST_F(SampleRetry, TheServerNoticesThatTheClientHasStoppedWaiting) {
    {
        sample::Database file(options.database);
        const sample::Database::Transaction keepsTheServerWaiting(file);
        httplib::Client impatient("127.0.0.1", client.port);
        impatient.set_read_timeout(std::chrono::milliseconds(20));
        ASSERT_FALSE(impatient.Post("/api/item/use",
                                    httplib::Params{{"access_token", client.token}, {"content", ToJson(drink.param)}}));
    }
    while (server->Calls().back() != "item/use") std::this_thread::yield();

    EXPECT_EQ(Potions().number, 99);
    EXPECT_EQ(Drink(), 99);
}

TEST_F(SampleRetry, AnAnswerThatHasArrivedButWasNeverReadIsKept) {
    {
        const std::string form = fmt::format("access_token={}&content={}", client.token, ToJson(drink.param));
        const BareConnection lost(client.port);
        lost.Send(fmt::format("POST /api/item/use HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", form.size(), form));
        lost.AwaitAnswer();
    }
    EXPECT_EQ(Drink(), 99);
    EXPECT_EQ(Drink(), 98);
}

} // namespace
} // namespace orvane::test
