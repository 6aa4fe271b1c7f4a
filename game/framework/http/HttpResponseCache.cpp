/*
 * Keeps answers by URL and judges, when asked, whether a kept one is still fresh; a stale one
 * stays until a newer answer replaces it.
 */
#include "game/framework/http/HttpResponseCache.h"

#include "engine/base/Clock.h"

namespace orvane::kernel {

void HttpResponseCache::AddCache(const std::string& url, Shared<const HttpResponse> response) {
    if (response->Header("Cache-Control") != "no-cache") responses[url] = std::move(response);
}

bool HttpResponseCache::ExistCache(const std::string& url) const {
    const auto found = responses.find(url);
    if (found == responses.end()) return false;
    if (!found->second->IsHeaderExist("Expires")) return true;
    // Servers write "0" or "-1" for what has expired already.
    const auto expiry = HttpClient::ParseDate(found->second->Header("Expires"));
    // Dates have whole seconds, so an answer that expires at 100 still counts at 100.9.
    return expiry && *expiry >= std::floor(Clock::UnixTime());
}

} // namespace orvane::kernel
