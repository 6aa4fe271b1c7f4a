/*
 * Fetches from a scripted local server and checks replies, errors, limits, reuse of connections
 * and the frame in which a reply arrives. The fixture's Get starts a coroutine that stores its
 * outcome in `result`, then takes one step. Tests that need limits, methods or single frames drive
 * an HttpTransfer themselves, and it moves on only as the world steps.
 */
#include "engine/net/HttpClient.h"

#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

class HttpClientTest : public testing::Test, public Owner {
protected:
    // The body, or "failed: " and the reason.
    std::string Get(std::string url) {
        result = "nothing yet";
        Start(Fetch(std::move(url)));
        // Even a call that fails at once must not answer before it returns to its caller.
        EXPECT_EQ(result, "nothing yet");
        Step();
        return result;
    }

    // The url is taken by value, since the routine goes on after its caller's expression has
    // ended. The fixture is the Owner that it runs for.
    Routine Fetch(std::string url) {
        const auto body = co_await HttpClient::Get(url);
        result = body ? *body : "failed: " + body.error();
    }

    ScriptedServer server;
    std::string result;
};

TEST_F(HttpClientTest, APlainGetEndsInTheNextStepWithItsBodyOrAReason) {
    const std::string big(3'000'000, 'x');
    server.Answer("big", {big});
    server.Answer("moved", {.status = 302, .headers = {{"Location", "/big"}}});
    server.Answer("broken", {.body = big, .breaksOff = true});
    // A server must not lead the client from the web to the files of the device.
    server.Answer("local", {.status = 302, .headers = {{"Location", "file:///etc/passwd"}}});

    // Compared outside of EXPECT_EQ, which would print three megabytes on failure.
    EXPECT_TRUE(Get(server.Address() + "big") == big);
    EXPECT_TRUE(Get(server.Address() + "moved") == big);
    EXPECT_EQ(Get(server.Address() + "missing"), "failed: 404 Not Found");
    for (const std::string& url :
         {server.Address() + "broken", server.Address() + "local", std::string("file:///etc/passwd"),
          std::string("http://127.0.0.1:1/"), std::string()})
        EXPECT_THAT(Get(url), testing::StartsWith("failed: ")) << url;
}

TEST_F(HttpClientTest, AnInjectedTimeOutHitsOneMatchingTransferWhichIsNeverSent) {
    server.Answer("a", {"A"});
    server.Answer("b", {"B"});
    // Holds for the next url that contains this text, so the call of a passes by and leaves it in
    // place.
    HttpClient::TimeOutNext("/b");

    EXPECT_EQ(Get(server.Address() + "a"), "A");
    EXPECT_EQ(Get(server.Address() + "b"), "failed: Timeout was reached");
    EXPECT_EQ(Get(server.Address() + "b"), "B");
    // Two calls of b but only one arrival: the first never reached the server.
    EXPECT_THAT(server.TakeTargets(), testing::ElementsAre("a", "b"));
}

TEST_F(HttpClientTest, FramesAloneMoveATransferOn) {
    server.Answer("a", {std::string(1'000'000, 'x')});
    // Nothing but World::Step runs in the loop below, without sleep or any other help, so the
    // steps themselves have to carry the whole megabyte.
    HttpTransfer transfer({.url = server.Address() + "a", .timeout = 20});
    while (!transfer.IsDone()) World::Current().Step();
    EXPECT_EQ(transfer.TakeReply().body.size(), 1'000'000u);
}

TEST_F(HttpClientTest, AnAnswerThatIsTooLongFailsAndLeavesTheNextTransferAlone) {
    const std::string big(1'000'000, 'x');
    server.Answer("body", {big});
    const std::string header(50'000, 'x');
    // Six headers of 50,000 make 300,000 bytes, above the bound of 262,144 that holds for headers
    // whatever the limit for the answer.
    server.Answer(
        "headers",
        {.headers = {{"A", header}, {"B", header}, {"C", header}, {"D", header}, {"E", header}, {"F", header}}});
    const std::tuple<const char*, std::int64_t, std::string> cases[] = {
        {"body", 1'000'000, ""},
        {"body", 999'999, "the answer exceeds 999999 bytes"},
        {"headers", 1'000'000, "the answer has more than 262144 bytes of headers"}};
    for (const auto& [path, limit, error] : cases) {
        HttpTransfer transfer({.url = server.Address() + path, .longestAnswer = limit});
        ASSERT_TRUE(StepUntil([&] { return transfer.IsDone(); }));
        const HttpReply reply = transfer.TakeReply();
        // A transfer that fails has status 0, though the server did answer.
        EXPECT_EQ(reply.status, error.empty() ? 200 : 0) << path << limit;
        EXPECT_EQ(reply.error, error);
    }
}

TEST_F(HttpClientTest, DownloadsShareAConnectionAndACallHasItsOwn) {
    ScriptedServer patient(3);
    for (const char* method : {"GET", "POST", "GET", "GET"}) {
        // The transfer is gone before the next begins, so a shared connection has to outlive it.
        const HttpTransfer transfer({.url = patient.Address() + "a", .method = method});
        ASSERT_TRUE(StepUntil([&] { return transfer.IsDone(); }));
    }
    const std::vector<ScriptedServer::Call> calls = patient.TakeCalls();
    // Calls 0, 2 and 3 are the downloads; the POST between them must neither use their connection
    // nor cost them it.
    EXPECT_EQ(calls[0].connection, calls[2].connection);
    EXPECT_EQ(calls[0].connection, calls[3].connection);
    EXPECT_NE(calls[0].connection, calls[1].connection);
}

TEST_F(HttpClientTest, AReplyComesInALaterFrameThanItsCallAlsoWhenATapMadeThat) {
    std::optional<HttpTransfer> transfer;
    const Owner tap; // Taps are delivered before the frame's transfers move on.
    World::Current().InputDue.Connect(&tap, [&] {
        // InputDue fires in each step, but only the first may make the call.
        if (!transfer) transfer.emplace(HttpCall{.url = server.Address() + "a"});
    });
    // An injected time-out needs no network, so only the rule about frames can delay the reply.
    HttpClient::TimeOutNext("/a");

    World::Current().Step();
    EXPECT_FALSE(transfer->IsDone());
    World::Current().Step();
    EXPECT_TRUE(transfer->IsDone());
}

TEST_F(HttpClientTest, LoopbackPassesByTheProxy) {
    const char* const names[] = {"http_proxy", "no_proxy", "NO_PROXY"};
    std::map<std::string, std::string> before;
    for (const char* name : names) {
        // Copied, because changing the environment may invalidate the pointer from getenv.
        if (const char* value = std::getenv(name)) before[name] = value;
        // A no_proxy from outside would let the test pass for the wrong reason.
        unsetenv(name);
    }
    // Going through this proxy would fail, so an answer proves that it was passed by.
    setenv("http_proxy", "http://127.0.0.1:1", true);

    server.Answer("a", {"A"});
    EXPECT_EQ(Get(server.Address() + "a"), "A");

    unsetenv("http_proxy");
    for (const auto& [name, value] : before) setenv(name.c_str(), value.c_str(), true);
}

} // namespace
} // namespace orvane::test
