/*
 * Holds the working parts of a request's parameters and of its answer. Parameters are gathered in
 * two ordered lists, form and query, whose setters search by name before they add, and are written
 * out as URL text when asked for. On the answer's side, status and headers are read from the
 * stored reply, and the header readers share one search.
 */
#include "game/framework/http/HttpRequest.h"

#include "engine/base/Ascii.h"
#include "engine/base/FindOrNull.h"

namespace orvane::kernel {
namespace {

// Null means that no field has the name. Adding a field may move the others, so the result is for
// use at once.
HttpParameter::Field* FindField(HttpParameter::Form& fields, std::string_view name) {
    return FindOrNull(fields, name, &HttpParameter::Field::name);
}

std::string Escape(const HttpParameter::Value& value) {
    return HttpClient::Escape(std::visit([](const auto& content) { return fmt::to_string(content); }, value));
}

} // namespace

void HttpParameter::SetForm(std::string name, Value value) {
    if (FindField(form, name)) throw std::invalid_argument("The form has a field " + name + " already");
    form.push_back({std::move(name), std::move(value)});
}

// A name that the form lacks is passed over without an error and is not added.
void HttpParameter::ReplaceField(std::string_view name, Value value) {
    if (Field* field = FindField(form, name)) field->value = std::move(value);
}

// A replaced value keeps its old place in the order.
void HttpParameter::AddQueryString(std::string name, std::string value) {
    if (Field* field = FindField(query, name))
        field->value = std::move(value);
    else
        query.push_back({std::move(name), std::move(value)});
}

std::string HttpParameter::MakeQueryString() const {
    std::string text;
    // `text` is empty only before the first field, so that one gets "?" and the later ones "&". An
    // empty query leaves no lone "?" behind.
    for (const auto& [name, value] : query) text += (text.empty() ? "?" : "&") + name + "=" + Escape(value);
    return text;
}

std::string HttpParameter::MakeForm() const {
    std::string text;
    for (const auto& [name, value] : form) text += (text.empty() ? "" : "&") + Escape(name) + "=" + Escape(value);
    return text;
}

// The switch goes by `Status()`, so a time-out gives "Timeout" whatever the reply's own number. A
// number without a case, such as 418, falls through to the end and gives "418".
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

std::vector<std::string> HttpResponse::HeaderKeys() const {
    std::vector<std::string> names;
    for (const HttpHeader& header : reply.headers) names.push_back(header.name);
    return names;
}

// Absent and empty headers look the same here; `IsHeaderExist` tells them apart.
std::string HttpResponse::Header(std::string_view name) const {
    const HttpHeader* header = FindHeader(name);
    return header ? header->value : "";
}

// When a name occurs twice, the first one wins.
const HttpHeader* HttpResponse::FindHeader(std::string_view name) const {
    for (const HttpHeader& header : reply.headers)
        if (ascii::EqualsIgnoringCase(header.name, name)) return &header;
    return nullptr;
}

std::string_view ToString(HttpRequest::Method method) {
    switch (method) {
    case HttpRequest::Method::Get: return "GET";
    case HttpRequest::Method::Post: return "POST";
    case HttpRequest::Method::Put: return "PUT";
    case HttpRequest::Method::Delete: return "DELETE";
    }
    return "";
}

} // namespace orvane::kernel
