#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Routine.h"
#include "game/server/ApiSession.h"

namespace orvane {

class WebAppApiRequest;

struct SendOptions {
    // The screen shows refusals itself: all of them, or those with these codes.
    bool handlesRefusals = false;
    std::vector<int> handledCodes;
    // `apply` also gets the content that comes with a refusal, if any does.
    bool appliesRefusals = false;
    // Calls that are sent after this one wait until it has completed.
    bool isSingle = false;
    // The player does not wait for the answer, and no trouble with it disturbs them: `Answer::WasLost` tells of a
    // failure, and whoever still wants to know asks again when that is next due.
    bool isQuiet = false;
    // Of a call that has failed and is sent anew, rather than by its retry. The others get one of their own.
    std::string name;
    // For a screen that will not wait out a failure. The app-wide dialog comes all the same.
    Callback<> onFailure;
};

// All of `Send` that does not depend on the request's types, so that each of the hundred kinds adds next to no code.
class ApiCall {
public:
    struct Outcome {
        std::shared_ptr<void> content; // Null after a refusal.
        Refusal refusal;
    };

    // Sends at once. `apply` gets the content of a good answer.
    ApiCall(std::string_view path, std::string_view parameterJson, ResponseType type,
            std::function<void(const void*)> apply, SendOptions options);

    // By its name the server knows a call that comes again.
    static std::string MakeName();

    // The task does not need this object any more.
    Task<Outcome> End() const;

private:
    Shared<WebAppApiRequest> request;
    SendOptions options;
};

} // namespace orvane
