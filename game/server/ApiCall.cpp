/*
 * Sends one call to the game server and turns its end into an outcome of content or refusal. The
 * constructor sets up the request, connects its callbacks and sends it; `End` then waits for it.
 * On a refusal, the handler of `ApiSession` may be asked whether to report, retry or abandon.
 */
#include "game/server/ApiCall.h"

#include "engine/base/Log.h"
#include "engine/base/Services.h"
#include "game/server/ApiSession.h"
#include "game/server/WebAppApiRequest.h"

#include <random>

namespace orvane {
namespace {

// With `handledCodes` {7}, a refusal 7 goes straight to the caller, while 8 is shown first.
bool ScreenHandles(const SendOptions& options, int code) {
    return options.handlesRefusals || options.isQuiet || std::ranges::count(options.handledCodes, code) > 0;
}

// Both parameters are taken by value, so the coroutine keeps them even if the `ApiCall` is gone.
Task<ApiCall::Outcome> AwaitEnd(Shared<WebAppApiRequest> request, SendOptions options) {
    while (true) {
        co_await Until([&] { return request->IsCompleted() || request->WasDropped() || request->WasGivenUp(); });
        if (request->WasDropped()) co_await Abandon();
        // This refusal has a message but no code, and is not shown here.
        if (request->WasGivenUp()) co_return {.refusal = {.message = request->Message()}};
        if (request->IsOk()) co_return {.content = request->Response()};

        const Refusal refusal{request->ReturnCode(), request->Message()};
        const auto show = Service<ApiSession>().showRefusal;
        const bool isShown = show && !ScreenHandles(options, *refusal.code);
        switch (isShown ? co_await show(refusal) : AfterRefusal::Report) {
        case AfterRefusal::Report: co_return {.refusal = refusal};
        // The loop then waits for the same request again, so a call can be refused and shown more
        // than once.
        case AfterRefusal::Retry: request->Retry(); break;
        case AfterRefusal::Abandon: co_await Abandon();
        }
    }
}

} // namespace

ApiCall::ApiCall(std::string_view path, std::string_view parameterJson, ResponseType type,
                 std::function<void(const void*)> apply, SendOptions options)
    : request(MakeShared<WebAppApiRequest>(type)), options(std::move(options)) {
    // The callbacks are kept by the request itself, so they capture a bare pointer; a shared one
    // would keep the request alive for good.
    WebAppApiRequest* sent = request.Get();
    sent->InitializeApi(std::string(path), parameterJson);
    // The parameter was moved from above, so the member has to be read here.
    sent->GetParameter().SetName(this->options.name.empty() ? MakeName() : this->options.name);
    sent->SetSingle(this->options.isSingle);
    sent->SetQuiet(this->options.isQuiet);
    sent->OkRequestCallBack.Connect(sent, [sent, apply] { apply(sent->Response().get()); });
    sent->NgRequestCallBack.Connect(sent, [sent, apply, appliesRefusals = this->options.appliesRefusals] {
        Log::Info("{} was refused: {} {}", sent->Path(), sent->ReturnCode(), sent->Message());
        // Refused content is applied only if the caller asked for it and there is some.
        if (appliesRefusals && sent->HasContent()) apply(sent->Response().get());
    });
    sent->ErrorCallback.Connect(sent, [onFailure = this->options.onFailure] { onFailure(); });
    // Comes last, so that name, flags and callbacks are in place before an answer can arrive.
    sent->SendToServer();
}

// The game's own dice would give the same names again whenever they are seeded alike.
std::string ApiCall::MakeName() {
    std::random_device chance;
    return fmt::format("{:08x}{:08x}{:08x}{:08x}", chance(), chance(), chance(), chance());
}

Task<ApiCall::Outcome> ApiCall::End() const {
    return AwaitEnd(request, options);
}

} // namespace orvane
