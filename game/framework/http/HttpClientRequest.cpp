/*
 * Drives one HTTP request through sending, waiting, receiving and retrying. Nothing moves between
 * calls to Update, which polls the transfer or the retry time. The call is built once and reused,
 * while each transmission gets a new transfer.
 */
#include "game/framework/http/HttpClientRequest.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

namespace orvane {
namespace {

using HttpCallback = kernel::HttpRequest::HttpCallback;

// Lets the three callback getters return something callable even when the caller gave none.
HttpCallback OrAnswering(const HttpCallback& callback, bool answer) {
    return callback ? callback : [answer](const kernel::HttpResponse&) { return answer; };
}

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
    // While a retry waits there is no transfer, so the two branches cannot both be due.
    if (state == RequestState::RetryWait) {
        if (Clock::RealTime() > retryTime) Transmit();
    } else if (transfer && transfer->IsDone()) {
        Receive();
    }
}

void HttpClientRequest::Retry(float interval) {
    if (!call) call = MakeCall(); // It was answered from the cache.
    // The form is made anew for each retry, but the query string stays as first built.
    call->body = parameter->MakeForm();
    transfer.reset();
    response = nullptr;
    retryTime = Clock::RealTime() + interval;
    state = RequestState::RetryWait;
}

void HttpClientRequest::SetCompleteResponse(Shared<const kernel::HttpResponse> kept) {
    response = std::move(kept);
    state = RequestState::NotModified;
}

void HttpClientRequest::Cancel(RequestState end) {
    // Dropping the transfer and leaving RetryWait together make sure that Update neither receives
    // nor sends afterwards.
    transfer.reset();
    state = end;
}

HttpCallback HttpClientRequest::HttpComplete() const {
    return OrAnswering(callbacks.httpComplete, !IsError());
}

HttpCallback HttpClientRequest::ResponseParsing() const {
    return OrAnswering(callbacks.responseParsing, true);
}

HttpCallback HttpClientRequest::RequestComplete() const {
    // HttpDaemon ignores this last answer, unlike those of the two callbacks before it.
    return OrAnswering(callbacks.requestComplete, true);
}

// Reads the base address and the size limit, so both must be set before the first sending.
HttpCall HttpClientRequest::MakeCall() const {
    return {.url = FullUrl() + parameter->MakeQueryString(),
            .method = std::string(ToString(method)),
            .body = parameter->MakeForm(),
            .contentType = "application/x-www-form-urlencoded",
            .longestAnswer = longestAnswer};
}

void HttpClientRequest::Transmit() {
    response = nullptr;
    state = RequestState::Connection;
    // Replaces any transfer still held, so one request never has two under way.
    transfer.emplace(*call);
}

void HttpClientRequest::Receive() {
    HttpReply reply = transfer->TakeReply();
    transfer.reset();
    if (!reply.error.empty()) Log::Warn("{}: {}", FullUrl(), reply.error);
    response = MakeShared<kernel::HttpResponse>(std::move(reply));
    if (!IsGood(response->Status())) SetError();
}

} // namespace orvane
