/*
 * Declares a request that owns its call, its transfer and its answer. It sends nothing on
 * construction: settings come first, then SendToServer, then repeated Update calls until an answer
 * or an error is there.
 */
#pragma once

#include "game/framework/http/HttpRequest.h"

namespace orvane {

// The kernel's request, on the engine's HTTP client.
class HttpClientRequest final : public kernel::HttpRequest {
public:
    HttpClientRequest(Method method, std::string path, std::shared_ptr<kernel::HttpParameter> parameter = nullptr,
                      Callbacks callbacks = {});

    Method GetMethod() const override { return method; }
    const std::string& BaseUrl() const override { return baseUrl; }
    void SetBaseUrl(std::string url) override { baseUrl = std::move(url); }
    // Leaves out the query string, which MakeCall adds; HttpDaemon uses this shorter address as
    // its cache key.
    std::string FullUrl() const override { return baseUrl + path; }
    bool HasCookie() const override { return false; } // The client keeps none.
    void SetLongestAnswer(std::int64_t size) override { longestAnswer = size; }

    void SendToServer(float timeout) override;
    void Update() override;
    void Retry(float interval) override;
    void SetCompleteResponse(Shared<const kernel::HttpResponse> kept) override;
    void SetError() override { state = RequestState::Error; }
    void Cancel(RequestState end) override;

    RequestState State() const override { return state; }
    Shared<const kernel::HttpResponse> Response() const override { return response; }
    // True until a call is built, and still true after SetCompleteResponse, which builds none.
    bool IsIdling() const override { return !call; }

    HttpCallback HttpComplete() const override;
    HttpCallback ResponseParsing() const override;
    HttpCallback RequestComplete() const override;

private:
    HttpCall MakeCall() const;
    void Transmit();
    void Receive();

    Method method;
    std::string path;
    // Shared with the caller, so changes made to it before a retry show up in the new form.
    std::shared_ptr<kernel::HttpParameter> parameter;
    Callbacks callbacks;
    std::string baseUrl;
    std::int64_t longestAnswer = HttpCall::usualLimit;
    RequestState state = RequestState::Stay;
    std::optional<HttpCall> call; // As it was first built; a retry renews only its body.
    // Holds a value only while a transmission is under way or its reply has not yet been taken.
    std::optional<HttpTransfer> transfer;
    // Null until an answer comes, and again from each Retry or Transmit on.
    Shared<const kernel::HttpResponse> response;
    double retryTime = 0; // In real time, or a stopped game would never retry.
};

} // namespace orvane
