#pragma once

// Calls of the game server.
//
//     auto answer = co_await Send(MapStartRequest{{.map_id = map}}, StoreMapStart);
//     if (!answer) co_return;        // Refused: the message was shown, the input lock is free.
//
// Whoever awaits a call sees one of two ends, the answer or a refusal. A failure is no end: the app-wide dialog offers
// the retry, and the same call goes on. The way back to the title stops the routine at its `co_await`.

#include "engine/base/Routine.h"
#include "engine/data/Shape.h"
#include "game/server/Answer.h"

namespace orvane {

class WebAppApiRequest;

struct SendOptions {
    // The screen shows refusals itself, and frees the input lock: all of them, or those with these codes.
    bool handlesRefusals = false;
    std::vector<int> handledCodes;
    // Calls that are sent after this one wait until it has completed.
    bool isSingle = false;
};

// All of a call that does not depend on its types, so that each of the hundred kinds adds next to no code.
class ApiCall {
public:
    struct Record {
        void* value;
        const Shape& shape;
    };

    // `content` is filled by the answer, and `keep` keeps it alive until then.
    ApiCall(std::string_view path, Record parameter, Record content, std::shared_ptr<void> keep,
            std::function<void()> apply, SendOptions options);

    // Nothing when the call went through.
    Task<std::optional<Refusal>> End() const;

private:
    Shared<WebAppApiRequest> request;
    SendOptions options;
};

// A call under way. Await it once, now or later; if nobody does, nobody is told of a refusal.
template <class Content> class SentCall {
public:
    SentCall(const ApiCall& call, std::shared_ptr<Content> content) : end(call.End()), content(std::move(content)) {}

    bool await_ready() const { return false; }
    auto await_suspend(auto waiting) { return end.await_suspend(waiting); }
    Answer<Content> await_resume() {
        std::optional<Refusal> refusal = end.await_resume();
        return refusal ? Answer<Content>(std::move(*refusal)) : Answer<Content>(Shared<Content>(content));
    }

private:
    Task<std::optional<Refusal>> end;
    std::shared_ptr<Content> content;
};

// Sends the request now. `apply` takes a good answer's `ResponseParam` into the stores. It runs in the HTTP step,
// before the routine goes on, and also when the screen that asked is gone: so it captures values, never `this`.
template <class Request, std::invocable<const typename Request::ResponseParam&> Apply>
auto Send(Request request, Apply apply, SendOptions options = {}) {
    using Content = Request::ResponseParam;
    auto content = std::make_shared<Content>();
    const ApiCall call(
        Request::path, {&request.param, shapeOf<decltype(request.param)>}, {content.get(), shapeOf<Content>}, content,
        [apply = std::move(apply), &answer = std::as_const(*content)] { apply(answer); }, std::move(options));
    return SentCall<Content>(call, std::move(content));
}

template <class Request> auto Send(Request request, SendOptions options = {}) {
    return Send(std::move(request), [](const auto&) {}, std::move(options));
}

} // namespace orvane
