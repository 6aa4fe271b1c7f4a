#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/MapRequests.h"
#include "sample/server/Database.h"
#include "sample/server/Secrets.h"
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
    // The same player with that token, as the client was when it made a call.
    ServerClient With(std::string token) const {
        ServerClient former = client;
        former.token = std::move(token);
        return former;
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

TEST_F(SampleRetry, ACallThatArrivesAfterItsRetryAndAfterFurtherPurchasesDoesNotRun) {
    const std::string first = client.token;
    for (int left = 99; left >= 95; --left) ASSERT_EQ(Drink(), left);
    ServerClient late = With(first);
    EXPECT_EQ(late.Ask(drink).user_item.number, 99);
    EXPECT_EQ(Potions().number, 95);
    EXPECT_EQ(late.Ask(drink).user_item.number, 94) << "its answer brought no token of its own";

    // By and by the answer is forgotten, and then the token.
    while (Drink() > 80) {
    }
    EXPECT_EQ(With(first).Refusal(drink), CommonConstant::ERROR_CODE::FAILED);
    while (Drink() > 20) {
    }
    EXPECT_TRUE(With(first).IsLoggedOut());
    With(first).Post(drink.path, ToJson(drink.param));
    EXPECT_EQ(Potions().number, 20);
}

TEST_F(SampleRetry, CallsSideBySideAreAllServedAndTheirAnswersReadInAnyOrder) {
    const std::string common = client.token;
    std::vector<std::string> brought;
    for (int number = 1; number <= 4; ++number) {
        ServerClient call = With(common);
        call.Ask(api::ItemUseRequest{{drink.param.user_item_id, number}});
        brought.push_back(call.token);
    }
    EXPECT_EQ(Potions().number, 90);
    for (int left = 89; const std::string& token : brought) EXPECT_EQ(With(token).Ask(drink).user_item.number, left--);
}

// The client makes its call when the player acts, and sends it when the former ones are through.
TEST_F(SampleRetry, OfEditsThatWereMadeInARowTheLastHolds) {
    const std::string common = client.token;
    for (const char* name : {"ミナト", "ソラ", "ミナト"})
        With(common).Ask(api::PlayerChangeNameRequest{{.user_name = name}});
    EXPECT_EQ(client.HeaderBar().name, "ミナト");
}

TEST_F(SampleRetry, AnEditThatArrivesAfterItsRetryAndAfterAnotherUndoesNothing) {
    const auto edit = [&, common = client.token](const char* requestId, const char* name) {
        const std::string content = ToJson(api::PlayerChangeNameRequest::RequestParam{.user_name = name});
        httplib::Client("127.0.0.1", client.port)
            .Post("/api/player/change_name",
                  httplib::Params{{"access_token", common}, {"request_id", requestId}, {"content", content}});
    };
    edit("3", "ミナト"); // The retry of the first.
    edit("2", "ソラ");
    edit("1", "ミナト");
    EXPECT_EQ(client.HeaderBar().name, "ソラ");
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

TEST_F(SampleRetry, AClientThatHasStoppedWaitingPaysOnce) {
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

// Earlier builds gave a session one token, and kept what they had seen nobody read.
TEST_F(SampleRetry, APlayerOfAnEarlierBuildGoesOnWithTheCallUnderWay) {
    server.reset();
    {
        sample::Database file(options.database);
        file.Run("CREATE TABLE kept_answers (player INTEGER, path TEXT, question TEXT, answer TEXT,"
                 " PRIMARY KEY (player, path))");
        file.Run("CREATE TRIGGER forget_answers AFTER DELETE ON players BEGIN"
                 " DELETE FROM kept_answers WHERE player = OLD.id; END");
        for (const char* path : {"item/use", "player/change_name"})
            file.Run("INSERT INTO kept_answers VALUES (?, ?, ?, ?)",
                     {std::to_string(client.userId), path, sample::Digest(ToJson(drink.param)),
                      R"({"user_item":{"number":77}})"});
    }
    client.port = server.emplace(options).Port();
    EXPECT_EQ(Drink(), 77);
    EXPECT_EQ(Drink(), 99);
}

// A proxy as it may stand before the server: it reads the whole answer, also when its own client has gone.
class Proxy {
public:
    Proxy(int serverPort, bool endsWithResets) {
        front.Post("/api/.*", [=, this](const httplib::Request& request, httplib::Response& response) {
            const BareConnection back(serverPort);
            if (endsWithResets) back.EndWithAReset();
            back.Send(fmt::format("POST {} HTTP/1.1\r\nContent-Length: {}\r\n\r\n{}", request.path, request.body.size(),
                                  request.body));
            const std::string answer = back.ReadAll();
            if (!losesNext.exchange(false)) response.body = answer.substr(answer.find("\r\n\r\n") + 4);
        });
        port = front.bind_to_any_port("127.0.0.1");
        thread = std::jthread([this] { front.listen_after_bind(); });
        while (!front.is_running()) std::this_thread::yield();
    }
    ~Proxy() { front.stop(); }

    int port = 0;
    std::atomic<bool> losesNext = false;

private:
    httplib::Server front;
    std::jthread thread;
};

TEST_F(SampleRetry, EachCallRunsOnceWhateverStandsBeforeTheServer) {
    for (const bool endsWithResets : {false, true}) {
        SCOPED_TRACE(endsWithResets);
        Proxy proxy(server->Port(), endsWithResets);
        client.port = proxy.port;
        const int before = Potions().number;
        for (int drunk = 1; drunk <= 5; ++drunk) {
            proxy.losesNext = true;
            EXPECT_THROW(Drink(), std::runtime_error);
            EXPECT_EQ(Drink(), before - drunk);
        }

        constexpr int times = 50, price = 5, stamina = 1000;
        server->Change(client.userId, [](sample::Player& player, sample::Possessions) {
            player.freeQuartz = times * price;
            player.stamina = stamina;
        });
        const api::MapStartRequest setOut{
            {.map_id = 101, .user_quest_id = server->PlayerWith(client.userId).quests.at(0).user_quest_id}};
        client.Ask(setOut);
        const int cost = stamina - client.HeaderBar().stamina.stamina;
        EXPECT_GT(cost, 0);
        for (int time = 1; time < times; ++time) client.Ask(setOut);
        EXPECT_EQ(client.HeaderBar().stamina.stamina, stamina - times * cost);
        for (int time = 0; time < times; ++time)
            client.Ask(api::GachaPlayRequest{{101, CommonConstant::GACHA_PAYMENT_TYPE::FREE}});
        EXPECT_EQ(client.HeaderBar().quartz_free, 0);
    }
}

} // namespace
} // namespace orvane::test
