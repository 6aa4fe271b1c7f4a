#pragma once

#include "game/framework/http/HttpRequest.h"
#include "game/framework/http/HttpResponseCache.h"
#include "game/framework/http/RequestQueue.h"

namespace orvane::kernel {

using HttpRequestQueue = RequestQueue<std::shared_ptr<HttpRequest>>;

// The way to the HTTP driver.
class Http {
public:
    static HttpConnection Connect(std::string baseUrl) { return HttpConnection(std::move(baseUrl)); }
    static std::unique_ptr<HttpRequest> CreateRequest(HttpRequest::Method method, std::string path,
                                                      std::shared_ptr<HttpParameter> parameter = nullptr,
                                                      HttpRequest::Callbacks callbacks = {});

    template <std::derived_from<HttpParameter> T = HttpParameter> static std::shared_ptr<T> CreateParameter() {
        return std::make_shared<T>();
    }
    static HttpRequestQueue CreateQueue() { return {}; }
    static HttpResponseCache CreateResponseCache() { return {}; }
};

} // namespace orvane::kernel
