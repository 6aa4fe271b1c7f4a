#pragma once

#include "engine/base/Shared.h"
#include "game/framework/http/HttpRequest.h"

#include <algorithm>
#include <deque>
#include <map>
#include <optional>

namespace orvane::kernel {

// Requests that wait their turn: first in, first out.
template <class T> class RequestQueue {
public:
    void Add(T request) { requests.push_back(std::move(request)); }

    std::optional<T> Dequeue() {
        return Dequeue([](const T&) { return true; });
    }
    // The first that matches.
    template <class Match> std::optional<T> Dequeue(Match match) {
        const auto found = std::ranges::find_if(requests, match);
        if (found == requests.end()) return std::nullopt;
        T first = std::move(*found);
        requests.erase(found);
        return first;
    }

    // Removes the first that equals `request`.
    void Remove(const T& request) {
        if (const auto found = std::ranges::find(requests, request); found != requests.end()) requests.erase(found);
    }
    // Returns how many matched.
    template <class Match> int RemoveAll(Match match) { return static_cast<int>(std::erase_if(requests, match)); }

    int Count() const { return static_cast<int>(requests.size()); }

private:
    std::deque<T> requests;
};

// Answers kept in memory by address, until their "Expires" header says otherwise.
class HttpResponseCache {
public:
    // An answer marked "Cache-Control: no-cache" is not kept.
    void AddCache(const std::string& url, Shared<const HttpResponse> response);
    bool ExistCache(const std::string& url) const;
    // Throws when there is none.
    Shared<const HttpResponse> GetResponse(const std::string& url) const { return responses.at(url); }

private:
    std::map<std::string, Shared<const HttpResponse>> responses;
};

using HttpRequestQueue = RequestQueue<std::shared_ptr<HttpRequest>>;

// The way to the HTTP driver.
class Http {
public:
    static HttpConnection Connect(std::string baseUrl) { return HttpConnection(std::move(baseUrl)); }
    static std::unique_ptr<HttpRequest> CreateRequest(HttpRequest::Method method, std::string path,
                                                      std::shared_ptr<HttpParameter> parameter = nullptr,
                                                      HttpRequest::Callbacks callbacks = {});

    static HttpResponseCache CreateResponseCache() { return {}; }

    // No caller yet.
    template <std::derived_from<HttpParameter> T = HttpParameter> static std::shared_ptr<T> CreateParameter() {
        return std::make_shared<T>();
    }
    static HttpRequestQueue CreateQueue() { return {}; }
};

} // namespace orvane::kernel
