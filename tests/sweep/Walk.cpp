#include "tests/sweep/Walk.h"

#include "engine/net/HttpClient.h"

#include <gtest/gtest.h>

namespace orvane::test {

Walk::Walk(const Errand& errand, std::string_view answer)
    : errand(errand), answer(answer), player(answer, errand.wayHome) {}

std::vector<WalkRequest> Walk::RunUndisturbed() {
    SetOut();
    errand.walk(*journey);
    DisconnectAll();
    player.PressOnUntilHome();
    if (errand.check) errand.check(*journey);
    return requests;
}

void Walk::Run(const WalkRequest& request, const Mishap& planned) {
    target = request;
    mishap = &planned;
    SetOut();

    std::optional<ExpectedError> anyError;
    if (mishap->Is<Nonsense>()) anyError.emplace("", ExpectedError::Need::MayCome);
    try {
        const StepHook watch([this, isMet = false](double) mutable {
            if (isInflicted && !std::exchange(isMet, true)) MeetTheMishap();
        });
        errand.walk(*journey);
        Step(); // The walk's last touch may have sent the request.
    } catch (const Interrupted&) {
        InputFeed::MouseUp(canvasSize); // A finger that was down lets go, far from any button.
        if (mishap->Is<Mishap::Ending>()) journey->Restart("TitleScene");
    }
    EXPECT_TRUE(isInflicted) << "The walk did not ask for it this time.";

    player.PressOnUntilHome();
    if (errand.check && !anyError) errand.check(*journey);
    journey.reset(); // What the end of the client logs is still part of the case.
}

void Walk::SetOut() {
    if (errand.launch.empty()) {
        journey.emplace(errand.start);
    } else {
        journey.emplace(errand.launch);
        if (mishap) journey->WarmDevice(target.path); // The undisturbed walk downloads all, to learn what there is.
    }
    if (errand.setOut) errand.setOut(*journey);
    HttpClient::Started().Connect(this, [this](const HttpCall& call) { OnRequest(call.url); });
}

void Walk::OnRequest(std::string_view url) {
    const std::string api = journey->Server().ApiAddress();
    const bool isCall = url.starts_with(api);
    const std::string base = isCall ? api : journey->Server().AssetAddress();
    if (url.starts_with(base)) url.remove_prefix(base.size());
    const std::string path(url.substr(0, url.find('?')));
    if (errand.disturbs && !errand.disturbs(path)) return;
    requests.push_back({path, isCall, std::ranges::count(requests, path, &WalkRequest::path)});
    if (mishap && requests.back() == target) Inflict();
}

void Walk::Inflict() {
    isInflicted = true;
    TestServer& server = journey->Server();
    if (const auto* failure = std::get_if<Failure>(&mishap->kind))
        server.FailNext(target.path, *failure);
    else if (const auto* nonsense = std::get_if<Nonsense>(&mishap->kind))
        server.DistortNext(target.path, *nonsense);
    else if (mishap->Is<Mishap::TimeOut>() || std::get<Mishap::Ending>(mishap->kind) == Mishap::Ending::BeforeTheServer)
        HttpClient::TimeOutNext(target.path);
}

// The server has answered, and the client is about to hear of it. Returning lets the walk go on.
void Walk::MeetTheMishap() {
    if (const auto* ending = std::get_if<Mishap::Ending>(&mishap->kind)) {
        if (*ending == Mishap::Ending::AfterTheAnswer) Step(3);
    } else if (!mishap->Is<Nonsense>() && player.AnswerErrorDialog() && answer == PatientPlayer::retry) {
        const std::size_t asked = requests.size();
        RunUntil({"the request goes out again", [&] { return requests.size() > asked; }});
        return World::Current().Settling.Fire();
    }
    throw Interrupted();
}

} // namespace orvane::test
