/*
 * Carries requests over the engine's HTTP client and keeps answers in a cache. SendToServer builds
 * a call and starts a transfer; the owner must then keep calling Update, which takes the reply
 * once the transfer is done or sends again once a retry falls due. A cached answer skips the
 * transfer and is set directly. The callbacks are only handed out here; HttpDaemon runs them.
 */
#include "game/framework/http/Http.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace orvane {
namespace {

// The kernel's request, on the engine's HTTP client.
class HttpClientRequest final : public kernel::HttpRequest {
public:
    HttpClientRequest(Method method, std::string path, std::shared_ptr<kernel::HttpParameter> parameter = nullptr,
                      Callbacks callbacks = {});

    Method GetMethod() const override { return method; }
    const std::string& BaseUrl() const override { return baseUrl; }
    void SetBaseUrl(std::string url) override { baseUrl = std::move(url); }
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
    // Only SendToServer and Retry build a call, so a request answered from the cache still counts
    // as idling.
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
    std::shared_ptr<kernel::HttpParameter> parameter;
    Callbacks callbacks;
    std::string baseUrl;
    std::int64_t longestAnswer = HttpCall::usualLimit;
    RequestState state = RequestState::Stay;
    std::optional<HttpCall> call; // As it was first built; a retry renews only its body, and keeps its name.
    // Filled by Transmit, and emptied by Receive, Retry or Cancel.
    std::optional<HttpTransfer> transfer;
    Shared<const kernel::HttpResponse> response;
    double retryTime = 0; // In real time, or a stopped game would never retry.
};

using HttpCallback = kernel::HttpRequest::HttpCallback;

// An empty callback is replaced by one that returns the given answer, so HttpDaemon can call the
// result without a check.
HttpCallback OrAnswering(const HttpCallback& callback, bool answer) {
    return callback ? callback : [answer](const kernel::HttpResponse&) { return answer; };
}

// 206 and 304 pass; 207, 301 and 0 do not.
bool IsGood(int status) {
    return (status >= 200 && status <= 206) || status == 304;
}

} // namespace

HttpClientRequest::HttpClientRequest(Method method, std::string path, std::shared_ptr<kernel::HttpParameter> parameter,
                                     Callbacks callbacks)
    : method(method),
      path(std::move(path)),
      parameter(parameter ? std::move(parameter) : std::make_shared<kernel::HttpParameter>()),
      callbacks(std::move(callbacks)) {}

void HttpClientRequest::SendToServer(float timeout) {
    if (call) {
        Log::Error("Connection was not established yet.");
    } else {
        call = MakeCall();
        if (method != Method::Get) call->timeout = timeout; // A large file on a slow line takes its time.
    }
    Transmit();
}

void HttpClientRequest::Update() {
    if (state == RequestState::RetryWait) {
        // After Retry(2) at time 100, the first Update later than 102 sends.
        if (Clock::RealTime() > retryTime) Transmit();
    } else if (transfer && transfer->IsDone()) {
        Receive();
    }
}

// Only schedules the sending; Update does it. Clearing the response keeps the old answer from
// being taken for the new one.
void HttpClientRequest::Retry(float interval) {
    if (!call) call = MakeCall(); // It was answered from the cache.
    call->body = parameter->MakeForm();
    transfer.reset();
    response = nullptr;
    retryTime = Clock::RealTime() + interval;
    state = RequestState::RetryWait;
}

// No transfer is started, so Update has nothing to receive.
void HttpClientRequest::SetCompleteResponse(Shared<const kernel::HttpResponse> kept) {
    response = std::move(kept);
    state = RequestState::NotModified;
}

void HttpClientRequest::Cancel(RequestState end) {
    // Without this, a later Update could receive the reply and overwrite the end state.
    transfer.reset();
    state = end;
}

HttpCallback HttpClientRequest::HttpComplete() const {
    // Without a callback, a failed request answers false, which ends HttpDaemon's round of
    // callbacks. The error is looked at now, not when the callback runs.
    return OrAnswering(callbacks.httpComplete, !IsError());
}

HttpCallback HttpClientRequest::ResponseParsing() const {
    return OrAnswering(callbacks.responseParsing, true);
}

HttpCallback HttpClientRequest::RequestComplete() const {
    return OrAnswering(callbacks.requestComplete, true);
}

// Fixes the address, query string and size limit. Later changes to the base address or limit do
// not reach a call that is already built.
HttpCall HttpClientRequest::MakeCall() const {
    return {.url = FullUrl() + parameter->MakeQueryString(),
            .method = std::string(ToString(method)),
            .body = parameter->MakeForm(),
            .contentType = "application/x-www-form-urlencoded",
            .name = parameter->Name(),
            .longestAnswer = longestAnswer};
}

// Needs a built call. The state and response are reset first, so the request reads as under way
// again after a retry.
void HttpClientRequest::Transmit() {
    response = nullptr;
    state = RequestState::Connection;
    transfer.emplace(*call);
}

void HttpClientRequest::Receive() {
    // The transfer owns the reply, so it must be taken before the transfer is dropped.
    HttpReply reply = transfer->TakeReply();
    transfer.reset();
    if (!reply.error.empty()) Log::Warn("{}: {}", FullUrl(), reply.error);
    // Even a failed exchange becomes a response, so callbacks can read its status. With a good
    // status the state is left as it was, and the response alone shows that the answer came.
    response = MakeShared<kernel::HttpResponse>(std::move(reply));
    if (!IsGood(response->Status())) SetError();
}

} // namespace orvane

namespace orvane::kernel {

void HttpResponseCache::AddCache(const std::string& url, Shared<const HttpResponse> response) {
    // A newer answer replaces the one kept for the same address.
    if (response->Header("Cache-Control") != "no-cache") responses[url] = std::move(response);
}

// An answer without "Expires" stays valid as long as the cache does. An expired one is not
// removed, only reported as absent, so ask here before calling GetResponse.
bool HttpResponseCache::ExistCache(const std::string& url) const {
    const auto found = responses.find(url);
    if (found == responses.end()) return false;
    if (!found->second->IsHeaderExist("Expires")) return true;
    // Servers write "0" or "-1" for what has expired already.
    const auto expiry = HttpClient::ParseDate(found->second->Header("Expires"));
    // Rounding down lets an answer live through its last second: expiry 1000 still holds at
    // 1000.9. An unreadable date counts as expired.
    return expiry && *expiry >= std::floor(Clock::UnixTime());
}

// The parameter may be null; the constructor then supplies a default one.
std::unique_ptr<HttpRequest> Http::CreateRequest(HttpRequest::Method method, std::string path,
                                                 std::shared_ptr<HttpParameter> parameter,
                                                 HttpRequest::Callbacks callbacks) {
    return std::make_unique<HttpClientRequest>(method, std::move(path), std::move(parameter), std::move(callbacks));
}

} // namespace orvane::kernel
