#pragma once

#include "engine/base/Shared.h"
#include "game/framework/http/HttpConnection.h"
#include "game/framework/http/HttpParameter.h"
#include "game/framework/http/HttpResponse.h"

#include <functional>

namespace orvane::kernel {

// One request as the HTTP daemon drives it: sent, polled once a frame, and perhaps sent again.
class HttpRequest {
public:
    enum class Method { Get, Post, Put, Delete };
    enum class RequestState {
        Stay,       // Not sent yet.
        Connection, // Under way, or answered well.
        Finish,
        Complete,
        Error,
        Stop, // Given up; its sender is to hear of a failure.
        RetryWait,
        NotModified, // Answered from the cache.
        Destroy,     // Dropped; its sender is to hear nothing more.
    };

    // False marks the request as failed and keeps the later callbacks from running.
    using HttpCallback = std::function<bool(const HttpResponse&)>;
    // In the order in which they run.
    struct Callbacks {
        HttpCallback httpComplete;
        HttpCallback responseParsing;
        HttpCallback requestComplete;
    };

    virtual ~HttpRequest() = default;

    virtual Method GetMethod() const = 0;
    virtual const std::string& BaseUrl() const = 0;
    virtual void SetBaseUrl(std::string url) = 0;
    void SetConnection(const HttpConnection& connection) { SetBaseUrl(connection.Name()); }
    // Without the query.
    virtual std::string FullUrl() const = 0;
    virtual bool HasCookie() const = 0;
    // In bytes, before it is sent.
    virtual void SetLongestAnswer(std::int64_t size) = 0;

    // Times are seconds.
    virtual void SendToServer(float timeout) = 0;
    virtual void Update() = 0;
    virtual void Retry(float interval) = 0;
    virtual void SetCompleteResponse(Shared<const HttpResponse> response) = 0;
    virtual void SetError() = 0;
    // Breaks it off, into the state `Stop` or `Destroy`.
    virtual void Cancel(RequestState end) = 0;

    virtual RequestState State() const = 0;
    virtual Shared<const HttpResponse> Response() const = 0;
    // True until it is first sent.
    virtual bool IsIdling() const = 0;
    bool IsError() const { return State() == RequestState::Error; }
    bool IsDone() const { return Response() || IsError(); }

    // The sender's callbacks; where it gave none, one that agrees unless the transfer failed.
    virtual HttpCallback HttpComplete() const = 0;
    virtual HttpCallback ResponseParsing() const = 0;
    virtual HttpCallback RequestComplete() const = 0;
};

// "GET", "POST", "PUT" or "DELETE".
std::string_view ToString(HttpRequest::Method method);

} // namespace orvane::kernel
