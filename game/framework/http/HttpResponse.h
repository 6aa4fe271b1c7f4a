#pragma once

#include "engine/net/HttpClient.h"

#include <span>

namespace orvane::kernel {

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
    std::vector<std::string> HeaderKeys() const;
    std::string Header(std::string_view name) const;
    bool IsHeaderExist(std::string_view name) const { return FindHeader(name) != nullptr; }

    const std::string& Body() const { return reply.body; }
    std::span<const std::byte> BodyBytes() const { return std::as_bytes(std::span(reply.body)); }

private:
    const HttpHeader* FindHeader(std::string_view name) const;

    HttpReply reply;
};

} // namespace orvane::kernel
