#pragma once

#include "engine/base/Shared.h"
#include "game/framework/http/HttpResponse.h"

#include <map>

namespace orvane::kernel {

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

} // namespace orvane::kernel
