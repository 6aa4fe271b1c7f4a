#pragma once

#include "game/server/Send.h"
#include "tests/support/Journey.h"

namespace orvane::test {

// Asks the server as the client in use does, and waits for the answer. Throws when there is none.
template <class Request> Request::ResponseParam Call(const Request& request) {
    const auto answer = std::make_shared<std::optional<typename Request::ResponseParam>>();
    Send(request, [answer](const auto& content) { *answer = content; });
    RunUntil({fmt::format("{} is answered", Request::path), [&] { return answer->has_value(); }});
    return **answer;
}

} // namespace orvane::test
