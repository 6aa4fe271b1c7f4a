#pragma once

#include "engine/scene/Component.h"
#include "game/framework/http/Http.h"

#include <set>

namespace orvane {

class WebApiRequest;

// Schedules the game's calls and downloads: four at a time, the others in order of arrival. When one fails, all
// traffic halts until that request is retried or the daemon is cleared.
class HttpDaemon : public Component {
public:
    using Request = std::shared_ptr<kernel::HttpRequest>;

    struct Options {
        bool useCache = false; // Take a kept answer, and keep this one. Only for GET.
        bool isSingle = false; // Requests that come after it wait until it has completed.
        bool isQuiet = false;  // Nobody waits for its answer, so it may not take long.
    };

    static constexpr std::size_t maxConnections = 4;
    static constexpr float timeout = 300; // Seconds, for a call. A download may take its time.
    static constexpr float quietTimeout = 10;
    static constexpr float retryInterval = 3; // Seconds of real time.

    static void Initialize(Node& system);
    static HttpDaemon& Instance();

    HttpDaemon() : Component(UpdatePhase::Http) {}

    void AddRequest(const kernel::HttpConnection& connection, Request request, Options options);
    void SendRequest(Request request, Options options);
    // Withdraws a request that still waits in the queue; one that is under way completes.
    void StopRequest(const Request& request);
    // The same for the request that was sent last, if it goes to `path`: what follows says it all.
    void WithdrawNewest(std::string_view path);
    // Lets go of one that failed, for which nobody is to be troubled. Its sender gets a refusal without a code.
    void GiveUp(const Request& request);
    // Lets other requests pass this single one.
    void ClearSingleSession(const Request& request);

    // The failed request that halts all traffic; absent while traffic runs.
    const Shared<WebApiRequest>& ErrorRequest() const { return errorRequest; }
    void SetErrorRequest(Shared<WebApiRequest> request) { errorRequest = std::move(request); }
    // Ends the halt that this request caused, and sends it again after the retry interval.
    void RetryRequest(const Request& request, bool isSingle = false);

    // Drops all requests without a callback, and ends the halt. Whoever awaits one stops there: the way to the title.
    void ClearAll();
    // The same, but whoever awaits one gets a refusal without a code: for the title, which has notices of its own.
    void RefuseAll();

    // Nothing is under way and nothing waits.
    bool IsIdle() const { return running.empty() && queue.Count() == 0 && BacklogSize() == 0; }
    // Requests are under way, but no file has brought a byte for so long that the line must be dead. Whoever would wait
    // for them all would wait for minutes.
    bool IsLineDead() const;

    // Held by whoever has a file that lies in memory until it is put away. While four wait for that, or a single one,
    // no more are sent for: the line may be faster than the disk. Calls pass them.
    using Backlog = std::vector<std::shared_ptr<const void>>;
    Backlog JoinBacklog(bool isSingle) const { return Backlog(isSingle ? maxConnections : 1, backlog); }

    void OnUpdate() override;

private:
    std::size_t BacklogSize() const { return backlog.use_count() - 1; }
    bool HasRoom() const { return running.size() < maxConnections && !singleSession; }
    bool IsRunning(const Request& request) const;
    void Begin(const Request& request);
    void BeginWaiting();
    bool RunCallbacks(const Request& request);
    void Complete(const Request& request);
    void Forget(const Request& request);
    void CancelAll(kernel::HttpRequest::RequestState end);

    kernel::HttpRequestQueue queue;
    std::weak_ptr<kernel::HttpRequest> newest; // Of all that were sent.
    std::vector<Request> running;
    std::set<Request> singles;
    std::set<Request> cacheUsers;
    std::set<Request> quiets;
    Request singleSession;
    const std::shared_ptr<const void> backlog = std::make_shared<char>(); // Only its holders count.
    double busySince = 0;                                                 // Real time.
    kernel::HttpResponseCache cache;
    Shared<WebApiRequest> errorRequest;
};

} // namespace orvane
