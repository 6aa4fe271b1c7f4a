#pragma once

#include "engine/data/Json.h"
#include "game/server/CommonConstant.h"
#include "game/server/records/Envelope.h"
#include "game/server/requests/AccountRequests.h"
#include "game/server/requests/PlayerRequests.h"
#include "tests/support/TestDate.h"
#include "tests/support/TestServer.h"

#include <gmock/gmock.h>

namespace orvane::test {

// A device that talks to the sample server over HTTP, without the game.
class ServerClient {
public:
    struct Response {
        int status = 0; // 0 when no whole answer came.
        std::string body;
    };

    explicit ServerClient(int port, std::string device = "phone") : port(port), device(std::move(device)) {}

    Response Get(const std::string& path) const;
    // Gives the answer's content and keeps its header; without a readable answer the header is blank.
    std::string Post(std::string_view path, const std::string& content);

    // Throws unless the call goes through.
    template <class Request> Request::ResponseParam Ask(const Request& request) {
        const std::string content = Post(Request::path, ToJson(request.param));
        if (header.status != "ok") throw std::runtime_error(std::string(Request::path) + ": " + ToJson(header));
        return FromJson<typename Request::ResponseParam>(content).value();
    }
    // The code of the refusal; -1 for any other end.
    template <class Request> int Refusal(const Request& request) {
        Post(Request::path, ToJson(request.param));
        return header.status == "ng" ? header.error.code : -1;
    }

    // The server no longer knows the token: it says so in a way that leads a client to the title.
    bool IsLoggedOut() {
        Post(api::MypageGetRequest::path, "{}");
        return header.status == "fatal" && header.error.code == CommonConstant::ERROR_CODE::NOT_FOUND_USER;
    }

    api::AccountLoginRequest::ResponseParam Login();
    api::HeaderUi HeaderBar() { return Ask(api::MypageGetRequest{}).header_ui; }
    // All that the player can see of their own, to compare.
    std::string Belongings();

    int port;
    std::string device;
    std::string token;
    std::optional<std::string> name; // Of the next call. The others get names of their own.
    std::int64_t userId = 0;
    api::CommonResponse header;
};

// A new player who has just logged in.
class SampleServerTest : public testing::Test {
protected:
    static constexpr std::int64_t hour = 60 * 60;

    SampleServerTest() {
        server.SetTime(testDate);
        client.Login();
    }

    TestServer server{{}};
    ServerClient client{server.Port()};
};

} // namespace orvane::test
