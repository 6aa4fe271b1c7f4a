/*
 * Carries calls to a server on this machine and keeps what the answers leave for the next call.
 * Get fetches a plain path, while Post sends a form to the API, and Login and Belongings go
 * through it. Post swaps the kept header and may swap the token, so read the header before the
 * next call.
 */
#include "tests/sample/server/ServerClient.h"

#include "engine/data/JsonValue.h"

#include <httplib.h>

#include <atomic>

namespace orvane::test {

ServerClient::Response ServerClient::Get(const std::string& path) const {
    httplib::Client http("127.0.0.1", port);
    http.set_url_encode(false);
    const auto result = http.Get("/" + path);
    return result ? Response{result->status, result->body} : Response{};
}

std::string ServerClient::Post(std::string_view path, const std::string& content) {
    const httplib::Params form{{"client_version", "1.0.0"}, {"access_token", token}, {"content", content}};
    httplib::Client http("127.0.0.1", port);
    http.set_read_timeout(std::chrono::minutes(1)); // The machine may be busy.
    static std::atomic<int> calls = 0;
    // A name serves one call, as the exchange empties it. Without one, a counter shared by all
    // clients in the process gives "1", "2" and so on, so that two clients do not send the same
    // number.
    const std::string key = std::exchange(name, std::nullopt).value_or(std::to_string(++calls));
    const auto result = http.Post("/api/" + std::string(path), httplib::Headers{{"Idempotency-Key", key}}, form);
    const auto answer = FromJson<JsonValue>(result ? result->body : "").value_or(JsonValue());
    header = FromJson<api::CommonResponse>(ToJson(answer["header"])).value_or(api::CommonResponse());
    // An answer that brings no token, such as a failed call, leaves the old one in use.
    if (!header.access_token.empty()) token = header.access_token;
    return ToJson(answer["content"]);
}

api::AccountLoginRequest::ResponseParam ServerClient::Login() {
    auto answer = Ask(api::AccountLoginRequest{{.platform_type = 2, .platform_user_id = device}});
    userId = answer.account.user_id;
    return answer;
}

std::string ServerClient::Belongings() {
    std::string all;
    for (const char* path : {"mypage/get", "player/get", "guardian/get", "party/get", "weapon/get", "item/get"})
        all += Post(path, "{}");
    return all;
}

} // namespace orvane::test
