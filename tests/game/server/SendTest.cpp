/*
 * Runs Send against a scripted server and checks, as an ordered list of events, what the caller,
 * the session and the refusal dialog get to see. The fixture boots the game, connects the session
 * to the server and puts a coroutine in the dialog's place. Session callback, store function,
 * dialog and asking routine write into one shared list, so one comparison covers content and
 * order. After steps the world and empties that list, hence an expectation covers what happened
 * since the one before. Failures take another path: they halt the HttpDaemon, and the tests go on
 * from there by retrying, clearing or refusing.
 */
#include "game/server/Send.h"

#include "engine/base/Log.h"
#include "game/framework/Boot.h"
#include "game/framework/http/HttpDaemon.h"
#include "game/framework/http/WebApiRequest.h"
#include "game/server/ApiSession.h"
#include "game/server/records/Envelope.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/MapRequests.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

#include <set>

namespace orvane::test {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

constexpr char path[] = "map/start";
constexpr char good[] = R"({"header":{"status":"ok","server_time":77},"content":{"stamina":{"stamina":12}}})";
constexpr char refused[] = R"({"header":{"status":"ng","server_time":77,"error":{"code":402,"message":"tired"}}})";

// What the test sees, and the player's part in the refusal dialog.
struct Watched {
    std::vector<std::string> events;
    Pending<AfterRefusal> choice;
};

void Note(std::string event) {
    Service<Watched>().events.push_back(std::move(event));
}

// Notes the message and then stays suspended until the test resolves the choice, so a test can
// look at the state while the dialog is open.
Task<AfterRefusal> ShowRefusal(Refusal refusal) {
    Note("dialog " + refusal.message);
    co_return co_await Service<Watched>().choice;
}

// An owner apart from the fixture, so that a test can destroy it while its call is under way.
class Asker : public Owner {
public:
    // Notes the store and the result separately, which makes their order visible. A refusal
    // without a code is written as -99.
    Routine Ask(SendOptions options = {}) {
        // It captures nothing of the Asker and writes to the shared list, so its note does not
        // depend on the Asker being alive.
        const auto store = [](const auto& content) { Note(fmt::format("stored {}", content.stamina.stamina)); };
        const auto answer = co_await Send(api::MapStartRequest{{.map_id = 3}}, store, options);
        if (answer)
            Note(fmt::format("got {}", answer->stamina.stamina));
        else
            Note(fmt::format("refused {} {}", answer.error().code.value_or(-99), answer.error().message));
    }
};

class SendTest : public testing::Test, public Owner {
protected:
    SendTest() {
        Boot::KickStart();
        session.apiConnection = kernel::Http::Connect(server.Address());
        session.clientVersion = "1.2.3";
        session.language = "ja-JP";
        session.accessToken = "first token";
        session.tutorialIds = [] { return std::vector{4, 1}; };
        session.showRefusal = ShowRefusal;
        session.UpdateServerTimeCallback.Connect(
            this, [](const api::CommonResponse& header) { Note(fmt::format("time {}", header.server_time)); });
        // The standing answer. AnswerOnce puts a single reply before it, so a retry meets this one
        // again.
        server.Answer(path, {good});
    }

    // The handle is kept because a routine that is dropped notes nothing; IsRunning then tells
    // that it has ended.
    void Ask(SendOptions options = {}) { asking = asker->Start(asker->Ask(options)); }
    static std::vector<std::string> After(int steps) {
        Step(steps);
        return std::exchange(Service<Watched>().events, {});
    }

    ScriptedServer server;
    ApiSession& session = Service<ApiSession>();
    std::unique_ptr<Asker> asker = std::make_unique<Asker>();
    RunningRoutine asking;
};

TEST_F(SendTest, TheFormHasFiveFieldsAndTheAnswerIsStoredBeforeTheRoutineGoesOn) {
    Ask();
    EXPECT_THAT(After(1), ElementsAre("time 77", "stored 12", "got 12"));
    // The first id of the session is 0. The content begins with the ids from the session's
    // tutorialIds function, and fields the request left unset travel with their defaults.
    const std::map<std::string, std::string> expected{
        {"client_version", "1.2.3"},
        {"language", "ja-JP"},
        {"access_token", "first token"},
        {"request_id", "0"},
        {"content",
         R"({"tutorial_ids":[4,1],"map_id":3,"helper_character_id":0,"user_quest_id":0,"pvp_matching_key":""})"}};
    EXPECT_EQ(server.TakeCalls().at(0).fields, expected);
}

TEST_F(SendTest, TheStoresAreUpdatedAlsoWhenTheScreenIsGone) {
    Ask();
    // This ends the routine, so "got 12" is missing below, while header and content are still
    // dealt with.
    asker.reset();
    EXPECT_THAT(After(1), ElementsAre("time 77", "stored 12"));
}

TEST_F(SendTest, EachHeaderUpdatesTheSessionAndItsTokenStaysOutOfTheLog) {
    const LogSink sink([](LogLevel, std::string_view line) { EXPECT_FALSE(line.contains("secret")) << line; });
    // Neither status nor content is given, so the stamina reported below is the default 0.
    server.AnswerOnce(path, {R"({"header":{"access_token":"secret","version_app":"2.0.0","version_res":9,
        "maintenance":{"type":2,"start_time":10,"end_time":20,"message":"soon"}}})"});
    Ask();
    EXPECT_THAT(After(1), testing::Contains("got 0")); // Without a status it went through.
    EXPECT_EQ(session.latestVersionApp, "2.0.0");
    EXPECT_EQ(session.latestVersionRes, 9);
    EXPECT_TRUE(session.isMaintenance);

    // This one gets the standing answer, whose header has neither token nor maintenance: the token
    // is kept, the flag falls, and the end time 20 stays readable beside an empty message.
    Ask();
    Step();
    EXPECT_EQ(session.accessToken, "secret");
    EXPECT_FALSE(session.isMaintenance);
    EXPECT_EQ(session.maintenanceData->end_time, 20);
    EXPECT_EQ(session.maintenanceData->message, "");
}

TEST_F(SendTest, TheTitlesCallCarriesNoTokenAndKeepsNone) {
    const std::string title(api::TitleGetRequest::path);
    server.Answer(title, {R"({"header":{"access_token":"another"}})"});
    // Nobody awaits the result; the step sends the call all the same.
    Send(api::TitleGetRequest{});
    Step();
    // at() would throw if the field were missing, so it has to be there and be empty.
    EXPECT_EQ(server.TakeCalls().at(0).fields.at("access_token"), "");
    EXPECT_EQ(session.accessToken, "first token");
}

TEST_F(SendTest, ARefusalIsShownFirstAndThenReportedRetriedOrAbandoned) {
    // What follows the choice: Report hands the refusal to the routine, Retry sends the call again
    // and meets the standing answer, Abandon ends the routine without a note.
    const std::pair<AfterRefusal, std::vector<std::string>> cases[] = {
        {AfterRefusal::Report, {"refused 402 tired"}},
        {AfterRefusal::Retry, {"time 77", "stored 12", "got 12"}},
        {AfterRefusal::Abandon, {}},
    };
    for (const auto& [choice, then] : cases) {
        // The choice resolved in the round before must not answer this dialog.
        Service<Watched>().choice = {};
        server.AnswerOnce(path, {refused});
        // The refusal has code 402, so a screen that handles 400 still gets the dialog.
        Ask({.handledCodes = {400}});
        EXPECT_THAT(After(5), ElementsAre("time 77", "dialog tired"));
        Service<Watched>().choice.Resolve(choice);
        EXPECT_EQ(After(100), then);
        EXPECT_FALSE(asking.IsRunning());
    }
}

TEST_F(SendTest, AScreenThatHandlesARefusalGetsItWithoutADialog) {
    server.Answer(path, {refused});
    // Either the flag takes refusals in general or the list names the code; 402 is second in the
    // list.
    for (const SendOptions& options : {SendOptions{.handlesRefusals = true}, {.handledCodes = {400, 402}}}) {
        Ask(options);
        EXPECT_THAT(After(1), ElementsAre("time 77", "refused 402 tired"));
    }
}

TEST_F(SendTest, EveryFailureHaltsTheDaemonAndItsRetryGoesOnUnderTheSameNameWithANewRequestId) {
    // Failures of the transport show code 0, an unreadable or headerless body shows -1, and a
    // fatal status brings the server's own code, here 200.
    const struct {
        std::optional<ScriptedServer::Reply> reply; // A time-out without one.
        std::string logged;
        int code;
        std::string message;
    } cases[] = {
        {std::nullopt, "onHttpComplete : Timeout", 0, ""},
        {{{.status = 404}}, "onHttpComplete : NotFound", 0, "Not Found"},
        {{{.body = good, .breaksOff = true}}, "onHttpComplete : Invalid", 0, ""},
        {{{R"({"header":{"access_token":"half)"}}, path, -1, "Receive Failed"},
        {{{R"({"content":{}})"}}, "no header", -1, "Receive Failed"},
        {{{R"({"header":{"status":"fatal","error":{"code":200,"message":"old"}}})"}}, "Fatal code : 200", 200, "old"},
    };
    // The empty name counts as taken, so a call without a name fails the insert below.
    std::set<std::string> names{""};
    for (const auto& [reply, logged, code, message] : cases) {
        SCOPED_TRACE(logged);
        const ExpectedError error(logged);
        reply ? server.AnswerOnce(path, *reply) : HttpClient::TimeOutNext(path);
        // Read before the call draws an id. If it is 0, the call goes out as 0 and its retry as 1.
        const int firstId = session.nextRequestId;
        Ask();
        // Not even the time is noted: the failure has reached neither the session's callback nor
        // the routine, which waits for the retry.
        EXPECT_THAT(After(5), IsEmpty());
        const Shared<WebApiRequest> failed = HttpDaemon::Instance().ErrorRequest();
        EXPECT_EQ(failed->ReturnCode(), code);
        EXPECT_EQ(failed->Message(), message);

        failed->Retry();
        EXPECT_THAT(After(100), ElementsAre("time 77", "stored 12", "got 12"));
        const std::vector<ScriptedServer::Call> calls = server.TakeCalls();
        EXPECT_EQ(calls.front().name, calls.back().name);
        EXPECT_TRUE(names.insert(calls.back().name).second) << "another call has it";
        auto retry = calls.back().fields;
        EXPECT_EQ(retry["request_id"], std::to_string(firstId + 1));
        EXPECT_THAT(retry["content"], testing::HasSubstr(R"("map_id":3)"));
        // One of the replies broke off inside a header with the token "half", which must not be
        // taken over.
        EXPECT_EQ(session.accessToken, "first token");
    }
}

TEST_F(SendTest, AQuietCallIsGivenUpWhenItFailsAndHaltsNothing) {
    const ExpectedError error("onHttpComplete");
    server.AnswerOnce(path, {.status = 500});
    Ask({.isQuiet = true});
    EXPECT_THAT(After(2), ElementsAre("refused -99 Internal Server Error"));
    // That a second call is answered within one step shows that the first has not halted the
    // daemon.
    Ask({.isQuiet = true});
    EXPECT_THAT(After(1), ElementsAre("time 77", "stored 12", "got 12"));
}

TEST_F(SendTest, TheWayToTheTitleStopsTheRoutineAndTheTitleItselfGetsARefusalWithoutACode) {
    const ExpectedError error("onHttpComplete");
    server.Answer(path, {.status = 500});

    Ask();
    Step();
    // The failed call is dropped without a result, so the routine ends and notes nothing.
    HttpDaemon::Instance().ClearAll();
    EXPECT_THAT(After(2), IsEmpty());
    EXPECT_FALSE(asking.IsRunning());

    Ask();
    Step();
    // Here the failed call does come back to its routine, as a refusal with the HTTP message and
    // no code.
    HttpDaemon::Instance().RefuseAll();
    EXPECT_THAT(After(1), ElementsAre("refused -99 Internal Server Error"));
}

} // namespace
} // namespace orvane::test
