#include "game/framework/http/Http.h"

#include "game/framework/http/HttpClientRequest.h"

namespace orvane::kernel {

std::unique_ptr<HttpRequest> Http::CreateRequest(HttpRequest::Method method, std::string path,
                                                 std::shared_ptr<HttpParameter> parameter,
                                                 HttpRequest::Callbacks callbacks) {
    return std::make_unique<HttpClientRequest>(method, std::move(path), std::move(parameter), std::move(callbacks));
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
