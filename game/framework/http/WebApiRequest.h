#pragma once

#include "engine/base/Signal.h"
#include "game/framework/http/HttpRequest.h"

namespace orvane {

// A request with its whole life: queued on the HTTP daemon, judged when it is answered, and retried after a failure,
// which halts the daemon unless it is a quiet one. Make it with `MakeShared`: the daemon keeps it alive while it is
// under way.
class WebApiRequest : public Owner, public std::enable_shared_from_this<WebApiRequest> {
public:
    // A GET.
    void Initialize(kernel::HttpConnection connection, std::string path);
    // A POST of `form`. `json` is kept with the parameters, but not sent.
    void Initialize(kernel::HttpConnection connection, std::string path, std::string json,
                    kernel::HttpParameter::Form form = {});
    kernel::HttpParameter& GetParameter() const { return *parameter; }
    const std::string& Path() const { return path; }

    void SendToServer();
    // Renews the form and sends the request again, after the daemon's retry interval.
    void Retry();
    // Withdraws it, if it has not been sent yet.
    virtual void Stop();
    void EndRequest();

    // It has ended, well or not.
    virtual bool IsDone() const { return request && ended; }
    virtual bool IsOk() const { return IsDone() && !request->IsError() && !IsNg(); }
    virtual bool IsNg() const { return request && request->IsError(); }
    // The daemon let go of it before it completed: by `ClearAll` or `StopRequest`, and by `RefuseAll`.
    bool WasDropped() const { return request && request->State() == kernel::HttpRequest::RequestState::Destroy; }
    bool WasGivenUp() const { return request && request->State() == kernel::HttpRequest::RequestState::Stop; }

    // What to tell the player, and the server's error code or 0.
    virtual std::string Message() const;
    virtual int ReturnCode() const { return 0; }

    Signal<> EndRequestCallBack; // First, at every end.
    Signal<> OkRequestCallBack;
    Signal<> NgRequestCallBack;
    Signal<> ErrorCallback; // It failed and now halts the daemon.

protected:
    virtual void UpdateFormParam() {}
    // Reads the body of an answer with status 200; false makes the request fail.
    virtual bool Parse(const kernel::HttpResponse&) { return true; }

    virtual bool OnHttpComplete(const kernel::HttpResponse& response);
    virtual bool OnResponseParsing(const kernel::HttpResponse& response);
    virtual bool OnRequestComplete(const kernel::HttpResponse& response);

    // Halts the daemon with this request as its error, or gives a quiet one up.
    void Fail();
    // Queues a completed request once more, as a new one.
    void SendAgain(std::string newPath);
    Shared<const kernel::HttpResponse> HttpResponse() const { return request ? request->Response() : nullptr; }

    bool isCache = false;
    bool isSingle = false;
    bool isQuiet = false;
    std::int64_t longestAnswer = HttpCall::usualLimit; // Bytes.

private:
    friend class HttpDaemon;

    void CreateRequest(kernel::HttpRequest::Method method, kernel::HttpConnection connection, std::string path);
    std::shared_ptr<kernel::HttpRequest> SharedRequest();

    std::string path;
    kernel::HttpConnection connection;
    std::shared_ptr<kernel::HttpParameter> parameter = std::make_shared<kernel::HttpParameter>();
    std::unique_ptr<kernel::HttpRequest> request;
    bool ended = false;
};

} // namespace orvane
