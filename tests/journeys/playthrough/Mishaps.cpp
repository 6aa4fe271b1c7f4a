/*
 * Rolls seeded dice on the client's calls to the test server and turns some into failures,
 * time-outs or the end of the client. OnCall picks the mishap; OnStep counts down to the client's
 * end and answers error dialogs. Both the end and giving up leave by throwing Interrupted.
 */
#include "tests/journeys/playthrough/Mishaps.h"

#include "engine/net/HttpClient.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/PatientPlayer.h"

namespace orvane::test {

Mishaps::Mishaps(TestServer& server, unsigned seed) : server(server), dice(seed) {
    WatchTheClient();
}

void Mishaps::WatchTheClient() {
    HttpClient::Started().Connect(this, [this](const HttpCall& call) { OnCall(call.url); });
}

void Mishaps::OnCall(std::string_view url) {
    // The roll stands last, so calls that are passed over use up no dice.
    if (isAnswering || stepsLeft > 0 || !url.starts_with(server.ApiAddress()) || Roll(25) != 0) return;
    const std::string path(url.substr(server.ApiAddress().size()));
    using enum Failure;
    constexpr Failure failures[] = {Fatal, ClosedConnection, BrokenJson};
    ++count;
    const int luck = Roll(8);
    // Of eight rolls, 0 to 2 pick a failure by index, 3 to 5 time out, 6 times out and ends the
    // client, and 7 just ends it.
    if (luck < 3) return server.FailNext(path, failures[luck]);
    if (luck < 6) return HttpClient::TimeOutNext(path);
    if (luck == 6) HttpClient::TimeOutNext(path); // The server never hears of it.
    stepsLeft = 1 + Roll(4);
}

void Mishaps::OnStep() {
    if (isAnswering) return;
    if (stepsLeft > 0 && --stepsLeft == 0) throw Interrupted{.isClientGone = true};
    if (LayerController::ErrorDialogCount() == 0) return;
    const std::string_view answer = Roll(6) == 0 ? PatientPlayer::giveUp : PatientPlayer::retry;
    for (const Handle<Node>& button : OfferedButtons()) {
        if (!LabelOf(*button).contains(answer)) continue;
        // Keeps OnStep and OnCall idle while the tap runs, so the answer is not itself struck.
        isAnswering = true;
        Tap(*button);
        isAnswering = false;
        World::Current().Settling.Fire();
        if (answer == PatientPlayer::giveUp) throw Interrupted();
        return;
    }
}

} // namespace orvane::test
