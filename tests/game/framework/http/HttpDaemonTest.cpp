/*
 * Follows requests through HttpDaemon, which decides when each may be sent, when its outcome is
 * reported and whether the cache can answer it. The fixture logs each transfer as it starts and
 * each success or error callback in a single list, so the tests can compare their exact order.
 * Make wires up a request, Send also hands it to the daemon, and After lets steps pass and then
 * takes the log. The daemon is one shared instance, and a failure blocks it until a retry or
 * ClearAll.
 */
#include "game/framework/http/HttpDaemon.h"

#include "engine/base/Clock.h"
#include "game/framework/Boot.h"
#include "game/framework/http/WebApiRequest.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ScriptedServer.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

using kernel::Http;
using testing::ElementsAre;

// Makes two settings of the base class public, so the tests can set them directly on a request.
struct Request : WebApiRequest {
    using WebApiRequest::isCache;
    using WebApiRequest::isSingle;
};

class HttpDaemonTest : public testing::Test, public Owner {
protected:
    HttpDaemonTest() {
        Boot::KickStart();
        for (const char* path : {"a", "b", "c", "d", "e", "f"}) server.Answer(path, {path});
        HttpClient::Started().Connect(this, [this](const HttpCall& call) {
            // Cutting off the server's address leaves the bare path, as in "send a".
            events.push_back("send " + call.url.substr(server.Address().size()));
        });
    }

    Shared<Request> Make(const std::string& path) {
        const auto request = MakeShared<Request>();
        request->Initialize(Http::Connect(server.Address()), path);
        request->OkRequestCallBack.Connect(this, [this, path] { events.push_back("ok " + path); });
        request->ErrorCallback.Connect(this, [this, path] { events.push_back("error " + path); });
        return request;
    }

    Shared<Request> Send(const std::string& path, HttpDaemon::Options options = {}) {
        const auto request = Make(path);
        request->isCache = options.useCache;
        request->isSingle = options.isSingle;
        request->SendToServer();
        return request;
    }

    // What happened since the last time, up to the end of these steps.
    std::vector<std::string> After(int steps) {
        Step(steps);
        return std::exchange(events, {});
    }

    ScriptedServer server;
    std::vector<std::string> events;
};

TEST_F(HttpDaemonTest, FourRunAtATimeAndAWaitingOneCanBeWithdrawn) {
    for (const char* path : {"a", "b", "c", "d"}) Send(path);
    const auto withdrawn = Send("e");
    Send("f");
    withdrawn->Stop();

    // No step has passed: the first four start directly in SendToServer. The slot that a frees
    // goes to f within the same step, before b reports, because e has left the queue.
    EXPECT_THAT(After(0), ElementsAre("send a", "send b", "send c", "send d"));
    EXPECT_THAT(After(1), ElementsAre("ok a", "send f", "ok b", "ok c", "ok d"));
    EXPECT_THAT(After(1), ElementsAre("ok f"));
    EXPECT_TRUE(withdrawn->WasDropped());
    EXPECT_TRUE(HttpDaemon::Instance().IsIdle());
}

TEST_F(HttpDaemonTest, ASingleRequestHoldsBackOnlyLaterOnesAlsoWhenItHadToWait) {
    Send("a");
    Send("b", {.isSingle = true});
    Send("c", {.isSingle = true});
    Send("d");
    // The single b may start beside a, which was there first, but c and d have to wait for it.
    // Once c is sent, it holds back d in the same way.
    EXPECT_THAT(After(3), ElementsAre("send a", "send b", "ok a", "ok b", "send c", "ok c", "send d", "ok d"));
}

TEST_F(HttpDaemonTest, ASingleRequestThatIsRetriedAfterItCompletedIsSingleAgain) {
    const auto single = Send("a", {.isSingle = true});
    After(1);
    single->Retry();
    Send("b");
    // A retry waits about 90 steps before it is sent. The request counts as single during that
    // wait too, so b starts only after the second "ok a".
    EXPECT_THAT(After(100), ElementsAre("send a", "ok a", "send b", "ok b"));
}

TEST_F(HttpDaemonTest, AFailureHaltsAllTrafficUntilItsRetryWhichWaitsThreeRealSeconds) {
    const ExpectedError error("onHttpComplete : ServiceUnavailable");
    server.AnswerOnce("a", {.status = 503});
    const auto failing = Send("a");
    Send("b");
    // The transfer of b had already started, but its success is held back too and appears only
    // after the retry below.
    EXPECT_THAT(After(10), ElementsAre("send a", "send b", "error a"));
    EXPECT_EQ(HttpDaemon::Instance().ErrorRequest().Get(), failing.Get());
    EXPECT_TRUE(failing->IsDone() && !failing->IsOk());
    EXPECT_EQ(failing->Message(), "Service Unavailable");

    // With game time standing still, the retry can become due only if its wait follows real time.
    Clock::SetTimeScale(0);
    failing->Retry();
    EXPECT_FALSE(failing->IsDone());
    // Three seconds are 90 steps, so nothing may be sent within the first 89.
    EXPECT_THAT(After(89), ElementsAre("ok b"));
    EXPECT_THAT(After(3), ElementsAre("send a", "ok a"));
}

TEST_F(HttpDaemonTest, OneRetryServesAllDownloadsThatGotNoAnswer) {
    const ExpectedError error("onHttpComplete");
    HttpClient::TimeOutNext("/a");
    HttpClient::TimeOutNext("/b");
    server.AnswerOnce("c", {.status = 404});
    const auto first = Send("a");
    Send("b");
    const auto missing = Send("c");
    // Both a and b time out, but only the first failure is reported; the others are kept back
    // while traffic is halted.
    EXPECT_THAT(After(10), ElementsAre("send a", "send b", "send c", "error a"));

    first->Retry();
    EXPECT_THAT(After(1), ElementsAre("error c")); // The server's own answer is another matter.
    missing->Retry();
    // Retrying a has also put b back in the queue, so b is sent again without ever having reported
    // an error.
    EXPECT_THAT(After(100), testing::UnorderedElementsAre("send a", "send b", "send c", "ok a", "ok b", "ok c"));
}

TEST_F(HttpDaemonTest, ADownloadMayTakeItsTimeAndACallMayNot) {
    std::vector<double> limits;
    HttpClient::Started().Connect(this, [&](const HttpCall& call) { limits.push_back(call.timeout); });
    Send("a");
    const auto call = MakeShared<Request>();
    // The third argument, even as an empty body, makes this a call with the daemon's time limit.
    // Without it the request is a download, whose limit is 0.
    call->Initialize(Http::Connect(server.Address()), "b", "");
    call->SendToServer();
    EXPECT_THAT(limits, ElementsAre(0, HttpDaemon::timeout));
}

TEST_F(HttpDaemonTest, OnlyStatus200IsGood) {
    // Other codes count as errors even when they stand for success, such as 201. A code without a
    // known name appears in the message as its number.
    for (const auto& [status, name] : {std::pair(201, "Created"), {304, "NotModified"}, {418, "418"}}) {
        const ExpectedError error(std::string("onHttpComplete : ") + name);
        server.AnswerOnce("a", {.status = status});
        Send("a");
        EXPECT_THAT(After(1), ElementsAre("send a", "error a"));
        // Lifts the halt caused by the failure; otherwise the next request would never be sent.
        HttpDaemon::Instance().ClearAll();
    }
}

TEST_F(HttpDaemonTest, ACallbackMayClearTheDaemonAndSendAnew) {
    Send("a")->OkRequestCallBack.Connect(this, [this] {
        // Drops the four other requests while the daemon is still reporting a. The request sent
        // right after must survive, and no answer from b to e may appear.
        HttpDaemon::Instance().ClearAll();
        Send("f");
    });
    for (const char* path : {"b", "c", "d", "e"}) Send(path);
    After(0);
    EXPECT_THAT(After(5), ElementsAre("ok a", "send f", "ok f"));
}

TEST_F(HttpDaemonTest, PostsAreNeverAnsweredFromTheCacheNotEvenAfterWaiting) {
    // Nine are more than the four that run at a time, so some wait until others to the same
    // address have been answered. Even then each must reach the server, although it asks for the
    // cache.
    for (int count = 0; count < 9; ++count) {
        const auto request = MakeShared<Request>();
        request->Initialize(Http::Connect(server.Address()), "a", "", {{"count", count}});
        request->isCache = true;
        request->SendToServer();
    }
    Step(3);
    EXPECT_EQ(server.TakeCalls().size(), 9u);
}

TEST_F(HttpDaemonTest, AGetThatAsksForItIsAnsweredFromTheCacheWhileTheHeadersAllow) {
    const struct {
        std::map<std::string, std::string> headers;
        bool asks;
        std::size_t transfers;
    } cases[] = {
        {{}, true, 1},
        {{}, false, 2},
        {{{"cache-control", "no-cache"}}, true, 2},
        {{{"Expires", "Sun, 09 Sep 2001 01:47:40 GMT"}}, true, 1},
        {{{"Expires", "Sun, 09 Sep 2001 01:46:39 GMT"}}, true, 2},
        {{{"Expires", "-1"}}, true, 2},
    };
    for (const auto& [headers, asks, transfers] : cases) {
        Clock::SetUnixTime(1'000'000'000); // 01:46:40 of that day.
        // Must also forget the stored answers: the entry of the fourth case is good for another
        // minute and would otherwise serve the fifth.
        HttpDaemon::Instance().ClearAll();
        server.Answer("a", {.headers = headers});
        for (int time = 0; time < 2; ++time) {
            Send("a", {.useCache = asks});
            EXPECT_THAT(After(1), testing::Contains("ok a"));
        }
        // Both rounds report success in each case, so only the number of transfers shows whether
        // the second came from the cache. One expiry lies 60 seconds ahead, another one second
        // back, and "-1", which is no date, counts as expired.
        EXPECT_EQ(server.TakeCalls().size(), transfers) << testing::PrintToString(headers);
    }
}

TEST_F(HttpDaemonTest, FormAndQueryArriveEscapedAndInOrder) {
    const auto request = MakeShared<Request>();
    request->Initialize(Http::Connect(server.Address()), "a", "{}", {{"n", 5}, {"text", "a&b=é +"}});
    request->GetParameter().AddQueryString("a", 0);
    request->GetParameter().AddQueryString("b", "x");
    request->GetParameter().AddQueryString("a", "1 2");
    // A form field can be set only once, whereas a repeated query name keeps its first place and
    // takes the latest value.
    EXPECT_THROW(request->GetParameter().SetForm("n", 6), std::invalid_argument);
    request->SendToServer();
    Step();

    const auto call = server.TakeCalls().at(0);
    EXPECT_EQ(call.method, "POST");
    EXPECT_EQ(call.target, "a?a=1+2&b=x");
    // The form takes the place of the "{}" body. A space becomes a plus, a real plus becomes %2B,
    // and é is escaped as its two UTF-8 bytes.
    EXPECT_EQ(call.body, "n=5&text=a%26b%3D%C3%A9+%2B");
}

} // namespace
} // namespace orvane::test
