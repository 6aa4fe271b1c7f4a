#include "sample/server/KeptAnswers.h"

#include "game/server/requests/GachaRequests.h"
#include "game/server/requests/ItemRequests.h"
#include "game/server/requests/MapRequests.h"
#include "game/server/requests/RewardRequests.h"
#include "sample/server/Call.h"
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
    int Drink(std::optional<std::string> name = {}) {
        client.name = std::move(name);
        return client.Ask(drink).user_item.number;
    }
    void DrinkAndLoseTheAnswer(std::string name, Failure failure = Failure::ClosedConnection) {
        server->FailNext("item/use", failure);
        EXPECT_THROW(Drink(std::move(name)), std::runtime_error);
    }
    void Rename(const char* name, const char* call) {
        client.name = call;
        client.Ask(api::PlayerChangeNameRequest{{.user_name = name}});
    }

    const TestServer::Options options{.database = TestFolder() / "players.db"};
    std::optional<TestServer> server{options};
    ServerClient client{server->Port()};
    api::ItemUseRequest drink;
};

TEST_F(SampleRetry, TheRetryGetsTheLostAnswerAndOtherCallsRun) {
    DrinkAndLoseTheAnswer("first", Failure::ClosedConnection);
    DrinkAndLoseTheAnswer("first", Failure::BrokenJson);
    EXPECT_EQ(Potions().number, 99);

    client.port = server.emplace(options).Port();
    server->SetTime(1'900'000'000);
    EXPECT_EQ(Drink("first"), 99);
    EXPECT_EQ(client.header.server_time, 1'900'000'000); // An old header would put the client's clock back.
    EXPECT_EQ(Drink("second"), 98);
    for (const int left : {97, 96}) EXPECT_EQ(Drink(""), left) << "the calls of an earlier build have no names";
}

TEST_F(SampleRetry, ACallThatArrivesAfterItsRetryAndAfterManyOthersDoesNotRun) {
    DrinkAndLoseTheAnswer("late");
    EXPECT_EQ(Drink("late"), 99);
    for (int left = 98; left >= 95; --left) ASSERT_EQ(Drink(), left);
    EXPECT_EQ(Drink("late"), 99);
    for (int left = 94; left >= 10; --left) ASSERT_EQ(Drink(), left);
    client.name = "late";
    EXPECT_EQ(client.Refusal(drink), CommonConstant::ERROR_CODE::FAILED) << "only its name is still known";
    EXPECT_EQ(Drink(), 9);
}

// All are made with one token. The second changes nothing, and would yet undo the third if it ran again.
TEST_F(SampleRetry, OfSavesInARowTheLastStandsWhateverComesAgain) {
    Rename("ミナト", "first");
    Rename("ミナト", "second");
    Rename("ソラ", "third");
    for (const char* late : {"second", "first"}) Rename("ミナト", late);
    EXPECT_EQ(client.HeaderBar().name, "ソラ");
    Rename("ミナト", "fourth");
    EXPECT_EQ(client.HeaderBar().name, "ミナト");
}

TEST_F(SampleRetry, ALoginThatComesAgainOpensItsSessionAndEndsNoOther) {
    server->AdvanceTime(24 * 60 * 60);
    server->FailNext("account/login", Failure::ClosedConnection);
    const ServerClient before = client;
    client.name = "login";
    EXPECT_THROW(client.Login(), std::runtime_error);
    client.name = "login";
    client.Login();
    EXPECT_TRUE(client.Ask(api::BonusGetLeaveRequest{}).is_bonus);
    EXPECT_TRUE(ServerClient(before).IsLoggedOut());

    client.Login();
    ServerClient late = before;
    late.name = "login";
    late.Login();
    EXPECT_FALSE(client.IsLoggedOut());
}

TEST_F(SampleRetry, TheHandOverCodeThatThePlayerWroteDownCounts) {
    const api::AccountMigrationIssueRequest issue{{.migration_pass = "abcd1234"}};
    server->FailNext("account/migration/issue", Failure::ClosedConnection);
    client.name = "issue";
    EXPECT_THROW(client.Ask(issue), std::runtime_error);
    client.name = "issue";
    const std::string code = client.Ask(issue).migration_code;
    client.name = "issue";
    EXPECT_EQ(client.Ask(issue).migration_code, code);

    ServerClient other(server->Port(), "tablet");
    const api::AccountMigrationEnforceRequest takeOver{{.platform_type = 2,
                                                        .platform_user_id = other.device,
                                                        .migration_code = code,
                                                        .migration_pass = issue.param.migration_pass}};
    ServerClient late = other;
    for (ServerClient* copy : {&other, &late}) {
        copy->name = "take over";
        EXPECT_EQ(copy->Ask(takeOver).account.user_id, client.userId);
        if (copy == &other) other.Login();
    }
    EXPECT_FALSE(other.IsLoggedOut()) << "by the copy that came late";
    EXPECT_NE(other.Ask(issue).migration_code, code);
}

TEST_F(SampleRetry, NobodyElseGetsTheAnswerNorDoesAnOutdatedToken) {
    ServerClient other(server->Port(), "other");
    other.Login();
    DrinkAndLoseTheAnswer("first");
    other.name = "first";
    EXPECT_GT(other.Refusal(drink), 0);

    ServerClient outdated = client;
    client.Login();
    outdated.name = "first";
    outdated.Post(drink.path, ToJson(drink.param));
    EXPECT_EQ(outdated.header.error.code, CommonConstant::ERROR_CODE::NOT_FOUND_USER);
}

TEST(SampleAnswers, LeaveLittleOnceTheyAreForgotten) {
    sample::Database database{{}};
    database.Run("CREATE TABLE players (id INTEGER)");
    sample::KeptAnswers answers(database);
    constexpr int calls = 1000;
    for (int call = 0; call < calls; ++call) answers.Keep(std::to_string(call), 1, std::string(5000, '.'), testDate);
    const int pages = std::stoi(database.Run("PRAGMA page_count")->front());
    EXPECT_LT(pages * 4096 / calls, 500) << "bytes for each";
}

TEST_F(SampleRetry, ACallThatOnlyReadsIsAnsweredAnew) {
    client.name = "look";
    EXPECT_EQ(Potions().number, 100);
    Drink();
    client.name = "look";
    EXPECT_EQ(Potions().number, 99);
}

struct MistakenRequest {
    static constexpr std::string_view path = "test/mistaken";
    using RequestParam = api::NoMembers;
    using ResponseParam = api::UpdateUserOnly;
    RequestParam param;
};

api::UpdateUserOnly TakeACoin(sample::Call& call, const MistakenRequest&) {
    --call.player.coin;
    return {};
}

const sample::Routes mistakenRoutes{sample::Reads(TakeACoin)};

TEST_F(SampleRetry, ACallThatIsMarkedAsReadingByMistakeRunsOnceToo) {
    const int before = server->PlayerWith(client.userId).coin;
    for (const char* name : {"first", "first", "second"}) {
        client.name = name;
        client.Ask(MistakenRequest{});
    }
    EXPECT_EQ(server->PlayerWith(client.userId).coin, before - 2);
}

TEST_F(SampleRetry, AClientThatHasStoppedWaitingPaysOnce) {
    {
        sample::Database file(options.database);
        const sample::Database::Transaction keepsTheServerWaiting(file);
        httplib::Client impatient("127.0.0.1", client.port);
        impatient.set_read_timeout(std::chrono::milliseconds(20));
        for (int copy = 0; copy < 3; ++copy)
            ASSERT_FALSE(
                impatient.Post("/api/item/use", httplib::Headers{{"Idempotency-Key", "first"}},
                               httplib::Params{{"access_token", client.token}, {"content", ToJson(drink.param)}}));
    }
    EXPECT_EQ(Drink("first"), 99);
    while (std::ranges::count(server->Calls(), "item/use") < 4) std::this_thread::yield();
    EXPECT_EQ(Potions().number, 99);
}

// What the builds of some days of December 2026 left, each with the token that its player had.
struct EarlierBuild {
    const char* day;
    std::vector<const char*> tables;
    const char* endOfToken = "";
};

constexpr const char* handOverTime = "ALTER TABLE players ADD COLUMN code_time INTEGER";
constexpr const char* handOverFailures = "ALTER TABLE players ADD COLUMN code_failures INTEGER NOT NULL DEFAULT 0";
constexpr const char* documents = "CREATE TABLE documents (key TEXT PRIMARY KEY, text TEXT)";
constexpr const char* traits = "CREATE TABLE traits (name TEXT, value INTEGER, player INTEGER,"
                               " PRIMARY KEY (name, value, player)) WITHOUT ROWID";
constexpr const char* traitsByPlayer = "CREATE INDEX traits_by_player ON traits (player, name, value)";
constexpr const char* unread = "CREATE TABLE kept_answers (player INTEGER, path TEXT, question TEXT, answer TEXT,"
                               " PRIMARY KEY (player, path))";
constexpr const char* anUnread = "INSERT INTO kept_answers VALUES (13, 'item/use', 'digest', '{}')";
constexpr const char* answersByToken = "CREATE INDEX answers_by_token ON answers (token)";
constexpr const char* endSession = "CREATE TRIGGER end_session AFTER UPDATE OF token ON players BEGIN"
                                   " DELETE FROM answers WHERE player = OLD.id; END";
constexpr const char* removeSession = "CREATE TRIGGER remove_session AFTER DELETE ON players BEGIN"
                                      " DELETE FROM answers WHERE player = OLD.id; END";

const std::vector<EarlierBuild> earlierBuilds{
    {"the 26th", {unread, anUnread}},
    {"the 27th", {handOverTime, handOverFailures, documents, unread, anUnread}},
    {"the 28th, in the morning",
     {handOverTime, handOverFailures, documents, traits, traitsByPlayer, unread, anUnread,
      "CREATE TRIGGER forget_answers AFTER DELETE ON players BEGIN"
      " DELETE FROM kept_answers WHERE player = OLD.id; END"}},
    {"the 28th, in the afternoon",
     {handOverTime, handOverFailures, documents, traits, traitsByPlayer,
      "CREATE TABLE answers (player INTEGER, number INTEGER, token TEXT, call TEXT, content TEXT, answer TEXT,"
      " PRIMARY KEY (player, number))",
      answersByToken, endSession, removeSession, "INSERT INTO answers VALUES (13, 1, 'a', 'item/use 0', 'b', '{}')"},
     ".1"},
    {"the 28th, in the evening",
     {handOverTime, handOverFailures, documents, traits, traitsByPlayer,
      "CREATE TABLE answers (player INTEGER, number INTEGER, token TEXT, call TEXT, content TEXT, answer TEXT,"
      " request INTEGER, PRIMARY KEY (player, number))",
      answersByToken, endSession, removeSession, "INSERT INTO answers VALUES (13, 1, 'a', 'item/use 0', 'b', '{}', 7)"},
     ".1"},
};

TEST_F(SampleRetry, ThePlayersOfEveryEarlierBuildPlayOn) {
    server.reset();
    const auto players = sample::Database(options.database).RunAll("SELECT id, key, state, device, token FROM players");
    const std::string token = client.token;
    for (const EarlierBuild& build : earlierBuilds) {
        SCOPED_TRACE(build.day);
        const TestServer::Options old{.database = TestFolder() / build.day / "players.db"};
        {
            sample::Database file(old.database);
            file.Run(
                "CREATE TABLE players (id INTEGER PRIMARY KEY, key TEXT UNIQUE, state TEXT, device TEXT UNIQUE,"
                " token TEXT UNIQUE, code TEXT UNIQUE, password_salt TEXT, password_hash TEXT, code_used_by TEXT)");
            for (const char* statement : build.tables) file.Run(statement);
            for (const auto& row : players)
                file.Run("INSERT INTO players (id, key, state, device, token)"
                         " VALUES (?, ?, ?, NULLIF(?, ''), NULLIF(?, ''))",
                         {row[0], row[1], row[2], row[3], row[4]});
        }
        client.port = server.emplace(old).Port();
        client.token = token + build.endOfToken;
        EXPECT_EQ(Drink("first"), 99);
        EXPECT_EQ(Drink("first"), 99);
        client.Login();
        EXPECT_EQ(Drink(), 98);
        server.reset();
        EXPECT_NO_THROW(sample::Database(old.database).Run("DELETE FROM players"));
        EXPECT_FALSE(sample::Database(old.database).Run("SELECT name FROM sqlite_master WHERE name LIKE '%answers%'"));
    }
}

// A proxy as it may stand before the server: it reads the whole answer, also when its own client has gone.
class Proxy {
public:
    Proxy(int serverPort, bool endsWithResets) {
        front.Post("/api/.*", [=, this](const httplib::Request& request, httplib::Response& response) {
            const BareConnection back(serverPort);
            if (endsWithResets) back.EndWithAReset();
            back.Send(fmt::format("POST {} HTTP/1.1\r\nIdempotency-Key: {}\r\nContent-Length: {}\r\n\r\n{}",
                                  request.path, request.get_header_value("Idempotency-Key"), request.body.size(),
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
            const std::string name = fmt::format("{} {}", drunk, endsWithResets);
            EXPECT_THROW(Drink(name), std::runtime_error);
            EXPECT_EQ(Drink(name), before - drunk);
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
