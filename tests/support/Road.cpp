/*
 * Drives a running game from launch to the places that tests start from. The waits are Condition
 * values, a description with a check that runs anew at each use. The longer walks chain the
 * shorter: WalkHome goes through PlayThroughFirstLoad, which is PlayToTitle and then
 * StartFromTitle. The steps act on the current World, so each expects the game to stand where the
 * one before left it.
 */
#include "tests/support/Road.h"

#include "engine/ui/InputField.h"
#include "game/framework/scene/SceneSwitcher.h"
#include "game/ui/Button.h"
#include "game/ui/layers/LayerController.h"
#include "tests/support/PatientPlayer.h"

namespace orvane::test {

Condition TitleIsOpen() {
    return {"the title is open", [] {
                const Handle<Node> start = World::Current().FindActive("Start/Group");
                const Handle<Button> button = start ? start->Get<Button>() : nullptr;
                return button && button->IsEnabled() && button->Clicked.HasListeners() && PlayerMayAct();
            }};
}

Condition FirstLoadIsOver() {
    return {"the first load is over",
            [] { return !Scene("LogoScene") && !Scene("TitleScene") && !Scene("InitLoadScene"); }};
}

void PlayToTitle() {
    const Condition termsAreShown = Reads("規約を確認");
    // Either screen may come, so this wait ends on both, and the next line asks again which one it
    // was.
    RunUntil({"the title is open or shows the terms", [&] { return TitleIsOpen() || termsAreShown; }});
    if (termsAreShown) TapLabel("規約を確認");
    RunUntil(TitleIsOpen());
}

void StartFromTitle() {
    Tap("Start/Group");
    RunUntil(FirstLoadIsOver());
}

void PlayThroughFirstLoad() {
    PlayToTitle();
    StartFromTitle();
}

void WalkHome() {
    PlayThroughFirstLoad();
    PatientPlayer().PressOnUntilHome();
    StepSeconds(1);
}

void LeaveHomeForTitle() {
    Tap("MenuButton");
    StepSeconds(1);
    Tap("ReturnTitleButton");
    RunUntil(TitleIsOpen());
}

void ArriveAt(std::string scene) {
    RunUntil(Scene(std::move(scene)));
    RunUntil(PlayerMayAct());
}

void JumpTo(std::string scene) {
    LayerController::SceneFadeOut(true);
    LayerController::HideAllErrorDialog();
    LayerController::HideAllDialog();
    // The name is still needed for the wait, so it is moved from only after this call.
    SceneSwitcher::ChangeScene(scene);
    ArriveAt(std::move(scene));
}

void FillIn(std::string_view field, std::string_view text) {
    Tap(field);
    World::Current().FindActive(field)->Get<InputField>()->SetText("");
    if (!text.empty()) Type(text);
    HitKey(Key::Enter);
}

void AwaitNoDialog() {
    RunUntil({"no dialog is open", [] { return LayerController::DialogCount() == 0 && PlayerMayAct(); }});
}

int CountCalls(const TestServer& server, std::string_view part) {
    // A part of a path is enough, so "user" also counts "user/login".
    return static_cast<int>(
        std::ranges::count_if(server.Calls(), [&](const std::string& path) { return path.contains(part); }));
}

} // namespace orvane::test
