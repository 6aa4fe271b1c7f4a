#pragma once

// The short steps of the title scene. `TitleSceneController::SceneStart` shows how they follow each other.

#include "engine/base/Markup.h"
#include "game/shell/flow/CommonSceneStates.h"
#include "game/shell/flow/SceneProcState.h"
#include "game/ui/layers/WaitingIndicator.h"

namespace orvane {

namespace api {
struct Maintenance;
}

// Asks the server for the version of the terms and the addresses of its pages. It goes on whatever comes of that.
class TitleRequestState final : public SceneProcState {
public:
    void OnStart() override { Start(Request()); }
    // The server's words, if it refused.
    const std::string& RefusalText() const { return refusal; }
    // It is about to be entered again: the player waits from now on, without a gap.
    void KeepWaiting() { untilEntered.emplace(); }

private:
    Routine Request();

    std::string refusal;
    std::optional<WaitingIndicator> untilEntered;
};

// Loads and builds the screen.
class TitleResourceLoadState final : public SceneProcState {
public:
    void OnStart() override { Start(Load()); }

private:
    Routine Load();
};

// Reports the first thing that stands in the player's way: "Inform", "Versionup", "Terms", or "Back" when the server
// has refused to name its terms. When there is none it opens the title and stays until the start tap.
class TitleRunState final : public CommonSceneRunState {
public:
    explicit TitleRunState(const TitleRequestState& request) : request(request) {}
    void OnStart() override { Start(Decide()); }

private:
    Routine Decide();
    Routine ExplainMissingTerms();

    const TitleRequestState& request;
};

// Tells of the new version, again after every answer: an old client gets no further.
class TitleVersionUpState final : public SceneProcState {
public:
    void OnStart() override { Start(Notify()); }

private:
    Routine Notify();
};

// Shows the terms of use. It reports "Next" when they are agreed to, else "Back".
class TitleTermsOfUseState final : public SceneProcState {
public:
    void OnStart() override { Start(AskForAgreement()); }

private:
    Routine AskForAgreement();
};

// Leaves for the first load, which then need not log in again.
class TitleFinishState final : public SceneProcState {
public:
    void OnStart() override;
};

// Says why the game cannot start: maintenance, or no connection. A pause after the player's answer it reports "Back",
// and the title asks the server again.
class TitleInformState final : public SceneProcState {
public:
    explicit TitleInformState(TitleRequestState& request) : request(request) {}
    // With the times that were announced, in the game's time zone. An emergency has none.
    static Markup MaintenanceText(const api::Maintenance& maintenance);

    void OnStart() override { Start(Inform()); }

private:
    Routine Inform();
    Routine TellOfMaintenance();
    Routine DelayRetry(float seconds);

    TitleRequestState& request;
};

} // namespace orvane
