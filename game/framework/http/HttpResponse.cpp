/*
 * Reads a server's reply for its users: a name for the status, and headers by name. Both header
 * lookups rest on one search that ignores case.
 */
#include "game/framework/http/HttpResponse.h"

#include "engine/base/Ascii.h"

namespace orvane::kernel {

// Goes by `Status()`, which puts 408 in place of the reply's number after a time-out. A status
// without a case, such as 502, comes back as its digits.
std::string HttpResponse::StatusName() const {
    switch (static_cast<StatusCode>(Status())) {
    case StatusCode::Invalid: return "Invalid";
    case StatusCode::Ok: return "Ok";
    case StatusCode::Created: return "Created";
    case StatusCode::Accepted: return "Accepted";
    case StatusCode::NotModified: return "NotModified";
    case StatusCode::BadRequest: return "BadRequest";
    case StatusCode::Unauthorized: return "Unauthrized";
    case StatusCode::NotFound: return "NotFound";
    case StatusCode::MethodNotAllowed: return "MethodNotAllowed";
    case StatusCode::Timeout: return "Timeout";
    case StatusCode::InternalServerError: return "InternalServerError";
    case StatusCode::ServiceUnavailable: return "ServiceUnavailable";
    }
    return std::to_string(Status());
}

// A header that the reply has twice is listed twice.
std::vector<std::string> HttpResponse::HeaderKeys() const {
    std::vector<std::string> names;
    for (const HttpHeader& header : reply.headers) names.push_back(header.name);
    return names;
}

std::string HttpResponse::Header(std::string_view name) const {
    const HttpHeader* header = FindHeader(name);
    return header ? header->value : "";
}

// The pointer leads into `reply`, so it lives no longer than this response.
const HttpHeader* HttpResponse::FindHeader(std::string_view name) const {
    for (const HttpHeader& header : reply.headers)
        if (ascii::EqualsIgnoringCase(header.name, name)) return &header;
    return nullptr;
}

} // namespace orvane::kernel
