#pragma once

#include "engine/base/Shared.h"
#include "engine/net/HttpClient.h"

#include <fmt/format.h>
#include <functional>
#include <span>
#include <string>
#include <variant>
#include <vector>

namespace orvane::kernel {

// A server, known by the address that is put in front of every request's path.
class HttpConnection {
public:
    HttpConnection() = default;
    explicit HttpConnection(std::string baseUrl) : baseUrl(std::move(baseUrl)) {}

    const std::string& Name() const { return baseUrl; }

private:
    std::string baseUrl;
};

// The form fields and the query of a request. Both keep the order in which they were added.
class HttpParameter {
public:
    using Value = std::variant<int, std::string>;
    struct Field {
        std::string name;
        Value value;
    };
    using Form = std::vector<Field>;

    // Throws when the form has that field already.
    void SetForm(std::string name, Value value);
    void SetForm(Form fields) { form = std::move(fields); }
    // Changes a field, if the form has it.
    void ReplaceField(std::string_view name, Value value);
    // By its name a server knows a request that comes again.
    void SetName(std::string text) { name = std::move(text); }
    const std::string& Name() const { return name; }
    // The request as a JSON document. It is only kept: the form and the query are what is sent.
    void SetJson(std::string text) { json = std::move(text); }

    // Replaces an earlier value of that name.
    void AddQueryString(std::string name, std::string value);
    template <class T> void AddQueryString(std::string name, const T& value) {
        AddQueryString(std::move(name), fmt::to_string(value));
    }

    // "?a=1&b=2", or nothing.
    std::string MakeQueryString() const;
    // The URL-encoded body.
    std::string MakeForm() const;

    // No caller yet.
    const std::string& MakeJson() const { return json; }
    std::vector<std::uint8_t> MakeBytes() const { return {json.begin(), json.end()}; }

private:
    Form form;
    Form query;
    std::string json;
    std::string name;
};

// A server's answer. A time-out reads as status 408 and no answer at all as 0, both without a status text.
class HttpResponse {
public:
    enum class StatusCode {
        Invalid = 0,
        Ok = 200,
        Created = 201,
        Accepted = 202,
        NotModified = 304,
        BadRequest = 400,
        Unauthorized = 401,
        NotFound = 404,
        MethodNotAllowed = 405,
        Timeout = 408,
        InternalServerError = 500,
        ServiceUnavailable = 503,
    };

    explicit HttpResponse(HttpReply reply) : reply(std::move(reply)) {}

    int Status() const { return reply.timedOut ? static_cast<int>(StatusCode::Timeout) : reply.status; }
    // The name of its `StatusCode`, or its number.
    std::string StatusName() const;
    const std::string& Message() const { return reply.statusText; }

    // Header names are compared without regard to case. An absent header reads as empty.
    std::string Header(std::string_view name) const;
    bool IsHeaderExist(std::string_view name) const { return FindHeader(name) != nullptr; }

    const std::string& Body() const { return reply.body; }

    // No caller yet.
    std::vector<std::string> HeaderKeys() const;
    std::span<const std::byte> BodyBytes() const { return std::as_bytes(std::span(reply.body)); }

private:
    const HttpHeader* FindHeader(std::string_view name) const;

    HttpReply reply;
};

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
