#include "game/framework/http/HttpDaemon.h"

#include "engine/base/Clock.h"
#include "engine/base/Services.h"
#include "engine/scene/Node.h"
#include "game/framework/http/WebApiRequest.h"

namespace orvane {
namespace {

using State = kernel::HttpRequest::RequestState;

struct TheDaemon {
    Handle<HttpDaemon> instance;
};

// Seconds. When all files under way have been given up, the next ones still have some time to show that the line lives.
constexpr double longestSilence = HttpClient::longestFileSilence + 10;

// A line that breaks takes all the downloads under way with it. Left alone, each would halt the daemon in its turn,
// and the player would be told of an outage that is over. Those that still hope for a dead line do so in vain. A call
// is not sent again unasked, and needs a new form.
void RetryIfCutOff(kernel::HttpRequest& request, bool isLineDead) {
    using enum kernel::HttpResponse::StatusCode;
    if (request.GetMethod() != kernel::HttpRequest::Method::Get) return;
    request.Update();
    const Shared<const kernel::HttpResponse> response = request.Response();
    const auto status = static_cast<kernel::HttpResponse::StatusCode>(response ? response->Status() : 0);
    if (response ? status == Invalid || status == Timeout : isLineDead) request.Retry(HttpDaemon::retryInterval);
}

} // namespace

void HttpDaemon::Initialize(Node& system) {
    Service<TheDaemon>().instance = system.Add<HttpDaemon>();
}

HttpDaemon& HttpDaemon::Instance() {
    return *Service<TheDaemon>().instance;
}

void HttpDaemon::AddRequest(const kernel::HttpConnection& connection, Request request, Options options) {
    request->SetConnection(connection);
    SendRequest(std::move(request), options);
}

void HttpDaemon::SendRequest(Request request, Options options) {
    if (options.isSingle) singles.insert(request);
    // The cache knows only the address, and two posts to one address are not the same call.
    if (options.useCache && request->GetMethod() == kernel::HttpRequest::Method::Get) cacheUsers.insert(request);
    if (options.isQuiet) quiets.insert(request);
    newest = request;
    queue.Add(std::move(request));
    BeginWaiting();
}

void HttpDaemon::StopRequest(const Request& request) {
    if (queue.RemoveAll([&](const Request& waiting) { return waiting == request; }) == 0) return;
    Forget(request);
    request->Cancel(State::Destroy);
}

void HttpDaemon::WithdrawNewest(std::string_view path) {
    if (const Request last = newest.lock(); last && last->FullUrl().ends_with(path)) StopRequest(last);
}

void HttpDaemon::GiveUp(const Request& request) {
    Forget(request);
    request->Cancel(State::Stop);
}

void HttpDaemon::ClearSingleSession(const Request& request) {
    singles.erase(request);
    if (singleSession == request) singleSession = nullptr;
}

void HttpDaemon::RetryRequest(const Request& request, bool isSingle) {
    if (errorRequest && errorRequest->request.get() == request.get()) {
        errorRequest = nullptr;
        for (const Request& other : running)
            if (other != request) RetryIfCutOff(*other, IsLineDead());
        busySince = Clock::RealTime();
    }
    // One that completed, and was found wanting only afterwards, comes back.
    if (!IsRunning(request)) {
        running.push_back(request);
        if (isSingle && !singleSession) singleSession = request;
    }
    request->Retry(retryInterval);
}

void HttpDaemon::ClearAll() {
    CancelAll(State::Destroy);
}

void HttpDaemon::RefuseAll() {
    CancelAll(State::Stop);
}

void HttpDaemon::OnUpdate() {
    if (errorRequest) return;
    if (running.empty()) busySince = Clock::RealTime();
    if (IsIdle()) return;
    // A copy, because callbacks send requests and clear the daemon. What they add has its turn in the next frame.
    const std::vector<Request> round = running;
    for (const Request& request : round) request->Update();
    for (const Request& request : round) {
        if (!IsRunning(request) || !request->IsDone()) continue;
        if (!RunCallbacks(request)) {
            if (IsRunning(request) && request->IsDone()) request->SetError(); // Unless it was dropped or retried.
            return;
        }
        if (IsRunning(request)) Complete(request);
    }
    BeginWaiting();
}

bool HttpDaemon::IsLineDead() const {
    return Clock::RealTime() > std::max(busySince, HttpClient::LastFileByte()) + longestSilence;
}

bool HttpDaemon::IsRunning(const Request& request) const {
    return std::ranges::find(running, request) != running.end();
}

void HttpDaemon::Begin(const Request& request) {
    if (singles.contains(request)) singleSession = request;
    running.push_back(request);
    if (const std::string url = request->FullUrl(); cacheUsers.contains(request) && cache.ExistCache(url))
        request->SetCompleteResponse(cache.GetResponse(url));
    else
        request->SendToServer(quiets.contains(request) ? quietTimeout : timeout);
}

void HttpDaemon::BeginWaiting() {
    const auto mayBegin = [this](const Request& request) {
        return BacklogSize() < maxConnections || request->GetMethod() != kernel::HttpRequest::Method::Get;
    };
    while (HasRoom()) {
        const auto next = queue.Dequeue(mayBegin);
        if (!next) return;
        Begin(*next);
    }
}

bool HttpDaemon::RunCallbacks(const Request& request) {
    const Shared<const kernel::HttpResponse> response = request->Response();
    if (!request->HttpComplete()(*response) || !IsRunning(request)) return false;
    if (!request->ResponseParsing()(*response) || !IsRunning(request)) return false;
    request->RequestComplete()(*response);
    return true;
}

void HttpDaemon::Complete(const Request& request) {
    if (!request->IsDone()) return; // Its last callback asked for a retry.
    if (cacheUsers.contains(request)) cache.AddCache(request->FullUrl(), request->Response());
    Forget(request);
    BeginWaiting();
}

void HttpDaemon::Forget(const Request& request) {
    ClearSingleSession(request);
    cacheUsers.erase(request);
    quiets.erase(request);
    std::erase(running, request);
}

void HttpDaemon::CancelAll(State end) {
    if (errorRequest && errorRequest->request) errorRequest->request->Cancel(end);
    for (const Request& request : running) request->Cancel(end);
    while (const auto request = queue.Dequeue()) (*request)->Cancel(end);

    running.clear();
    singles.clear();
    cacheUsers.clear();
    quiets.clear();
    singleSession = nullptr;
    cache = kernel::Http::CreateResponseCache();
    errorRequest = nullptr;
}

} // namespace orvane
