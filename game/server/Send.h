#pragma once

// Calls of the game server.
//
//     auto answer = co_await Send(api::MapStartRequest{{.map_id = map}}, StoreMapStart);
//     if (!answer) co_return;        // Refused: the player has read why.
//
// Whoever awaits a call sees one of two ends, the answer or a refusal. A failure is no end: the app-wide dialog offers
// the retry, and the same call goes on. The way back to the title stops the routine at its `co_await`.
//
// Nobody waits for a report or a question in the background, so a failure of it must not cover the screen:
//
//     Send(api::CurrencyGetRequest{}, OpenStore, {.isQuiet = true});

#include "engine/data/Json.h"
#include "game/server/ApiCall.h"
#include "game/server/ApiSession.h"
#include "game/server/requests/Request.h"

namespace orvane {

// How a call of the game server ended: with its content, or with a refusal. It reads like a `std::expected`, but the
// content is shared, and going through a refused answer throws.
template <class Content> class Answer {
public:
    explicit Answer(Shared<Content> content) : content(std::move(content)) {}
    explicit Answer(Refusal refusal) : refusal(std::move(refusal)) {}

    explicit operator bool() const { return bool(content); }
    Content& operator*() const { return *content; }
    Content* operator->() const { return &*content; }
    // To keep it; absent after a refusal.
    const Shared<Content>& Share() const { return content; }

    const Refusal& error() const { return refusal; }
    // The server has said neither yes nor no. Only a quiet call ends so, and one on the title screen.
    bool WasLost() const { return !content && !refusal.code; }

private:
    Shared<Content> content;
    Refusal refusal;
};

// A call under way. Await it once, now or later; if nobody does, nobody is told of a refusal.
template <class Content> class SentCall {
public:
    explicit SentCall(const ApiCall& call) : end(call.End()) {}

    bool await_ready() const { return false; }
    auto await_suspend(auto waiting) { return end.await_suspend(waiting); }
    Answer<Content> await_resume() {
        ApiCall::Outcome outcome = end.await_resume();
        if (!outcome.content) return Answer<Content>(std::move(outcome.refusal));
        return Answer<Content>(Shared<Content>(std::static_pointer_cast<Content>(std::move(outcome.content))));
    }

private:
    Task<ApiCall::Outcome> end;
};

// Sends the request now. `apply` takes a good answer's `ResponseParam` into the stores. It runs in the HTTP step,
// before the routine goes on, and also when the screen that asked is gone: so it captures values, never `this`.
template <class Request, std::invocable<const typename Request::ResponseParam&> Apply>
auto Send(const Request& request, Apply apply, SendOptions options = {}) {
    using Content = Request::ResponseParam;
    const ApiCall call(
        Request::path, api::SendsParam(request) ? ToJson(request.param) : "{}", ResponseType::Of<Content>(),
        [apply = std::move(apply)](const void* content) { apply(*static_cast<const Content*>(content)); },
        std::move(options));
    return SentCall<Content>(call);
}

template <class Request> auto Send(const Request& request, SendOptions options = {}) {
    return Send(request, [](const auto&) {}, std::move(options));
}

} // namespace orvane
