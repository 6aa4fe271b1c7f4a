/*
 * Carries one API call from its creation to its result. `Initialize` builds the request and ties
 * three callbacks to this object, and `SendToServer` hands it to the daemon. The callbacks then
 * check the status, parse the body and tell the listeners, in that order, and each needs the one
 * before it to agree. A failure goes through `Fail`, which halts the daemon or, for a quiet
 * request, gives it up.
 */
#include "game/framework/http/WebApiRequest.h"

#include "engine/base/Log.h"
#include "game/framework/http/HttpDaemon.h"

namespace orvane {

using kernel::Http;
using Method = kernel::HttpRequest::Method;

void WebApiRequest::Initialize(kernel::HttpConnection server, std::string uri) {
    CreateRequest(Method::Get, std::move(server), std::move(uri));
}

void WebApiRequest::Initialize(kernel::HttpConnection server, std::string uri, std::string json,
                               kernel::HttpParameter::Form form) {
    CreateRequest(Method::Post, std::move(server), std::move(uri));
    parameter->SetJson(std::move(json));
    parameter->SetForm(std::move(form));
}

void WebApiRequest::SendToServer() {
    if (!request) throw std::logic_error("A request is sent before it was initialized");
    Log::Debug("Request Start : {}{}", connection.Name(), path);
    HttpDaemon::Instance().AddRequest(connection, SharedRequest(),
                                      {.useCache = isCache, .isSingle = isSingle, .isQuiet = isQuiet});
}

// The form is renewed before the daemon gets the request back, and `ended` is cleared so that
// `IsDone` is false during the new attempt.
void WebApiRequest::Retry() {
    if (!request) return;
    UpdateFormParam();
    ended = false;
    HttpDaemon::Instance().RetryRequest(SharedRequest(), isSingle);
}

void WebApiRequest::Stop() {
    if (request) HttpDaemon::Instance().StopRequest(SharedRequest());
}

void WebApiRequest::EndRequest() {
    ended = true;
    EndRequestCallBack.Fire();
}

std::string WebApiRequest::Message() const {
    const auto response = HttpResponse();
    return response ? response->Message() : "";
}

// The end is announced before the status is judged, so `EndRequestCallBack` fires for bad answers
// too. It also sets `ended`, without which `IsOk` would stay false later.
bool WebApiRequest::OnHttpComplete(const kernel::HttpResponse& response) {
    EndRequest();
    if (response.Status() == static_cast<int>(kernel::HttpResponse::StatusCode::Ok)) return true;
    Log::Error("onHttpComplete : {} from {}", response.StatusName(), request->FullUrl());
    Fail();
    return false;
}

bool WebApiRequest::OnResponseParsing(const kernel::HttpResponse& response) {
    // An error must end in the dialog too, or the daemon would offer this answer again at every frame.
    bool good = false;
    Guard::Run(*this, [&] { good = Parse(response); });
    if (!good) Fail();
    return good;
}

// True even after `NgRequestCallBack`: the answer has been dealt with by then.
bool WebApiRequest::OnRequestComplete(const kernel::HttpResponse&) {
    if (IsNg())
        NgRequestCallBack.Fire();
    else if (IsOk())
        OkRequestCallBack.Fire();
    return true;
}

void WebApiRequest::Fail() {
    // A request that the daemon itself let go must not halt it anew.
    if (WasDropped() || WasGivenUp()) return;
    if (isQuiet) return HttpDaemon::Instance().GiveUp(SharedRequest());
    HttpDaemon::Instance().SetErrorRequest(shared_from_this());
    ErrorCallback.Fire();
}

// The method is read from the old request before the new one takes its place. `parameter` is kept,
// so the new request gets the same form and query.
void WebApiRequest::SendAgain(std::string newPath) {
    CreateRequest(request->GetMethod(), connection, std::move(newPath));
    SendToServer();
}

void WebApiRequest::CreateRequest(Method method, kernel::HttpConnection server, std::string uri) {
    connection = std::move(server);
    path = std::move(uri);
    ended = false;
    // The callbacks hold a bare `this`. A shared pointer here would make the object own itself and
    // never be freed.
    request = Http::CreateRequest(method, path, parameter,
                                  {.httpComplete = std::bind_front(&WebApiRequest::OnHttpComplete, this),
                                   .responseParsing = std::bind_front(&WebApiRequest::OnResponseParsing, this),
                                   .requestComplete = std::bind_front(&WebApiRequest::OnRequestComplete, this)});
    request->SetLongestAnswer(longestAnswer);
}

// Whoever holds the result keeps this whole object alive, and with it the callbacks.
std::shared_ptr<kernel::HttpRequest> WebApiRequest::SharedRequest() {
    // Points at the inner request but shares the ownership of this object, so `shared_from_this`
    // needs a shared pointer to exist already. Results compare equal until `CreateRequest` makes a
    // new request, so the daemon can find one by comparison.
    return {shared_from_this(), request.get()};
}

} // namespace orvane
