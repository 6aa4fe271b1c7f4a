#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "engine/base/Signal.h"
#include "engine/data/Shape.h"
#include "game/framework/http/HttpRequest.h"

#include <memory>
#include <optional>
#include <string>

namespace orvane {

// The kind of record that an answer's content is read into.
struct ResponseType {
    template <class Content> static ResponseType Of() {
        return {&shapeOf<Content>, [] { return std::shared_ptr<void>(new Content()); }};
    }

    const Shape* shape;
    std::shared_ptr<void> (*create)();
};

// The game server's "no".
struct Refusal {
    template <class Code> bool Is(Code value) const { return code == static_cast<int>(value); }

    std::optional<int> code; // A `CommonConstant::ERROR_CODE`. None when no answer came.
    std::string message;
};

namespace api {
struct CommonResponse;
struct Maintenance;
} // namespace api

// What follows a refusal that the player has seen.
enum class AfterRefusal {
    Report,  // The routine that asked gets the refusal.
    Retry,   // The same request is sent again, and the routine waits on.
    Abandon, // The routine stops at its `co_await`: the game is on its way to the title.
};

// What all calls of the game server share, `Service<ApiSession>()`. It knows no dialog and no store: the app shell
// fills in the first group at start-up and reads the second.
struct ApiSession {
    kernel::HttpConnection apiConnection;
    std::string clientVersion;
    std::string language;
    // The tutorials cleared so far; they go with every call.
    std::function<std::vector<int>()> tutorialIds;
    // Shows a refusal that the screen does not handle itself, and ends when the player has answered. It runs as a part
    // of the routine that awaits `Send`.
    Task<AfterRefusal> (*showRefusal)(Refusal refusal) = nullptr;
    // Fires for each answer that is not fatal, before anyone else sees it.
    Signal<const api::CommonResponse&> UpdateServerTimeCallback;

    // Kept up to date by the calls and their answers.
    std::string accessToken;
    int nextRequestId = 0;
    std::string latestVersionApp;
    int latestVersionRes = 0;
    bool isMaintenance = false;
    Shared<api::Maintenance> maintenanceData; // The last window that was announced, without its message.
};

} // namespace orvane
